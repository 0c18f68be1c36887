/*
 * Ties a dragged body to the hero's walk. On ExecuteStr he is set on the grip, his walk gets the
 * drag's speed and the move sound of his handle state is muted. During the drag SetUserActionInfo
 * locks his walk towards a near wall, Move shifts the body and ZephMove puts him back on the
 * ground at the grip. OnStep derives marker, scraping sound and dust from the stick. Each drag has
 * to end in Release, else the changed walk stays with him.
 */
#include "game/interactives/movables/RagdollInteract.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/states/hero/ZephInteractStates.h"

namespace game {

constexpr float kMarkerTime = 1;    // s after a reset
constexpr float kSilentWall = 1.1f; // from the marker: with a wall so near it does not scrape

COMPONENT_FIELDS(RagdollInteract) {
    FIELD(pos, "pos");
    FIELD(Pull, "Pull");
    FIELD(VariableSpeed, "VariableSpeed");
    FIELD(Wall, "Wall");
}

void RagdollInteract::InitModule(CharacterController& character) {
    PullAndPushObj::InitModule(character);
    initpos = GetTransform().LocalPosition();
    Util::Physics2Dt::toIgnoreCollision2D(GetTransform());
}

void RagdollInteract::ResetState() {
    // The drag ends first, so that the hero does not keep its speed and locks once the body has
    // gone back to its start.
    Release();
    PullAndPushObj::ResetState();
    GetTransform().SetLocalPosition(initpos);
    Util::UtilEngine::setActive(Pull, true);
    // OnStep keeps the marker shown while this call is pending; otherwise the first step without a
    // drag would hide it.
    m_HideMarker.Start(kMarkerTime, {*this, [this] { Util::UtilEngine::setActive(Pull, false); }});
}

// The grip

bool RagdollInteract::CanInteract(const Ref<Interact>&, const CharacterActionInfo& action) {
    return !action.jumpAction;
}

InteractiveObjState RagdollInteract::GetInteractiveObjState() {
    return zeph && zeph->m_Input->CharacterAction().Interact ? InteractiveObjState::InAction
                                                             : InteractiveObjState::Finished;
}

void RagdollInteract::StartInteract(InteractiveType request, Sender sender) {
    PullAndPushObj::StartInteract(request, sender);
    if (!sender || sender != zeph) return;
    _zephHorizontalMove = zeph->m_AbilityManager->FinAbility<ZephHorizontalMove>(AbilityType::HorizontalMove);
    if (request == InteractiveType::ExecuteEnd) Release();
    if (request != InteractiveType::ExecuteStr) return;
    zeph->m_Motor2D->Teleport(pos->Position());
    SetHandleSound(false);
    _zephHorizontalMove->SetVariableSpeed(VariableSpeed);
}

// He gets back all that the drag has taken from him.
void RagdollInteract::Release() {
    Sound(false);
    // The exchange empties the field, so a second call, say from OnDisabled after EndInteract,
    // stops at the next check.
    const Ref<ZephHorizontalMove> walk = std::exchange(_zephHorizontalMove, nullptr);
    if (!walk) return;
    SetHandleSound(true);
    walk->SetVariableSpeed(1);
    walk->LockMoveLeft(false);
    walk->LockMoveRight(false);
}

void RagdollInteract::SetHandleSound(bool on) const {
    if (!zeph) return;
    if (const auto state = zeph->m_StateManager->FinState<ZephUseHandleState>(StateType::UseHandle))
        state->isMoveSound = on;
}

void RagdollInteract::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!_zephHorizontalMove) return;
    const bool isBlocked = bool(
        Physics::RayCast(Vector2(GetTransform().Position()), info.AxisMove, Wall, LayerMgr::Ground4Mask()));
    // A hit locks the side he steers to, no hit opens both. With a wall on the left he cannot go
    // left; once he steers right the ray turns right too, finds that way open and frees the left
    // again.
    if (!isBlocked || info.left) _zephHorizontalMove->LockMoveLeft(isBlocked);
    if (!isBlocked || info.right) _zephHorizontalMove->LockMoveRight(isBlocked);
}

Vector3 RagdollInteract::GroundAtGrip(float reach) const {
    // Starting above the grip lets the ray find ground that the grip has sunk into. A reach of 1
    // ends 0.5 below the grip, a reach of 0.5 at the grip itself.
    const CastHit ground = Physics::RayCast(Vector2(pos->Position()) + Vector2(0, 0.5f), Vector2::Down, reach,
                                            LayerMgr::GroundMask());
    return ground ? Vector3(ground.point) : pos->Position();
}

// The drag

void RagdollInteract::Move() {
    curSpeed = GetInputMoveSpeed();
    GetTransform().Translate(curSpeed * (Clock::StepTime() * moveSpeed), Space::World);
}

void RagdollInteract::ZephMove() {
    const Vector3 place = GroundAtGrip(1);
    zeph->m_Motor2D->Teleport(place);
    zeph->GetTransform().SetPosition(place);
}

void RagdollInteract::OnStep() {
    if (!Pull) return;
    const bool isHeld = zeph && executeType != PullAndPushType::Idle && // it, and no other thing
                        zeph->m_StateManager->IsIn(StateType::PullAndPush);
    const Vector2 stick = isHeld ? zeph->m_Input->CharacterAction().AxisMove : Vector2::Zero;
    Pull->Object().SetActive(stick.x != 0 || m_HideMarker.IsPending());
    Sound(stick.x != 0 &&
          !Physics::RayCast(Vector2(Pull->Position()), stick, kSilentWall, LayerMgr::Ground4Mask()));
}

void RagdollInteract::Sound(bool on) {
    // OnStep calls this on every step, so sound and dust are touched just when the state changes.
    if (std::exchange(isOper, on) == on) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::dragBody, on);
    if (effects) on ? effects->play() : effects->stop();
}

} // namespace game
