/*
 * Runs the board of cubes for the player, from the stick, the jump button or a tap to the finish.
 * OnCreated makes one cube for each table row, and Init must follow to give them a manager and
 * their places. Input moves the selection and turns the selected cube; when the manager finds all
 * cubes powered it calls FinishAction, which stops play and starts the closing routine. The
 * success event is sent only at the end of that routine.
 */
#include "game/puzzles/cubes/Puzzle1View.h"

#include "engine/base/Log.h"
#include "engine/input/Pointer.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picking.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/Template.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/cubes/Puzzle1Node.h"
#include "game/puzzles/cubes/PuzzleOneController.h"

namespace game::Puzzle {

constexpr int kColumns = Puzzle1Mgr::NumLimit;
constexpr float kSelectTime = 0.25f; // s from one cube to the next
constexpr float kSelectThreshold = 0.25f;

COMPONENT_FIELDS(Puzzle1View) {
    FIELD(Node, "Node");
    FIELD(nodeSize, "nodeSize");
    FIELD(successFsmEvent, "successFsmEvent");
    FIELD(endSprites, "endSprites");
    FIELD(endSpriteColor, "endSpriteColor");
    FIELD(puzzleController, "puzzleController");
    FIELD(finishEffectTimes, "finishEffectTimes");
    FIELD(finishEffectSpeed, "finishEffectSpeed");
    FIELD(finishEffectAlpha, "finishEffectAlpha");
    FIELD(trigger, "trigger");
    FIELD(triggerSprite, "triggerSprite");
    FIELD(_inputUpdateInterval, "_inputUpdateInterval");
    CALL(RotateCube);
}

void Puzzle1View::OnCreated() {
    Derrick::OnCreated();
    m_totalNodeNum = int(CSV::DRPuzzle1::Instance().DataList().size());
    for (int i = 0; i < m_totalNodeNum; ++i) Instantiate(*Node, &Object());
}

void Puzzle1View::Init() {
    Log::Note("Puzzle one init");
    _timerClock.Start(kSelectTime);
    m_mgr = std::make_shared<Puzzle1Mgr>(Bind<&Puzzle1View::FinishAction>(*this));
    for (int i = 0; i < m_totalNodeNum; ++i) {
        // Cube i has to be child i, because the manager finds neighbours by index. Other children
        // must therefore come after the cubes.
        Transform& cube = GetTransform().Child(i);
        m_mgr->cubes.push_back(cube.Get<Puzzle1Node>());
        m_mgr->cubes.back()->Init(m_mgr, i);
        // Index 13 is column 3, row 2; y is negative because rows count downwards.
        cube.SetLocalPosition({nodeSize * float(i % kColumns), -nodeSize * float(i / kColumns)});
    }
    // 20 / 5 = 4, the row where the power comes in.
    _selectY = Puzzle1Mgr::kSource / kColumns;
    SelectCube(_selectX, _selectY, true, false);
}

// Selecting and turning

void Puzzle1View::SelectCube(int x, int y, bool isSelected, bool playSound) {
    _selectedNode = m_mgr->cubes.at(size_t(x + y * kColumns));
    _selectedNode->EnableBtn(isSelected, playSound);
}

void Puzzle1View::Change(float x, float y) {
    if (x != 0 || y != 0) state = DerrickState::L;
}

void Puzzle1View::ChangeIKPos(float x, float y) {
    // Without the wait, a held stick would move the selection in every frame.
    if (!_timerClock.IsOver() || isEnd) return;
    const int right = Beyond(x, kSelectThreshold), up = Beyond(y, kSelectThreshold);
    if (right == 0 && up == 0) return;
    state = DerrickState::L;
    if (right != 0) MoveSelection(Wrapped(_selectX + right, kColumns), _selectY);
    // Up on the stick lowers the row number, as row 0 is at the top. On a diagonal the column has
    // already moved, so this step starts from the new one.
    if (up != 0) MoveSelection(_selectX, Wrapped(_selectY - up, m_totalNodeNum / kColumns));
    // Started only after a step, so a stick that was at rest is answered at once.
    _timerClock.Start(kSelectTime);
}

void Puzzle1View::MoveSelection(int x, int y) {
    // When the same cube is chosen again it is not switched off first; otherwise it would count as
    // newly selected and sound again.
    if (x != _selectX || y != _selectY) SelectCube(_selectX, _selectY, false, true);
    _selectX = x;
    _selectY = y;
    SelectCube(x, y, true, true);
}

void Puzzle1View::RotateCube() {
    if (!_isSuccess && _selectedNode) _selectedNode->RotateCube();
}

void Puzzle1View::UpdateInput(float dt) {
    const Vector2 stick = Stick(InputAxisType::Move);
    ChangeIKPos(stick.x, stick.y);
    // This is true for as long as the button is held, but a cube ignores the call while it turns.
    // Holding it turns the cube again and again.
    if (InputMgr::Instance().GetButton(InputBtnType::Jump)) RotateCube();
    _inputTimeCount += dt;
    // The time since the last accepted tap has to exceed the interval; a tap that comes sooner is
    // dropped, not kept for later.
    if (_inputTimeCount <= _inputUpdateInterval || !Pointer::WentDown(PointerButton::Left)) return;
    if (Camera::Main()) TurnTappedCube();
}

// Areas of the room lie in the same plane, so the first hit need not be the cube.
void Puzzle1View::TurnTappedCube() {
    _inputTimeCount = 0;
    for (const PickHit& hit :
         PickAll(Camera::Main()->ScreenRay(Pointer::Position()), Camera::Main()->Far())) {
        const Ref<Puzzle1Node> cube = hit.collider->Get<Puzzle1Node>();
        // Cubes of another board are passed over too, since their index would select the wrong
        // cube here.
        if (!cube || !cube->GetTransform().IsBelow(GetTransform())) continue;
        MoveSelection(cube->Data().Index % kColumns, cube->Data().Index / kColumns);
        return RotateCube();
    }
}

// The finish

void Puzzle1View::FinishAction() {
    // isEnd also stops the stick in ChangeIKPos, while _isSuccess below stops further turns.
    if (std::exchange(isEnd, true)) return;
    for (const Ref<Puzzle1Node>& cube : m_mgr->cubes) cube->CancelTurn(); // it would undo the solution
    SwitchNodesActive(true); // he may have left during the last turn
    puzzleController->Finish();
    _isSuccess = true;
    debug::log("Success!");
    for (const Ref<SpriteRenderer>& sprite : endSprites)
        if (sprite) sprite->SetColour(endSpriteColor);
    SelectCube(_selectX, _selectY, false, true);
    PlaySound(*this, PuzzleAudioType::puzzle2Succeed);
    // The pulses take many frames, so they run as a routine and the manager's call returns without
    // waiting for them.
    StartRoutine(PlayFinish());
}

Routine Puzzle1View::PlayFinish() {
    for (int pulse = 0; pulse < finishEffectTimes; ++pulse) {
        // One pulse fades from full to finishEffectAlpha and back, so the lights end at full.
        co_await FadeLights(1, finishEffectAlpha);
        co_await FadeLights(finishEffectAlpha, 1);
    }
    // The event and the spending of console and trigger wait until the last pulse is over. With
    // finishEffectTimes at 0 they come at once.
    successFsmEvent.Send_Fsm();
    puzzleController->SpendConsole();
    if (trigger) trigger->Spend();
    if (triggerSprite) triggerSprite->SetActive(false);
}

Routine Puzzle1View::FadeLights(float from, float to) {
    // Ends only when alpha equals the target exactly, so finishEffectSpeed must be above zero. If
    // both ends are equal, it takes no frame at all.
    for (float alpha = from; alpha != to;) {
        co_await NextFrame();
        alpha = MoveTowards(alpha, to, finishEffectSpeed * Clock::FrameTime());
        for (const Ref<Puzzle1Node>& cube : m_mgr->cubes) cube->SetLightAlpha(alpha);
    }
}

} // namespace game::Puzzle
