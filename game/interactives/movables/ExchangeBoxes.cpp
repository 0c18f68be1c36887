/*
 * Switches the flame and crackle of a burning box on and off, and swaps a character's place with
 * that of whoever sends ExchangeExec. Burning and PutOut share one sound flag, which keeps starts
 * and stops paired. The swap moves the transform and, where there is one, the motor too.
 */
#include "game/interactives/movables/ExchangeBoxes.h"

#include "engine/base/Random.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kFastestFlameDrift = 0.1f;

COMPONENT_FIELDS(ExBoxInteractive) {}
COMPONENT_FIELDS(ExchangeAIInteract) {}
COMPONENT_FIELDS(ExchangeBoxInteract) {
    FIELD(eff, "eff");
    FIELD(effectSprite_1, "effectSprite_1");
    FIELD(effectSprite_2, "effectSprite_2");
    FIELD(HighlightObj, "HighlightObj");
    CALL(BurnTest);
}

void ExchangeBoxInteract::Burning() {
    if (eff) {
        eff->Object().SetActive(true);
        eff->SetUp(Senses().rotateZq() * Vector3::Up);
    }
    for (const Ref<SpriteRenderer>& flame : {effectSprite_1, effectSprite_2})
        if (flame)
            flame->OwnMaterial().SetFloat("_NoiseTex_PannerSpeedU", Random::Float(0, kFastestFlameDrift));
    PlayFlameSound(true);
}

void ExchangeBoxInteract::PutOut() {
    if (eff) eff->Object().SetActive(false);
    PlayFlameSound(false);
}

void ExchangeBoxInteract::PlayFlameSound(bool on) {
    // Posts only on a change: a second Burning, or a PutOut of a box that does not burn, leaves
    // the sound alone.
    if (std::exchange(m_IsCrackling, on) != on)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::flameBox, on);
}

static void PutExchanged(CharacterController& character, Vector3 place) {
    character.GetTransform().SetPosition(place);
    if (character.m_Motor2D) character.m_Motor2D->Teleport(place);
}

void ExchangeAIInteract::StartInteract(InteractiveType request, Sender sender) {
    if (request != InteractiveType::ExchangeExec || !sender) return;
    // Kept before either one moves: with this one at x 2 and the sender at 5, reading it
    // afterwards would leave both at 5.
    const Vector3 own = Character().Position();
    PutExchanged(Character(), sender->Position());
    PutExchanged(*sender, own);
}

} // namespace game
