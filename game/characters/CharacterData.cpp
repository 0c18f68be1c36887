/*
 * Keeps what one character's modules share: its surroundings, the held object with its weight, and
 * the choice of how a landing looks. The constructor notes the owner's weight, and both hold
 * methods work from that note, so the owner must have its own weight before this is made.
 */
#include "game/characters/CharacterData.h"

#include "game/characters/CharacterController.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"

namespace game {

constexpr float kSettleTime = 1; // s after which a character is where it belongs

// The hardest first.
constexpr GroundingConfig kLandings[] = {
    // drop, animation, s, speed, (adjustment), sound, vibration, effect
    {10, AnimaStateId::Ground_2, 1.5f, 0.0f, 0, 2, 0.5f, 3},
    {6, AnimaStateId::Ground, 1.0f, 0.5f, 0, 1, 0.2f, 2},
    {2, AnimaStateId::Ground_1, 0.5f, 0.8f, 0, 0, 0.0f, 1},
};

CharacterData::CharacterData(CharacterController& owner)
    : Character(owner), basePressLv(int(owner.pressLv)) {}

void CharacterData::Start() {
    Timer::Adds(kSettleTime, {Character, [this] { InitPos = Character->Position(); }});
}

void CharacterData::SetWindAreaInfo(bool isIn, float windDir) {
    _isInWindArea = isIn;
    WindDir = windDir;
}

void CharacterData::SetEscapeAreaInfo(bool isIn, float speedFactor) {
    _isInEscapeArea = isIn;
    EscapeSpeedFactor = speedFactor;
}

// Each entry is copied because its threshold depends on the present gravity. The first that fits
// is the hardest: at half gravity and an adjustment of 1, the 6 becomes 6 + 0.5 * 6 = 9 and the 2
// becomes 3, so a drop of 8 gets the last entry.
std::optional<GroundingConfig> CharacterData::GetGroundDisplayConfig(float dropHeight) const {
    for (GroundingConfig landing : kLandings) {
        landing.AdjustFactor = Character->m_Motor2D->groundSettings.groundAnimaAjustFactor;
        landing.UpdateConfig(Util::GlobalData().GravityPercent());
        if (landing.RealDist <= dropHeight) return landing;
    }
    return {};
}

void CharacterData::AddHoldObj(IInteractive& obj, InteractiveType interactive) {
    iHoldObject = obj;
    const Ref<CharacterController> held = obj.GetCharacterInfo();
    // Starting from basePressLv keeps weights from piling up: base 2 holding 3 gives 5, and taking
    // an object of 1 next gives 3.
    Character->pressLv = PressLv(basePressLv + (held ? int(held->pressLv) : 0));
    obj.StartInteract(interactive, Character);
}

void CharacterData::RemoveHoldObj(InteractiveType interactive) {
    // The object is told while it still counts as held.
    if (iHoldObject) iHoldObject->StartInteract(interactive, Character);
    Character->pressLv = PressLv(basePressLv);
    iHoldObject = nullptr;
}

} // namespace game
