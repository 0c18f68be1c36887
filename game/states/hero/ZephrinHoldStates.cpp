/*
 * Takes the hero through picking up a cube, carrying it and putting it down or into a console, as
 * the states Take, Hold and Put. Data().Visitor links them: while it is set, the cube follows his
 * palms. Switches that keep the cube go through CarryOnIn; every other exit reaches the base
 * EndState, which puts the cube down. Hold runs a small machine of its own for standing, walking,
 * jumping and landing, and its clocks keep one press from acting twice.
 */
#include "game/states/hero/ZephrinHoldStates.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/SubState.h"
#include "game/ui/hud/GameUI.h"

namespace game {

// s
constexpr float kStoopTime = 0.5f, kHandOverTime = 0.3f, kPutPause = 0.2f, kStraightenTime = 0.3f;
constexpr float kPutGuardTime = 1, kLadenLandingTime = 1.3f;
constexpr float kMostCubeStep = 1;

COMPONENT_FIELDS(ZephrinCarryState) {}
COMPONENT_FIELDS(ZephrinTakeState) {}
COMPONENT_FIELDS(ZephrinHoldState) { FIELD(posOffDir, "posOffDir"); }
COMPONENT_FIELDS(ZephrinPutState) {}

void ZephrinCarryState::OnLateFrame() {
    // Take, Hold and Put all inherit this, and the check leaves the work to the active one. All
    // use Hold's SyncHoldpos, so the palm offset is kept in one place.
    if (IsCurrent()) Holding().SyncHoldpos();
}

void ZephrinCarryState::EndState() {
    if (m_CarriesOn) return;
    PutDown();
    zephDetection->HideButtons(); // a scene or a seat may have taken him
}

ZephrinHoldState& ZephrinCarryState::Holding() const {
    // The character must have a Hold state, as Take and Put reach the cube's position and the
    // clocks through it.
    return *States().FinState<ZephrinHoldState>(StateType::Hold);
}

void ZephrinCarryState::CarryOnIn(StateType next) {
    // EndState runs inside SwitchState, so the flag has to be up just for that call. Lowered
    // afterwards, it lets the next ordinary exit drop the cube.
    m_CarriesOn = true;
    SwitchState(next);
    m_CarriesOn = false;
}

bool ZephrinCarryState::IsAtPowerConsole() const {
    return Interaction().FindInteractCharacter(CharacterType::PowerConsole);
}

void ZephrinCarryState::PutDown() const {
    // Visitor is emptied before the cube is told, so a second call finds null and does nothing.
    // That happens after an ordinary put: Over calls this, then EndState does so again.
    if (const Ref<IInteractive> cube = std::exchange(Data().Visitor, nullptr))
        cube->StartInteract(InteractiveType::PutDown, m_Character);
}

// Taking

void ZephrinTakeState::StartState() {
    // Kept in a local and captured below, because the current object may change before the delay
    // is over.
    const Ref<IInteractive> found = Interaction().curInteractObj;
    const Ref<CharacterController> thing = found ? found->GetCharacterInfo() : nullptr;
    if (!thing) return SwitchState(StateType::Idle);
    Motor().Look(thing->Position().x > Character().Position().x);
    Lock(Locked::Physics);
    if (thing->m_Type == CharacterType::EnergyCube) {
        Show(AnimaStateId::HoldStart);
        After(kStoopTime, [this, found] { PickUp(found); });
    } else if (thing->m_Type == CharacterType::PowerConsole) {
        Show(AnimaStateId::InTheAir);
        After(kHandOverTime, [this, found] { TakeOut(found); });
    } else {
        // Things of other types are not taken, and he goes back to idle.
        SwitchState(StateType::Idle);
    }
}

void ZephrinTakeState::EndState() {
    Unlock(Locked::Physics);
    ZephrinCarryState::EndState();
}

void ZephrinTakeState::PickUp(const Ref<IInteractive>& cube) {
    if (cube) cube->StartInteract(InteractiveType::Pickup, m_Character);
    // If the cube is gone by now, Visitor becomes null and Hold's first update sends him to idle.
    Data().Visitor = cube;
    Over();
}

void ZephrinTakeState::TakeOut(const Ref<IInteractive>& console) {
    // Visitor is not set here, unlike in PickUp; if it is still empty afterwards, Hold goes to
    // idle.
    if (console) console->StartInteract(InteractiveType::Take, m_Character);
    Holding().tcInteract->Reset(); // or the same press would put it back
    Over();
}

void ZephrinTakeState::Over() {
    Motor().Teleport(Character().Position());
    CarryOnIn(StateType::Hold);
}

// Carrying

void ZephrinHoldState::InitModule(CharacterController& character) {
    ZephrinCarryState::InitModule(character);
    // Putting in waits for tcInteract and putting down for tcHold; both also wait for
    // tcInteractAndHold, so that either action holds back the other.
    tcInteract = Timer::AddClocks(kPutGuardTime, 0);
    tcHold = Timer::AddClocks(kPutGuardTime, 0);
    tcInteractAndHold = Timer::AddClocks(kPutGuardTime, 0);
}

void ZephrinHoldState::StartState() {
    // A new machine for each carry, so that no jump or landing from the last one lingers.
    MakeFSM();
    Show(AnimaStateId::Holding);
    m_WasButtonUp = false;
}

// At a console the button for using puts it in; elsewhere that does nothing, and another one puts it down.
void ZephrinHoldState::ShowWhatWorks() {
    const Ref<GameUI> hud = GetGameUIIfNeeds();
    if (!hud) return;
    IsAtPowerConsole() ? hud->ShowInteractBtn(true, InteractiveType::Null) : hud->ShowPutDownBtn();
}

void ZephrinHoldState::StateUpdate(float) {
    if (!Data().Visitor) return SwitchState(StateType::Idle); // it went with its room
    if (Motor().IsDieHighFalling()) return Character().Die(DieType::Tumble);
    ShowWhatWorks();
    // Stepped before the footsteps are set, so the sound fits the state reached in this frame.
    StepMachine(*_fsm);
    zeph->PlayWalkSound(_fsm->CurrentStateID() == StateID::HoldWalk && Motor().IsOnStableGround(),
                        GroundUnderfoot());
    // Once true it stays true for this carry. A button still held from the pickup keeps it false,
    // so that press cannot put the cube down by touch.
    m_WasButtonUp |= !Actions().Interact;
    // Putting down wins when both are wanted. The clock of the chosen action and the common one
    // restart, then Put takes over with the cube still in his hands.
    const bool putsDown = WantsToPutDown();
    if (!putsDown && !WantsToPutIn()) return;
    (putsDown ? tcHold : tcInteract)->Reset();
    tcInteractAndHold->Reset();
    CarryOnIn(StateType::Put);
}

void ZephrinHoldState::EndState() {
    // The machine is not told of an outer switch. Without this call, leaving during a landing
    // would skip its leave step and the player's input would stay ignored.
    _fsm->CurrentState()->DoBeforeLeaving();
    tcHold->Reset();
    zeph->PlayWalkSound(false, Util::GroundType::Ground);
    ZephrinCarryState::EndState();
}

// The screen has no button for holding: away from consoles, a new touch of the one for using stands in.
bool ZephrinHoldState::IsPutDownByTouch() {
    const Ref<GameUI> hud = GetGameUIIfNeeds();
    return m_WasButtonUp && Actions().Interact && hud && hud->IsInteractPressed() && !IsAtPowerConsole();
}

// Putting down waits until he stands or walks, so a press in a jump or during a heavy landing has
// no effect.
bool ZephrinHoldState::WantsToPutDown() {
    const StateID now = _fsm->CurrentStateID();
    return (Actions().Hold || IsPutDownByTouch()) && tcInteractAndHold->isok && tcHold->isok &&
           (now == StateID::HoldDefault || now == StateID::HoldWalk);
}

bool ZephrinHoldState::WantsToPutIn() const {
    return Actions().Interact && tcInteractAndHold->isok && tcInteract->isok && IsAtPowerConsole();
}

void ZephrinHoldState::SyncHoldpos() const {
    if (!Data().Visitor) return;
    const IKManager& hands = *Model().m_ikMgr;
    // The target is the middle of both palms plus the offset: palms at x 2 and 4 with an offset of
    // 0.5 give 3.5.
    const Vector3 point = (hands.LeftPalm->Position() + hands.RightPalm->Position()) / 2 + posOffDir;
    Transform& cube = Data().Visitor->GetCharacterInfo()->GetTransform();
    // The cube moves at most 1 unit a frame, so one lying 3 units away glides to still hands in
    // three frames, while a nearer one reaches them at once.
    cube.SetPosition(MoveTowards(cube.Position(), point, kMostCubeStep));
}

void ZephrinHoldState::MakeFSM() {
    using enum Transition;
    using enum StateID;
    // In each entry, reason decides on leaving and act refreshes the animation. The jump and the
    // landing have no act, as their clips are chosen once on entry.
    _fsm = MakeMachine({
        {.id = HoldDefault,
         .transitions = {{HoldDefaultToWalkTrans, HoldWalk}, {HoldDefaultToJumpTrans, HoldJump}},
         .reason = [this] { ReasonStanding(); },
         .act = [this] { ShowUnlessSliding(AnimaStateId::Holding); }},
        {.id = HoldWalk,
         .transitions = {{HoldWalkToDefaultTrans, HoldDefault}, {HoldWalkToJumpTrans, HoldJump}},
         .reason = [this] { ReasonWalking(); },
         .act = [this] { ShowUnlessSliding(AnimaStateId::HoldingWalk); }},
        {.id = HoldJump,
         .transitions = {{HoldJumpToDefaultTrans, HoldDefault},
                         {HoldJumpToWalkTrans, HoldWalk},
                         {HoldJumpToGroundingTrans, HoldGrouding}},
         .enter = [this] { Show(AnimaStateId::HoldingJump); },
         .reason = [this] { ReasonJumping(); }},
        {.id = HoldGrouding,
         .transitions = {{HoldGroudingToDefaultTrans, HoldDefault}},
         .enter =
             [this] {
                 m_LandingTime = Clock::GameTime();
                 IgnoreInput(true);
                 Show(AnimaStateId::HoldingGround);
             },
         .reason =
             [this] {
                 if (Clock::GameTime() - m_LandingTime > kLadenLandingTime)
                     _fsm->PerformTransition(HoldGroudingToDefaultTrans);
             },
         .leave = [this] { IgnoreInput(false); }},
    });
}

void ZephrinHoldState::ReasonStanding() {
    if (HasMoveInput()) return _fsm->PerformTransition(Transition::HoldDefaultToWalkTrans);
    if (Actions().jumpPressed) _fsm->PerformTransition(Transition::HoldDefaultToJumpTrans);
}

void ZephrinHoldState::ReasonWalking() {
    if (Actions().jumpPressed) return _fsm->PerformTransition(Transition::HoldWalkToJumpTrans);
    // A slide without input keeps him in HoldWalk, where the sliding animation is shown.
    if (!HasMoveInput() && !Motor().IsSliding()) _fsm->PerformTransition(Transition::HoldWalkToDefaultTrans);
}

void ZephrinHoldState::ReasonJumping() {
    if (!Motor().IsGrounded()) return;
    // A high fall costs him 1.3 s in the landing, with input ignored; from a lower one he walks or
    // stands on at once.
    if (Motor().IsHighFalling()) return _fsm->PerformTransition(Transition::HoldJumpToGroundingTrans);
    _fsm->PerformTransition(HasMoveInput() ? Transition::HoldJumpToWalkTrans
                                           : Transition::HoldJumpToDefaultTrans);
}

void ZephrinHoldState::ShowUnlessSliding(AnimaStateId animation) const {
    Show(Motor().IsSliding() ? AnimaStateId::HoldingSliding : animation);
}

void ZephrinHoldState::IgnoreInput(bool ignore) const {
    if (const auto brain = Character().m_Input.As<CharacterPlayerBrain>()) brain->UseAI(ignore);
}

// Putting

void ZephrinPutState::StartState() {
    Lock(Locked::Physics);
    // The capture is evaluated now, while the press that led here can still be read; after the
    // pause the button may be up.
    After(kPutPause,
          [this, isForConsole = Actions().Interact && IsAtPowerConsole()] { Execute(isForConsole); });
}

void ZephrinPutState::EndState() {
    Unlock(Locked::Physics);
    ZephrinCarryState::EndState();
}

// Putting down takes 0.8 s in all: 0.2 s of pause, 0.3 s until the cube is released and 0.3 s to
// straighten up.
void ZephrinPutState::Execute(bool isForConsole) {
    if (!isForConsole) {
        Show(AnimaStateId::HoldEnd);
        return After(kHandOverTime, [this] { Over(); });
    }
    // The console may be out of reach after the pause. Then he goes back to holding the cube
    // instead of dropping it.
    if (!IsAtPowerConsole()) return CarryOnIn(StateType::Hold);
    Show(AnimaStateId::InTheAir);
    After(kHandOverTime, [this, console = Interaction().curInteractObj] { PutIn(console); });
}

void ZephrinPutState::PutIn(const Ref<IInteractive>& console) {
    if (!console) return CarryOnIn(StateType::Hold);
    console->StartInteract(InteractiveType::PutIn, m_Character);
    Data().Visitor = nullptr; // at once, or his hands would pull it out of its seat
    Over();
}

void ZephrinPutState::Over() {
    // After PutIn this finds no Visitor and does nothing; on the way without a console it is what
    // releases the cube.
    PutDown();
    After(kStraightenTime, [this] { SwitchState(StateType::Idle); });
}

} // namespace game
