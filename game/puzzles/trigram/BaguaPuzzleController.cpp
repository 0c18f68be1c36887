/*
 * Leads the player through a list of phases, one shown at a time. Input from OnFrame goes to the
 * phase at curPhaseIndex, which calls ChangePhase when it is solved; the panel's animation then
 * calls OnTransitionFinish to show the next one. Until that call _isInTransition holds input back,
 * as _startAnimationFinished does during the opening. The last phase leads to Finish, which marks
 * the puzzle solved and lets the player go after a delay.
 */
#include "game/puzzles/trigram/BaguaPuzzleController.h"

#include "engine/base/Log.h"
#include "engine/camera/Cinematic.h"
#include "engine/input/Pointer.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/trigram/BaguaPuzzlePhases.h"
#include "game/ui/hud/GameUI.h"

namespace game::Puzzle {

constexpr float kTrigramFinishTime = 7; // s

COMPONENT_FIELDS(BaguaPuzzleController) {
    PUZZLE_PLAY_FIELDS();
    FIELD(isAutoStart, "isAutoStart");
    FIELD(successFsmEvent, "successFsmEvent");
    FIELD(activeEvent, "activeEvent");
    FIELD(phases, "phases");
    FIELD(curPhaseIndex, "curPhaseIndex");
    CALL(OnStartAnimation);
    CALL(StartAnimationFinishHandle);
    CALL(OnTransitionFinish);
}

void BaguaPuzzleController::OnCreated() {
    Derrick::OnCreated();
    Listen(*this);
}

void BaguaPuzzleController::OnStart() {
    // A phase reaches ChangePhase through this reference, so it has to be set before play begins.
    for (const Ref<BaguaPuzzlePhase>& phase : phases) phase->controller = *this;
    // Also true for an empty list. Being solved keeps OnFrame and ChangeIKPos away from Phase(),
    // whose at() would throw for such an index.
    if (curPhaseIndex >= int(phases.size())) Solve(); // there is nothing to play
    Begin(*this, isAutoStart);
}

void BaguaPuzzleController::OnPlay(bool isActive) {
    // The flag is touched only on opening, so closing the panel does not use up the one event.
    if (isActive && !std::exchange(_hasSendEvent, true)) activeEvent.Send_Fsm();
    ShowHud(isActive);
    HoldRobot(isActive);
}

// A drag on the left of the screen is a stick here: nothing on the panel is touched.
void BaguaPuzzleController::OnFrame() {
    // Until the opening animation has ended, even the request to quit is not read.
    if (!TakesInput() || !_startAnimationFinished) return;
    QuitOnInteract();
    // During a transition the index already names the next phase, which is not on view yet, so a
    // tap must not reach it.
    if (Pointer::WentDown(PointerButton::Left) && !_isInTransition && !IsSolved())
        Phase().Tap(Pointer::Position());
    const Vector2 stick = InputMgr::Instance().GetAxisRaw(InputAxisType::Move);
    ChangeIKPos(stick.x, stick.y);
}

void BaguaPuzzleController::ChangeIKPos(float x, float y) {
    // Repeats the guard from OnFrame because this method is public and can be called directly.
    if (_isInTransition || IsSolved()) return;
    state = DerrickState::L;
    Phase().ChangeIKPos(x, y);
}

// Phases

BaguaPuzzlePhase& BaguaPuzzleController::Phase() const { return *phases.at(size_t(curPhaseIndex)); }
// Shows the first phase while the opening still runs; its input waits for
// StartAnimationFinishHandle.
void BaguaPuzzleController::OnStartAnimation() { Phase().Show(); }

void BaguaPuzzleController::OnTransitionFinish() {
    Phase().Show();
    _isInTransition = false;
}

void BaguaPuzzleController::ChangePhase() {
    // Has to come before the index moves: Phase() follows the index, and the old phase would stay
    // visible and go on hearing the arrows.
    Phase().Hide();
    // With three phases, indices 0 and 1 move on and index 2 ends the puzzle, so the index stays
    // inside the list.
    if (IsLastPhase()) return Finish();
    _isInTransition = true;
    ++curPhaseIndex;
}

void BaguaPuzzleController::Finish() {
    Solve();
    SpendConsole();
    successFsmEvent.Send_Fsm();
    HideControls();
    FilmNextTarget();
    // Giving back waits 7 s, which leaves time for the view of the next target.
    m_Later.Start(kTrigramFinishTime, {*this, [this] { GiveBack(); }});
}

void BaguaPuzzleController::Check() {
    // Sends the event and no more: the phase stays on view, and nothing here marks the puzzle
    // solved.
    if (!_isInTransition && IsLastPhase()) successFsmEvent.Send_Fsm();
}

Ref<SceneObject> BaguaPuzzleController::Controls(GameUI& hud) const { return hud.baguaButtons; }

// Buttons

namespace {

// Stands in the level, for a panel whose last phase is the closing view.
class BaguaPuzzleCheckButton final : public InteractiveComponent, public IResetable, public IRestoreBase {
    COMPONENT(BaguaPuzzleCheckButton, InteractiveComponent)
public:
    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return !triggerState; }
    InteractiveType GetInteractiveType() override { return InteractiveType::Activate; }
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    bool PlayDefaultAnima() override { return true; }

    void StartInteract(InteractiveType request, Sender) override {
        if (request != InteractiveType::Activate) return;
        Log::Note("BaguaPuzzleCheckButton 执行");
        puzzleControler->Check();
        _state = InteractiveObjState::Finished;
    }
    void ResetState() override {
        triggerState = false;
        _state = InteractiveObjState::Null;
    }
    void RestoreToSavedStatus(int) override {
        // Bars the button after a restore. The panel's Check is not called, so success is not sent
        // again.
        triggerState = true;
        _state = InteractiveObjState::Finished;
    }

private:
    Ref<BaguaPuzzleController> puzzleControler;
    InteractiveObjState _state = InteractiveObjState::Null;
    bool triggerState = false;
};
COMPONENT_FIELDS(BaguaPuzzleCheckButton) { FIELD(puzzleControler, "puzzleControler"); }

// An arrow of the HUD.
class BaguaPuzzleButtonCtr final : public Component {
    COMPONENT(BaguaPuzzleButtonCtr, Component)
public:
    // Sent without a receiver: the phase on view is the one that listens, so the button needs no
    // link to the panel.
    void SendOperationMsg() { Messages::Send("MSG_BAGUA_PUZZLE_OPERATION", OperationId); }

private:
    // 0 to 3 in this order, as BaguaPuzzlePhase::Operate indexes its arrows.
    int OperationId = 0; // up, down, left, right
};
COMPONENT_FIELDS(BaguaPuzzleButtonCtr) {
    FIELD(OperationId, "OperationId");
    CALL(SendOperationMsg);
}

} // namespace
} // namespace game::Puzzle
