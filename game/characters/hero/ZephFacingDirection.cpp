/*
 * Picks one facing in each step and hands it to the motor. A target goes before sliding, and
 * sliding before the keys; a Rotate lock or another movement state leaves the facing as it was.
 */
#include "game/characters/hero/ZephFacingDirection.h"

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

ENUM_NAMES(game::SlidingFacingDirection, 0, 3);

namespace game {

COMPONENT_FIELDS(ZephFacingDirection) {
    FIELD(m_StartFacingRight, "startFacingRight");
    FIELD(m_Target, "targetReference");
    FIELD(m_Sliding, "slidingFacingDirection");
}

void ZephFacingDirection::GetAbility() { Motor().Look(m_StartFacingRight); }

void ZephFacingDirection::Process(float) {
    const MovementState state = movementController().CurrentState();
    if (IsLock(Locked::Rotate) || (state != MovementState::Normal && state != MovementState::JetPack)) return;
    if (m_Target) return LookAtTheTarget();
    if (Motor().IsSliding() && m_Sliding != SlidingFacingDirection::Free)
        return UpdateSlidingFacingDirection();
    // Without a key he keeps his facing; with both he looks right.
    if (Actions().right || Actions().left) Motor().Look(Actions().right);
}

void ZephFacingDirection::LookAtTheTarget() {
    const Transform& own = Character().GetTransform();
    // Measured along his own right axis, so it holds when he is rotated. A target straight above
    // gives 0, which means left.
    Motor().Look(Dot(m_Target->Position() - own.Position(), own.Right()) > 0);
}

void ZephFacingDirection::UpdateSlidingFacingDirection() {
    if (m_Sliding == SlidingFacingDirection::MantainInitialFacingDirection) return;
    const bool slidesRight = !Motor().IsOnRightVerticalSlope();
    // Sliding right with FaceTheOppositeSlidingDirection compares true with false and looks left;
    // sliding left compares false with false and looks right.
    const bool right = slidesRight == (m_Sliding == SlidingFacingDirection::FaceTheSlidingDirection);
    if (right != Motor().IsFacingRight()) Motor().Look(right);
}

std::string ZephFacingDirection::GetInfo() const {
    return "It handles the facing direction of the character for the normal and jetPack states.";
}

} // namespace game
