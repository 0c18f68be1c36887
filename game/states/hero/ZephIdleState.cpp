/*
 * Drives the hero while he stands, slides or hangs in the air. Each update first asks NextState
 * whether another state should take over; if none should, it shows the slide, the stand or the
 * hang. Meanwhile m_WaitedTime grows, and once it reaches a randomly drawn limit, Stand starts a
 * pastime, after which the wait is drawn anew. EndState has to stop a running pastime, because its
 * sound is switched off only by an explicit call.
 */
#include "game/states/hero/ZephIdleState.h"

#include "engine/base/Random.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

namespace {

// A row's index also picks the idle sound, so reordering the rows changes which sound goes with
// which animation.
struct Pastime {
    AnimaStateId animation;
    float duration; // s
    ExpressionId expression;
};
constexpr Pastime kPastimes[] = {{AnimaStateId::Idle_1, 2.3f, ExpressionId::Bored},
                                 {AnimaStateId::Idle_2, 3.5f, ExpressionId::Idle},
                                 {AnimaStateId::Idle_3, 4.0f, ExpressionId::Idle}};
constexpr int kShortestWait = 7, kLongestWait = 14; // s
constexpr float kBoxShove = 10;

} // namespace

COMPONENT_FIELDS(ZephIdleState) {}

void ZephIdleState::StartState() {
    GraspChains();
    WaitAnew();
    const Util::GroundType ground = GroundUnderfoot();
    SetSliding(Motor().IsSliding(), ground);
    if (Motor().IsSliding()) return ShowSlide();
    if (!Motor().IsGrounded()) {
        if (Motor().isFarAwayGround) Show(AnimaStateId::InTheAir);
    } else if (IsInStrongWind()) {
        ShowInWind();
    } else if (!Motor().isCrawling) {
        ShowStanding();
    }
}

void ZephIdleState::StateUpdate(float dt) {
    // A scenario or a skill in use pauses the wait without setting it back to zero.
    if (!Util::GlobalData().IsInScenario && !IsUsingSkill()) m_WaitedTime += dt;
    // Here the motor and the senses must agree that there is ground, while NextState trusts the
    // motor alone for landing and walking.
    const bool grounded = Motor().IsGrounded() && zephDetection->IsGround();
    if (const std::optional<StateType> next = NextState(grounded))
        return next == StateType::Jump ? StartJump(Senses().GetGroundType()) : SwitchState(*next);

    SetSliding(Motor().IsSliding(), Senses().GetGroundType());
    if (Motor().IsSliding()) {
        ShowSlide();
        PushBoxAway();
    } else if (grounded) {
        Stand(dt);
    } else if (Motor().isFarAwayGround && (zephdata->HangIn || !Motor().IsGrounded())) {
        Show(zephdata->HangIn ? AnimaStateId::Idle : AnimaStateId::InTheAir);
    }
    if (!grounded && (zephdata->HangIn || zephDetection->isSkill())) Lock(Locked::Rotate);
}

void ZephIdleState::EndState() {
    ZephGroundState::EndState();
    StopRandomAnimation();
    ShowFace(ExpressionId::Idle);
}

// The first match wins, so the order is a ranking: a landing goes before a jump press, a jump
// before a shock, and a shock before walking. A press that is too heavy for a jump fails only on
// the ground; in the air it falls through to the later cases.
std::optional<StateType> ZephIdleState::NextState(bool grounded) const {
    const CharacterMotor2D& motor = Motor();
    // The motor alone decides here: the senses' rays may miss the rim that he came down on.
    const bool stands = motor.IsOnStableGround() && motor.IsGrounded();
    if (stands && motor.IsGrounding()) return StateType::Grounding;
    if (WantsToJump() && !IsTooHeavyToJump()) return StateType::Jump;
    if (WantsToJump() && grounded) return StateType::JumpFail;
    if (Character().isShock) return StateType::Shock;
    if (HasMoveInput() && stands) return motor.isCrawling ? StateType::Crawl : StateType::Move;
    if (FindsSomethingToUse(false) && !motor.isCrawling) return StateType::PrepareInteract;
    if (FindsZipLine()) return StateType::ZipLine;
    if (motor.isCrawling) return StateType::Crawl;
    return {};
}

