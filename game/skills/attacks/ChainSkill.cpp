/*
 * Runs the chain side of an attack: it frees the head, steers it, decides when its flight is over
 * and deals with a hero it has caught. The head's hitState is the shared record of how the flight
 * went. BreakOff undoes the catch, the dimmed screen and the detached head together.
 */
#include "game/skills/attacks/ChainSkill.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/skills/attacks/Captive.h"

namespace game {

constexpr float kDoomFilterTime = 1; // s

COMPONENT_FIELDS(ChainSkill) {
    FIELD(startPosTrans, "startPosTrans");
    FIELD(maxRange, "maxRange");
    FIELD(closeRangeXSqr, "closeRangeXSqr");
    FIELD(closeRangeYSqr, "closeRangeYSqr");
}

bool ChainSkill::CanBeAttacked(SceneObject& target) const {
    const auto hero = target.Get<ZephrinCharacterController>();
    return !hero || hero->beAttackable();
}

// Both limits must hold, so the area is a box. The defaults 9 and 0.5 give 3 units sideways and
// about 0.7 up or down.
bool ChainSkill::IsTooClose(Vector3 from) const {
    const Vector3 way = TargetPlace() - from;
    return way.x * way.x <= closeRangeXSqr && way.y * way.y <= closeRangeYSqr;
}

// The flight

void ChainSkill::Release() {
    Head()->Detach();
    m_Ground = nullptr;
    Head()->SetDynamicGroundMove(GroundShift());
}

void ChainSkill::Steer() {
    Head()->PointAtTarget(TargetPlace().x < startPosTrans->Position().x);
    Head()->SetDynamicGroundMove(GroundShift());
}

// A new ground gives zero, since the stored place belongs to the former one; its own place is
// stored for the next call. Release clears m_Ground, so a flight starts without a stale shift.
Vector3 ChainSkill::GroundShift() {
    const Ref<Transform> before = std::exchange(m_Ground, Motor().DynamicGroundTransform());
    if (!m_Ground) return {};
    const Vector3 shift = m_Ground->Position() - std::exchange(_preDynamicGroundPos, m_Ground->Position());
    return before == m_Ground ? shift : Vector3();
}

bool ChainSkill::HasFlightEnded() {
    ChainedHead& head = *Head();
    if (head.hitState != HitState::Null) return true;
    // Measured from this skill's transform, not from where the head set out. An inactive head
    // counts as out of range too.
    const Vector2 way(head.GetTransform().Position() - GetTransform().Position());
    if (head.IsActive() && way.LengthSquared() < maxRange * maxRange) return false;
    head.hitState = HitState::OutRange;
    return true;
}

// The catch

void ChainSkill::Catch(Transform& grip, bool isDeadly) {
    // Reset first, or the flag of an earlier catch would let BreakOff restore a filter that this
    // one never set.
    m_HasDimmedScreen = false;
    const auto hero = Target().Get<ZephrinCharacterController>();
    if (!hero || !hero->beAttackable()) return;
    Captive::Seize(*hero, grip);
    m_HasDimmedScreen = isDeadly && hero->m_Type == CharacterType::Zephrin;
    if (m_HasDimmedScreen)
        GameCameraManager::Instance().LerpToFilter(Util::GlobalFilter::Dead, kDoomFilterTime);
}

Ref<ZephrinCharacterController> ChainSkill::Caught() const {
    return Head() ? Captive::In(Head()->GetTransform()) : nullptr;
}

void ChainSkill::KillStruck() const {
    if (const auto hero = Caught()) return Captive::Kill(*hero);
    const auto hero = Target().Get<ZephrinCharacterController>();
    if (!hero || !HasStruckHero() || !Head()->struck) return;
    // It may have struck a copy between them.
    if (Head()->struck->GetTransform().IsBelow(hero->GetTransform())) hero->Die(DieType::Seize);
}

void ChainSkill::BreakOff() {
    if (const auto hero = Caught()) {
        Captive::LetGo(*hero);
        if (m_HasDimmedScreen && !hero->IsDie()) GameCameraManager::Instance().InstantRestoreGlobalFilter();
    }
    if (!Head()) return;
    Head()->StartCheck(false);
    // _startCheck is off by now, so Null does not set the head flying again.
    Head()->hitState = HitState::Null;
    Head()->SetBackParent();
    Head()->ResetPos();
}

} // namespace game
