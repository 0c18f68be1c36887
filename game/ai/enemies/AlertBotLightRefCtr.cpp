/*
 * Tints an alert bot's lights in two separate groups, so that a caller can change the watching
 * lights without the lamps, or the reverse. The references are used as they are, so all six have
 * to be set before anything is coloured.
 */
#include "game/ai/enemies/AlertBotLightRefCtr.h"

#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(AlertBotLightRefCtr) {
    FIELD(beam, "beam");
    FIELD(beam_2, "beam_2");
    FIELD(rangeLight, "rangeLight");
    FIELD(rangeSprite, "rangeSprite");
    FIELD(lightSprite_1, "lightSprite_1");
    FIELD(lightSprite_2, "lightSprite_2");
}

void AlertBotLightRefCtr::ColourWatch(Colour colour) const {
    beam->SetColour(colour);
    beam_2->SetColour(colour);
    rangeSprite->SetColour(colour);
    rangeLight->SetColour(colour);
}

void AlertBotLightRefCtr::ColourLamps(Colour colour) const {
    lightSprite_1->SetColour(colour);
    lightSprite_2->SetColour(colour);
}

} // namespace game
