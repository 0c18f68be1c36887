/*
 * Works an elevator lever that must be pulled for a while before the car obeys. SetUserActionInfo
 * turns the input into a direction, waits until it has been held for maxclick, and then lets
 * DoAction advance dragState by at most one phase per call. Only Pull, near the end, changes
 * toPointIndex and starts the ride, which the base class then drives to its arrival. Await returns
 * the drag to its beginning, so a new pull first needs the direction to be released, or the hold
 * to be taken anew.
 */
#include "game/mechanisms/elevators/HandleSwitch.h"

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/PresentationTool.h"

namespace game {

constexpr float kLeastPullHold = 1;  // s before he can leave
constexpr float kPullHandleRest = 1; // s after he has left

COMPONENT_FIELDS(HandleSwitch) {
    FIELD(IsSingle, "IsSingle");
    FIELD(resetToInitPos, "resetToInitPos");
    FIELD(initPos, "initPos");
    FIELD(resetTonInitIndex, "resetTonInitIndex");
    FIELD(initIndex, "initIndex");
    FIELD(inverseHandleDir, "inverseHandleDir");
    FIELD(maxclick, "maxclick");
    FIELD(upTimer, "upTimer");
    FIELD(dowTimer, "dowTimer");
    FIELD(anTimer, "anTimer");
    CALL(OnCollsionOnObtacles);
}

void HandleSwitch::OnCreated() {
    if (m_Character) return;
    const Ref<ItemController> item = Object().GetOrAdd<ItemController>();
    item->IsAuto = true;
    item->Init();
}

void HandleSwitch::InitModule(CharacterController& character) {
    isActivateEvent = true;
    MfElevatorController::InitModule(character);
}

// Taking hold and leaving

bool HandleSwitch::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    // Refused during the rest after a use, once a restore has used it up, or while an event has
    // switched it off.
    if (!m_Rest.IsOver() || !Single || !isActivateE || !asker) return false;
    // SpotFor also stores the spot nearer to the asker in curIntPos. A box found within 0.8 below
    // that spot refuses him.
    const Vector2 spot(SpotFor(asker->Character()).Position());
    return !Util::Physics2Dt::BoxCast(spot, {0.7f, 0.1f}, 0, {0, -1}, 0.8f, LayerMgr::BoxMask());
}

void HandleSwitch::TakeHold() {
    MfElevatorController::TakeHold();
    // Until this has run out WantsToLeave stays false, so a direction still held from walking up
    // doesn't end the hold at once.
    tcActionCd.Start(kLeastPullHold);
    isActivateClick = true;
}

void HandleSwitch::LetGo() {
    MfElevatorController::LetGo();
    isActivateClick = true;
}

bool HandleSwitch::WantsToLeave(const CharacterActionInfo& action) const {
    // Left and right mean walking away here, not steering.
    return tcActionCd.IsOver() && isActivateClick &&
           (m_User.HasLetGoOfButton() || action.jumpAction || action.left || action.right);
}

void HandleSwitch::EndInteract() {
    Finish();
    m_Rest.Start(kPullHandleRest);
}

void HandleSwitch::ActiveIK(bool isActive) {
    m_User.SetHands(isActive);
    if (const Ref<SpriteAnimators> animators = m_User->m_Animators())
        animators->GetAnimatorIfNeeds().SetSpeed(1);
    // Reached both on taking hold and on leaving, so a half-done drag and its ctimer never carry
    // over.
    Await();
}

void HandleSwitch::UpdateIKObjectPos() {
    PlaceLever(toPointIndex);
    if (m_User) m_User.Reach(ikObject->GetTransform().Position());
}

// Pulling

void HandleSwitch::SetUserActionInfo(const CharacterActionInfo& action) {
    if (!m_User) return;
    if (WantsToLeave(action)) {
        isActivateClick = false;
        return EndInteract();
    }
    const int dir = inverseHandleDir ? -GetInputDir(action) : GetInputDir(action);
    // Each change restarts the wait, a release included. With 0.5 s, a shorter tap does nothing,
    // and a shorter release doesn't reach Await, so the drag goes on where it was.
    if (std::exchange(updir, dir) != dir) tcClick.Start(maxclick);
    if (!tcClick.IsOver()) return;
    if (dir == 0) return Await();
    // Already bound for the last stop in that direction: there is nothing to pull for.
    if (toPointIndex == (dir > 0 ? LastStop() : 0)) return;
    DoAction(dir);
    UpdateIKObjectPos();
}

