#pragma once

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Light2D;
class LightBeam;
class SpriteRenderer;
} // namespace engine

namespace game {

// The lights of an alert bot, for whoever colours them.
class AlertBotLightRefCtr final : public Component {
    COMPONENT(AlertBotLightRefCtr, Component)
public:
    Ref<LightBeam> beam, beam_2;
    Ref<Light2D> rangeLight; // these two mark the ring that it watches
    Ref<SpriteRenderer> rangeSprite;
    Ref<SpriteRenderer> lightSprite_1, lightSprite_2; // its lamps

    void ColourWatch(Colour colour) const; // beams and ring
    void ColourLamps(Colour colour) const;
};

} // namespace game
