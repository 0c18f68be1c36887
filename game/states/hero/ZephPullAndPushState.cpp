/*
 * Lets the hero take hold of an object and pull or push it, by filling in the phases of the shared
 * PullAndPushState. A timer first brings him to his place in a few steps; then StateReady chooses
 * between standing, straining at a wall and moving, and StateExecute carries on while the object
 * is to move. Each phase method returns the phase that follows. HeroSenses tells what is around
 * him, and SyncPos is called after he has been placed or has come to a halt.
 */
#include "game/states/hero/ZephPullAndPushState.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace game {

using Grip = PullAndPushType;

constexpr int kStepsUp = 4;
constexpr float kStepUpInterval = 0.01f; // s
constexpr float kSlipForce = 10;     // on the object, for each unit between them, when he loses his footing
constexpr float kLeastDrift = 0.01f; // units a second

COMPONENT_FIELDS(ZephPullAndPushState) {}

static void SoundSteps(const Ref<CharacterController>& hero, bool on) {
    hero.As<ZephrinCharacterController>()->PlayWalkSound(on, Util::GroundType::Ground);
}

// Needs a ZephDetection on the character, as the result of the cast is used unchecked.
ZephDetection& ZephPullAndPushState::HeroSenses() const {
    return *Character().m_Detection.As<ZephDetection>();
}

void ZephPullAndPushState::StartState() {
    PullAndPushState::StartState();
    // The base may already have left the state again; then nothing more is to be set up.
    if (!IsCurrent()) return;
    Motor().Look(inter->GetTransform().Position().x > Character().Position().x);
    SoundSteps(m_Character, false);
}

void ZephPullAndPushState::EndState() {
    PullAndPushState::EndState();
    Interaction().curInteractObj = nullptr;
    SoundSteps(m_Character, false);
}

Vector3 ZephPullAndPushState::PlaceAfterwards() const {
    // The box starts 0.5 above his position and goes down 0.6, so it finds ground a little above
    // him as well as just below. Without a hit he stays where he is.
    const CastHit ground = Physics::BoxCast(Vector2(Character().Position()) + Vector2(0, 0.5f), {0.4f, 0.1f},
                                            0, Vector2::Down, 0.6f, LayerMgr::GroundMask());
    return ground ? ground.centroid : Character().Position();
}

void ZephPullAndPushState::LetGo() const {
    HeroSenses().UpdateBoxInteractUI(false);
    PullAndPushState::LetGo();
}

bool ZephPullAndPushState::MayStay() const { return !Motor().isCrawling; }

void ZephPullAndPushState::ShowEffort(bool isMoving) const {
    if (const Ref<ExpressionController> face = Model().expressionCtr)
        face->SetExpression(isMoving ? ExpressionId::Hard : ExpressionId::Idle);
    SoundSteps(m_Character, isMoving);
}

// The phases

void ZephPullAndPushState::BeginToStepUp() {
    m_StepsUp = kStepsUp;
    After(kStepUpInterval, [this] { StepUp(); });
}

// Each step but the last halves his way.
void ZephPullAndPushState::StepUp() {
    // The object may be gone by the time the timer fires; then the chain of steps ends here.
    if (!inter) return;
    // Asked anew at each step, so he follows an object that moves meanwhile. Its height is taken
    // over at once, only x and z are halved.
    const Vector3 target = inter->InteractPos(Interaction(), m_Character);
    // From 1 unit away he gets to 0.5, 0.25 and 0.125, and the fourth step puts him exactly on the
    // target.
    const Vector3 halfway = Lerp(Character().Position(), target, 0.5f);
    const bool isLast = --m_StepsUp == 0;
    PutAt(isLast ? target : Vector3(halfway.x, target.y, halfway.z));
    HeroSenses().SyncPos();
    if (isLast)
        executeType = Grip::Ready;
    else
        After(kStepUpInterval, [this] { StepUp(); });
}

Grip ZephPullAndPushState::StateReady() {
    ZephDetection& senses = HeroSenses();
    // An object that is already to move skips the tests below and goes straight on to
    // StateExecute.
    const bool moves = inter->IsMove();
    if (!moves) {
        if (senses.IsTrapped()) {
            senses.SyncPos();
            return Grip::Over;
        }
        // Away from a wall he may stand ready only while isPush holds; otherwise the hold ends.
        if (!senses.isPullOrPushWall()) return senses.isPush() ? StandReady() : Grip::Over;
        Show(senses.Pull ? AnimaStateId::Pull : AnimaStateId::Push);
    }
    inter->SetIk();
    inter->ZephMove();
    return moves ? Grip::Execute : Grip::Ready;
}

Grip ZephPullAndPushState::StandReady() const {
    RigidBody& body = inter->Rig();
    const Vector2 toObject(inter->GetTransform().Position() - Character().Position());
    const bool hasFooting = bool(HeroSenses().ZRayhit);
    // The force points away from him and grows with the distance: 0.8 apart gives 8. The rest of
    // this step still runs before Over is returned.
    if (!hasFooting) body.AddForce(toObject * kSlipForce);
    inter->SetIk();
    HeroSenses().SyncPos();
    Show(AnimaStateId::Idel_Rs);

    const float drift = body.Velocity().x;
    // It comes at him when its drift runs against the direction from him to it, as with the object
    // 1 to his right and a drift of -0.2. If there is a wall that way, the object is stopped, or
    // he would be caught between the two.
    const bool comesAtHim = std::abs(drift) > kLeastDrift && (drift > 0) != (toObject.x > 0);
    if (comesAtHim && HeroSenses().IsWall(Vector3::Right * drift))
        body.SetVelocity({});
    else
        inter->ZephMove();
    return hasFooting ? Grip::Ready : Grip::Over;
}

Grip ZephPullAndPushState::StateExecute() {
    if (!inter->IsMove()) {
        const Grip next = Halt();
        HeroSenses().SyncPos();
        ShowEffort(false);
        return next;
    }
    if (Motor().isCrawling) return Grip::Over;
    inter->SetIk(); // before the move: what his hands reach for goes along with him
    // Asked at each step, so he can change between pulling and pushing without leaving the phase.
    Show(HeroSenses().GetPull() ? AnimaStateId::Pull : AnimaStateId::Push);
    inter->UpdataMoveSpeed();
    inter->Move();
    inter->ZephMove();
    ShowEffort(true);
    return Grip::Execute;
}

Grip ZephPullAndPushState::StateOver() {
    const Grip next = PullAndPushState::StateOver();
    HeroSenses().SyncPos();
    return next;
}

} // namespace game