void HandleSwitch::Await() {
    ctimer = 0;
    dragState = DragState::PrepareStr;
}

// With the default times a pull towards stop 1 takes about 0.5 s of holding, 0.9 s of bracing and
// 1.2 s of pulling. PullEnd does nothing until Await, so one long hold gives one ride.
void HandleSwitch::DoAction(int dir) {
    switch (dragState) {
        case DragState::PrepareStr:
            return BeginDrag(dir);
        case DragState::Prepare:
            return DragOn(ytimer, DragState::PullStr);
        case DragState::PullStr:
            return DragOn(anTimer, DragState::Pull);
        case DragState::Pull:
            return Pull();
        case DragState::PullEnd:
            return;
    }
}

void HandleSwitch::BeginDrag(int dir) {
    m_User.Show(AnimaStateId::Idel_Rs);
    // During a ride curPointIndex is still the stop that the car left, so the step counts from its
    // target instead. At rest at stop 1 of 0 to 2, a step up gives 2, which braces for dowTimer.
    newId = std::clamp(dir + (_isMoving ? toPointIndex : curPointIndex), 0, LastStop());
    ytimer = newId == 1 ? upTimer : dowTimer;
    dragState = DragState::Prepare;
}

void HandleSwitch::DragOn(float seconds, DragState next) {
    ctimer += Clock::FrameTime();
    if (ctimer <= seconds) return;
    ctimer = 0;
    dragState = next;
}

void HandleSwitch::Pull() {
    // Must come before Announce, which sends this stop to the receivers. The script machine gets a
    // plain 1 here instead of the stop.
    toPointIndex = newId;
    Announce(1);
    MoveStr.Invoke();
    Util::ExtendTool::PostSound(MoveStartSound, Object());
    _isMoving = true;
    if (elevatorRoot) StartRide();
    PlayElevatorLever(Object());
    StateChangeEvent.Call();
    dragState = DragState::PullEnd;
}

void HandleSwitch::OnCollsionOnObtacles() {
    const float height = GetTransform().LocalPosition().y;
    if (!_isMoving || height <= movePoints[toPointIndex].y) return;
    // Takes the first stop above the car. With stops at heights 0, 4 and 8, a car at 3 on its way
    // from 8 to 0 returns to 8. If it had left 0 and was turned back down, the stop at 0 is no use
    // and it goes to 4. If neither is higher, the target stays.
    for (const int stop : {curPointIndex, std::min(toPointIndex + 1, LastStop())}) {
        if (movePoints[stop].y <= height) continue;
        toPointIndex = stop;
        break;
    }
    PlaceLever(toPointIndex);
}

// Checkpoints

void HandleSwitch::ResetState() {
    MfElevatorController::ResetState();
    if (!elevatorRoot) return;
    if (resetToInitPos) Carriage(elevatorRoot, true).PutAt(initPos);
    if (!resetTonInitIndex) return;
    PlaceLever(initIndex);
    // curPointIndex stays at 0 from the base reset until Drive finds the car in place and calls
    // Arrive.
    toPointIndex = initIndex;
    _isMoving = true; // so that it reports its arrival
    Car().PutAt(movePoints[initIndex]);
}

void HandleSwitch::RestoreToSavedStatus(int lastStep) {
    MfElevatorController::RestoreToSavedStatus(lastStep);
    // Unlike Pull, this tells the machine the stop itself.
    fsmEvent.Send_FsmSetValue(curPointIndex);
    StateChangeEvent.Call();
    if (IsSingle) Single = false;
    dragState = DragState::PrepareStr;
    UpdateIKObjectPos();
    Util::ExtendTool::toSendObjFsmEvent(Ref<SceneObject>(Object()), "MSG_CKP_SAVE", "main");
}

} // namespace game
