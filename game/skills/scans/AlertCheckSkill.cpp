/*
 * Times how long somebody stays near the bot and raises an alarm when it is long enough.
 * StartCheck sets the terms; each Updata while busy picks the nearest listed character and either
 * adds to _inRangeTime through Examine or clears it through LoseTarget. That one number also tells
 * whether the bot is in its alerted pose and light.
 */
#include "game/skills/scans/AlertCheckSkill.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/ai/enemies/AlertBotLightRefCtr.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"

namespace game {

using AIUtil::AiLight;

constexpr float kWatchedDepth = 0.2f; // below the bot
constexpr float kCheckLightAlpha = 0.5f;

COMPONENT_FIELDS(AlertCheckSkill) {}

void AlertCheckSkill::GetModule() { _lightRef = Character().Get<AlertBotLightRefCtr>(); }

void AlertCheckSkill::InitSkill() {
    EnemySkill::InitSkill();
    _inRangeTime = 0;
    SetLightColor(AiLight::Normarl);
}

void AlertCheckSkill::StartCheck(float checkTime, float checkRange, std::vector<int> targetIds,
                                 Callback<void()> callback) {
    Abandon();
    LoseTarget(); // or the bot would stare on at nobody
    SetLightColor(AiLight::Normarl);
    // When the check is not accepted, the old terms stay, but the pose and lights have already
    // been put back.
    if (!Accept(OnSuccess(std::move(callback)))) return;
    _targetIds = std::move(targetIds);
    _checkTime = checkTime;
    _checkRangeSquare = checkRange * checkRange;
}

void AlertCheckSkill::Updata(float dt) {
    if (!IsBusy()) return;
    // When nobody is found, _target keeps the last one. The time belongs to the ring, not to a
    // person: it runs on when another character becomes the nearest.
    if (const Ref<CharacterController> nearest = FindTarget()) _target = nearest->Object();
    if (!_target) return LoseTarget();
    IsTargetInRange() ? Examine(dt) : LoseTarget();
    if (_inRangeTime >= _checkTime) RaiseAlarm();
}

Ref<CharacterController> AlertCheckSkill::FindTarget() const {
    const auto away = [this](const CharacterController& one) {
        return Distance(one.Position(), GetTransform().Position());
    };
    Ref<CharacterController> nearest;
    for (const int id : _targetIds) {
        const Ref<CharacterController> one = CharacterMgr::Instance().Find(id);
        if (one && (!nearest || away(*one) < away(*nearest))) nearest = one;
    }
    return nearest;
}

bool AlertCheckSkill::IsTargetInRange() const {
    const Vector2 way(_target->GetTransform().Position() - GetTransform().Position());
    // Squares spare the root: with a range of 5, a target 3 across and 4 up gives 9 + 16 = 25 and
    // is just inside.
    return way.LengthSquared() <= _checkRangeSquare && way.y >= -kWatchedDepth;
}

void AlertCheckSkill::Examine(float dt) {
    // Zero marks the entry, so pose and light change once. With a checkTime of 1 and steps of 0.25
    // s, the fourth update in range raises the alarm.
    if (_inRangeTime == 0) {
        States().SwitchState(StateType::AlertCheck);
        SetLightColor(AiLight::Alerted);
    }
    _inRangeTime += dt;
}

void AlertCheckSkill::LoseTarget() {
    // Does nothing when he was already out, so it can be called at each update. Idle replaces only
    // the skill's own AlertCheck state, not one that has taken over since.
    if (std::exchange(_inRangeTime, 0.0f) <= 0) return;
    if (States().IsIn(StateType::AlertCheck)) States().SwitchState(StateType::Idle);
    SetLightColor(AiLight::Normarl);
}

// The answer comes last, as it may begin the next check.
void AlertCheckSkill::RaiseAlarm() {
    SetLightColor(AiLight::Spotted);
    Messages::Send("MSG_AI_BECOME_ALERT");
    Answer(true);
}

void AlertCheckSkill::SetLightColor(AiLight aiLight) {
    if (!_lightRef) return;
    const Colour colour = AIUtil::GetLightColor(aiLight).WithAlpha(kCheckLightAlpha);
    _lightRef->ColourWatch(colour);
    _lightRef->ColourLamps(colour);
}

} // namespace game
