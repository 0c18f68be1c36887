/*
 * Holds the rules of the single phases: flipping lines to a pattern, turning rings in pairs, and a
 * closing view. Stick, arrows and most taps come together in ChangeIKPos, which drops input during
 * the rest time or after success. A change is followed by Check, whose result goes to Judge; a
 * right one starts a short timer, and Finish then asks the controller for the next phase. Show and
 * Hide also decide which phase hears the arrows.
 */
#include "game/puzzles/trigram/BaguaPuzzlePhases.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/trigram/BaguaPuzzleController.h"

namespace game::Puzzle {

constexpr float kPhaseFinishDelay = 1; // s
// Indices into circles. Row 2, for instance, turns rings 0 and 2 and leaves ring 1 alone.
constexpr int kRingPairs[3][2] = {{0, 1}, {1, 2}, {0, 2}};

COMPONENT_FIELDS(BaguaPuzzlePhase) {
    FIELD(successEvent, "successEvent");
    FIELD(failEvent, "failEvent");
    FIELD(viewObject, "viewObject");
    CALL(Show);
    CALL(Hide);
}
COMPONENT_FIELDS(BaguaUnitsPhase) { FIELD(bUnits, "bUnits"); }
COMPONENT_FIELDS(BaguaPuzzlePhase_1) {}
COMPONENT_FIELDS(BaguaPuzzlePhase_2) {
    FIELD(circles, "circles");
    FIELD(sensibility, "sensibility");
}
COMPONENT_FIELDS(BaguaPuzzlePhase_3) { FIELD(sensibility, "sensibility"); }
COMPONENT_FIELDS(BaguaPuzzlePhase_4) {}

void BaguaPuzzlePhase::Show() {
    viewObject->SetActive(true);
    Messages::Add("MSG_BAGUA_PUZZLE_OPERATION", Bind<&BaguaPuzzlePhase::Operate>(*this));
}

void BaguaPuzzlePhase::Hide() {
    viewObject->SetActive(false);
    // Must name the same binding that Show added, or the hidden phase would go on reacting to the
    // arrows.
    Messages::Remove("MSG_BAGUA_PUZZLE_OPERATION", Bind<&BaguaPuzzlePhase::Operate>(*this));
}

// An arrow does what the stick does; any other id is a stick at rest.
void BaguaPuzzlePhase::Operate(int operationId) {
    constexpr Vector2 kArrows[] = {Vector2::Up, Vector2::Down, Vector2::Left, Vector2::Right};
    // The cast turns a negative id into a huge number, so one comparison catches both ends of the
    // range.
    const Vector2 stick = size_t(operationId) < std::size(kArrows) ? kArrows[operationId] : Vector2();
    ChangeIKPos(stick.x, stick.y);
}

bool BaguaPuzzlePhase::Judge(bool isRight) {
    if (!isRight) failEvent.Send_Fsm();
    // The flag goes up at once, though Finish comes a second later: it blocks further input in
    // between and keeps a second right answer from starting another timer.
    if (isRight && !std::exchange(_isSuccess, true))
        Timer::Adds(*this, kPhaseFinishDelay, [this] { Finish(); });
    return isRight;
}

void BaguaPuzzlePhase::Finish() {
    controller->ChangePhase();
    successEvent.Send_Fsm();
}

// Lines

void BaguaUnitsPhase::OnStart() {
    Rest();
    Selected().Select(true);
}

bool BaguaUnitsPhase::Check() { return Judge(std::ranges::all_of(bUnits, &BaguaUnit::Check)); }

void BaguaUnitsPhase::SelectNext(int step) {
    Selected().Select(false);
    _selectedIndex = Wrapped(_selectedIndex + step, int(bUnits.size()));
    Selected().Select(true);
    Rest();
}

void BaguaUnitsPhase::Tap(Vector2 pixel) {
    const auto line = std::ranges::find_if(bUnits, [&](const auto& unit) { return unit->IsAt(pixel); });
    if (line == bUnits.end() || !TakesInput()) return;
    // Tapping the selected line counts as a full push sideways, which is the input that flips it.
    if ((*line)->IsSelected()) return ChangeIKPos(1, 0);
    SelectNext(int(line - bUnits.begin()) - _selectedIndex);
}

void BaguaPuzzlePhase_1::ChangeIKPos(float x, float y) {
    if (!TakesInput()) return;
    const int sideways = Beyond(x, sensibility), up = Beyond(y, sensibility);
    if (sideways != 0) {
        Selected().Change();
        Rest();
    }
    // Index 0 is the top line, so up means one less. A diagonal push flips first, which means that
    // the line selected before the move is the one that changes.
    if (up != 0) SelectNext(-up);
    Check();
}

void BaguaPuzzlePhase_3::ChangeIKPos(float x, float y) {
    if (!TakesInput()) return;
    // Sideways wins here: a diagonal push flips the line and leaves the selection where it is.
    if (Beyond(x, sensibility)) {
        PlaySound(*this, PuzzleAudioType::puzzle5Stage2YY);
        Selected().Change();
        Rest();
    } else if (const int up = Beyond(y, sensibility)) {
        // Index 0 is the bottom line, so up adds one.
        SelectNext(up);
    }
    Check();
}

void BaguaPuzzlePhase_3::SelectNext(int step) {
    PlaySound(*this, PuzzleAudioType::puzzle5Stage2Switch);
    BaguaUnitsPhase::SelectNext(step);
}

void BaguaPuzzlePhase_3::Finish() {
    // Its event goes out before the controller moves on, the reverse of the base class.
    successEvent.Send_Fsm();
    controller->ChangePhase();
}

// Rings

void BaguaPuzzlePhase_2::OnStart() {
    Rest();
    SelectByPattern(true);
}

BaguaCircle& BaguaPuzzlePhase_2::OfPair(int which) const {
    return *circles.at(size_t(kRingPairs[_selectPatternIndex][which]));
}

void BaguaPuzzlePhase_2::ChangeIKPos(float x, float y) {
    const int right = Beyond(x, sensibility), up = Beyond(y, sensibility);
    if (!TakesInput() || (right == 0 && up == 0)) return;
    // Comes after the test for a centred stick, so an idle stick does not keep renewing the rest
    // time.
    Rest();
    if (right != 0) return Rotate(right > 0);
    // The old pair has to be released before the index changes, because OfPair reads it. A ring
    // that both pairs share is selected again afterwards.
    SelectByPattern(false);
    _selectPatternIndex = Wrapped(_selectPatternIndex + up, int(std::size(kRingPairs)));
    SelectByPattern(true);
}

void BaguaPuzzlePhase_2::SelectByPattern(bool isSelect) {
    OfPair(0).Select(isSelect);
    OfPair(1).Select(isSelect);
    PlaySound(*this, PuzzleAudioType::puzzle5Stage1Switch);
}

void BaguaPuzzlePhase_2::Rotate(bool isForward) {
    // The rest time of 0.5 s ends before the one-second turn does, so this flag is what blocks
    // input until the rings stand still.
    _isRotating = true;
    // Only the first ring gets the callback: both turn equally long, so the pair is judged once.
    const auto turn = isForward ? &BaguaCircle::Forward : &BaguaCircle::Backward;
    (OfPair(0).*turn)({*this, [this] {
                           _isRotating = false;
                           Check();
                       }});
    (OfPair(1).*turn)({});
    PlaySound(*this, PuzzleAudioType::puzzle5Stage1Rotate);
}

bool BaguaPuzzlePhase_2::Check() { return Judge(std::ranges::all_of(circles, &BaguaCircle::Check)); }

// Goes round Judge, so no timer starts and the controller is not asked for another phase.
bool BaguaPuzzlePhase_4::Check() {
    successEvent.Send_Fsm();
    return true;
}

} // namespace game::Puzzle
