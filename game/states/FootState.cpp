/*
 * Gives the states of walking characters shared access to their senses, walk ability and
 * animation, and changes that last for one visit to a state.
 */
#include "game/states/FootState.h"

#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/WalkAbility.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/senses/PushDetection.h"
#include "game/frame/GlobalData.h"

namespace game {

COMPONENT_FIELDS(FootState) {}

StateType FootState::JumpAtThisGravity() {
    return Util::GlobalData().GravityPercent() < 1 ? StateType::Jump : StateType::JumpFail;
}

// The character must have a PushDetection here, as the cast is not checked.
PushDetection& FootState::UserSenses() const { return *Character().m_Detection.As<PushDetection>(); }
bool FootState::HasSomethingInReach() const { return UserSenses().IsInPrepareInteractState(true); }

void FootState::Show(AnimaStateId animation) const { Animat().SetAnimatorState(animation); }

void FootState::GraspChains() {
    OnChainCollision([this] { SwitchState(StateType::OnChain); });
}

WalkAbility& FootState::Walking() const {
    return *Abilities().Find(AbilityType::HorizontalMove).As<WalkAbility>();
}

void FootState::SlowWalk(float factor) {
    WalkAbility& walk = Walking();
    // The limits are saved before they are scaled: a maximum of 6 with a factor of 0.5 becomes 3,
    // then 6 again. Putting back saved values also works for a factor of 0, where dividing could
    // not.
    AtEnd([this, most = walk.maxWalkSpeed, least = walk.minWalkSpeed] {
        Walking().maxWalkSpeed = most;
        Walking().minWalkSpeed = least;
    });
    walk.maxWalkSpeed *= factor;
    walk.minWalkSpeed *= factor;
}

} // namespace game