// A skill that he does not have comes back as null and counts as not in use.
bool ZephIdleState::IsUsingSkill() const {
    const Ref<MagneticSkill> magnet = zephDetection->Magnetic();
    const Ref<ExchangeSkill> exchange = zephDetection->Exchange();
    return (magnet && magnet->IsInUse()) || (exchange && exchange->IsInUse());
}

void ZephIdleState::Stand(float dt) {
    if (IsInStrongWind()) return ShowInWind();
    // The waited time stays above the limit while a pastime plays, so this branch is taken again
    // on each update until WaitAnew clears it.
    if (m_WaitedTime >= m_RandomIdleWaitTime && !IsUsingSkill() && !Character().isInjured)
        return PlayRandomAnimation(dt);
    StopRandomAnimation();
    ShowStanding();
    SetExpression();
}

void ZephIdleState::ShowSlide() const {
    Show(AnimaStateId::Sliding);
    ShowFace(ExpressionId::Fear);
}

void ZephIdleState::ShowInWind() {
    if (const std::optional<AnimaStateId> push = PushWall()) return Show(*push);
    ShowWindWalk();
}

void ZephIdleState::ShowStanding() const {
    Show(Character().isInjured ? AnimaStateId::InjuredIdle : AnimaStateId::Idle);
}

// So that a tilted box does not keep him sliding on the spot.
void ZephIdleState::PushBoxAway() const {
    const Ref<SceneObject> ground = Motor().GroundObject();
    // A limit of 1 needs no square root, since 1 squared is still 1. Anything but a box underfoot
    // is left alone.
    if (Motor().RealSpeed.LengthSquared() >= 1 || !ground || !ground->Get<BoxInteractive>()) return;
    // The force points from him to the box and grows with their distance: an offset of (0.5, -0.4)
    // gives (5, -4).
    if (const Ref<RigidBody> box = ground->GetAbove<RigidBody>())
        box->AddForce(Vector2(ground->GetTransform().Position() - Character().Position()) * kBoxShove);
}

void ZephIdleState::WaitAnew() {
    m_WaitedTime = 0;
    // The upper bound is exclusive, as it is for the row drawn in PlayRandomAnimation, so the wait
    // is a whole number of seconds from 7 to 14.
    m_RandomIdleWaitTime = float(Random::Int(kShortestWait, kLongestWait + 1));
    m_PastimeLeft.reset();
}

void ZephIdleState::PlayRandomAnimation(float dt) {
    // Animation, face and sound are started once; after that only the remaining time runs down,
    // for example from 2.3 s for the first row.
    if (m_PastimeLeft) {
        if ((*m_PastimeLeft -= dt) <= 0) WaitAnew();
        return;
    }
    // Draws until the row differs from the last one, so no pastime plays twice running. The
    // initial -1 lets the first draw take any row. The table needs at least two rows, or this loop
    // would not end.
    for (const int last = m_Pastime; m_Pastime == last;) m_Pastime = Random::Int(0, std::size(kPastimes));
    const Pastime& pastime = kPastimes[m_Pastime];
    m_PastimeLeft = pastime.duration;
    Show(pastime.animation);
    ShowFace(pastime.expression);
    Util::AudioTool::Instance().PlayCharacterIdleSound(Character().Object(), true, m_Pastime);
}

void ZephIdleState::StopRandomAnimation() {
    // Stand calls this on ordinary updates too. The exchange clears the time and tells whether a
    // pastime was playing, so the sound is stopped once and not on each call.
    if (!std::exchange(m_PastimeLeft, std::nullopt)) return;
    Util::AudioTool::Instance().PlayCharacterIdleSound(Character().Object(), false, m_Pastime);
}

} // namespace game
