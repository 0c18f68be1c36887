// What is each puzzle's own: its rules, and the other ways to play it.

#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/message/Messages.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/script/ScriptMachine.h"
#include "game/foundation/IRestoreBase.h"
#include "game/puzzles/blocks/KlotskiBox.h"
#include "game/puzzles/blocks/KlotskiController.h"
#include "game/puzzles/blocks/KlotskiMap.h"
#include "game/puzzles/blocks/KlotskiSelectConsole.h"
#include "game/puzzles/circuit/R_PCB.h"
#include "game/puzzles/cubes/Puzzle1Node.h"
#include "game/puzzles/cubes/Puzzle1View.h"
#include "game/puzzles/gears/GearContainers.h"
#include "game/puzzles/gears/GearPuzzleController.h"
#include "game/puzzles/line/Puzzle2Lights.h"
#include "game/puzzles/line/Puzzle2Line.h"
#include "game/puzzles/line/Puzzle2Mgr.h"
#include "game/puzzles/trigram/BaguaPuzzleController.h"
#include "game/puzzles/trigram/BaguaPuzzlePhases.h"
#include "game/puzzles/tubes/EnergyTube.h"
#include "game/puzzles/tubes/EnergyTubeDot.h"
#include "game/puzzles/tubes/EnergyTubePanel.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerAtPuzzles.h"

using namespace game;
using namespace game::Puzzle;
using namespace journey;

namespace puzzle_rule_tests {

// World position, comparable with what the drags, clicks and map positions below use.
Vector3 PlaceOf(const Component& thing) { return thing.GetTransform().Position(); }
// Reads the script state on the object named "Puzzle", so it answers only for rooms whose board
// bears that name.
bool IsSolved(const Player& player) { return player.Find<ScriptMachine>("Puzzle").ActiveState() == "Solved"; }

// One tap of finger 0. The pause after each phase lets frames pass between press and release, so a
// tap takes 0.1 seconds plus the rest. With a rest of 0, taps follow each other closely enough to
// test presses that come too soon.
void Touch(Player& player, Vector2 pixel, float rest = 0.6f) {
    for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
        input::Feed(FingerInput{0, phase, pixel});
        player.Wait(0.05f);
    }
    player.Wait(rest);
}

// The button is a path below the HUD. Its position serves as a pixel directly, whereas things in
// the world have to go through the camera's WorldToScreen first.
void TouchHud(Player& player, const std::string& button, float rest = 0.6f) {
    const GameUI& hud = *UIManager::Instance().GetUI<GameUI>();
    Touch(player, Vector2(hud.GetTransform().FindChild(button)->Position()), rest);
}

// The keys go down together and come up together, so a list of two is a chord and not a sequence.
// The last pause keeps one call's release apart from the next call's press.
void Keep(Player& player, std::initializer_list<Key> keys, float seconds) {
    for (const Key key : keys) player.Hold(key);
    player.Wait(seconds);
    for (const Key key : keys) player.Release(key);
    player.Wait(0.15f);
}

TEST_CASE("rotating cubes: power comes only through a source that was turned, and no ring feeds itself") {
    const TestWorld world;
    using enum Puzzle1Mgr::Dir;
    Puzzle1Mgr board({});
    // Two lines count as double unless they lie opposite each other, which is a difference of 2:
    // {1, 2} and {1, 4} are double, {1, 3} is not. The difference is only meaningful in a sorted
    // list. Afterwards the lines are cleared, so that only the cubes set below can connect.
    for (Puzzle1Data& cube : board.cubeData) { // as the table has to be
        CHECK(std::ranges::is_sorted(cube.Lines));
        CHECK(cube.DoubleLine == (cube.Lines.size() == 2 && cube.Lines[1] - cube.Lines[0] != 2));
        cube.Lines = {};
    }
    // As written, 10, 11, 16 and 15 join in a closed square and 20 lies below 15. Turning 15 must
    // count nothing, however well the others join; only the turn of 20 brings in all five.
    const std::pair<int, std::vector<int>> kRing[] = {
        {20, {Up, Left}}, {15, {Up, Right, Down}}, {16, {Up, Left}}, {11, {Down, Left}}, {10, {Right, Down}}};
    for (const auto& [index, lines] : kRing) board.cubeData[index].Lines = lines;
    board.SingleRotate(15);
    CHECK(board.CalTotalConnectNum() == 0);
    board.SingleRotate(20);
    CHECK(board.CalTotalConnectNum() == 5);
    // The other four stay as they were, so the fall from 5 to 1 comes from cube 20 alone.
    board.cubeData[20].Lines = {Down, Left};
    board.SingleRotate(20);
    CHECK(board.CalTotalConnectNum() == 1);
}

TEST_CASE("rotating cubes: a tap selects and turns, the selection wraps, and out of play all is dark") {
    Player player("tryout/cubes");
    OpenPuzzle(player, "Puzzle");
    const auto& view = player.Find<Puzzle1View>("Puzzle");
    Keep(player, {Key::A, kDownKey}, 0.1f);
    CHECK(view.Selected()->Data().Index == 4);

    const Transform& source = view.GetTransform().Child(Puzzle1Mgr::kSource);
    const SceneObject& light = source.FindChild("Content/Line4/light")->Object();
    // A cube has four positions, so four taps are enough to find the lit one. The loop stops as
    // soon as the light is on, because one more tap would turn the cube past it.
    for (int taps = 0; taps < 4 && !light.IsActive(); ++taps)
        Touch(player, Vector2(Camera::Main()->WorldToScreen(source.Position())));
    CHECK(view.Selected()->Data().Index == Puzzle1Mgr::kSource);
    CHECK(light.IsActive());
    TouchHud(player, "quit");
    CHECK_FALSE(light.IsActive());
    OpenPuzzle(player, "Puzzle");
    // No tap came in between: the turn outlasts leaving, and only the light is put out.
    CHECK(light.IsActive());
}

TEST_CASE(
    "energy tubes: the HUD and a pad work the panels, but not the orb's, and a reset and a restore set "
    "them") {
    Player player("tryout/tubes");
    OpenPuzzle(player, "Puzzle");
    auto& tube = player.Find<EnergyTube>("Puzzle");
    const Vector3 start = PlaceOf(*tube.dot);
    // Three presses go once round the panels, with the step from 2 back to 0 among them.
    for (const int panel : {1, 2, 0}) {
        Keep(player, {Key::Space}, 0.35f); // a slow press passes over none
        CHECK(tube.curPanel->id == panel);
    }
    TouchHud(player, "energyTubeButtons/up");
    TouchHud(player, "energyTubeButtons/left");
    CHECK((tube.Shows(1) && tube.curPanel->id == 0));
    TouchHud(player, "energyTubeButtons/down2");
    CHECK((tube.Shows(11) && tube.curPanel->id == 2));
    TouchHud(player, "energyTubeButtons/down2");
    CHECK(tube.Shows(12));
    // The ids run from 0 to 2, so these lie just outside on either side. They must be ignored
    // without moving the selection.
    for (const int missing : {-1, 3}) tube.OnTubeOperMsg(missing, true);
    CHECK(tube.curPanel->id == 2);
    TouchHud(player, "energyTubeButtons/left");
    TouchHud(player, "energyTubeButtons/up");
    CHECK(tube.Shows(8));
    // Two mouths of the same piece are compared, so lighting a whole piece at once would fail
    // here.
    CHECK(player.Find("Piece8").GetTransform().FindChild("Mouth1/Pluzz_Light_07")->Object().IsActive());
    CHECK_FALSE(player.Find("Piece8").GetTransform().FindChild("Mouth0/Pluzz_Light_07")->Object().IsActive());

    const SceneObject& orbHint = player.Find("SecondStick");
    const SpriteRenderer& keysHint = player.Find<SpriteRenderer>("Directions");
    // The orb's hint starts hidden but is sorted above the keys' hint, so it covers that one when
    // it appears.
    CHECK((!orbHint.IsActive() && keysHint.SortingOrder() < orbHint.Get<SpriteRenderer>()->SortingOrder()));
    input::Feed(PadPlugInput{0, true});
    // Each push holds the stick and then its centre for the same time, so a call lasts twice the
    // given seconds. Ending at 0 lets the next push start from a stick at rest.
    const auto push = [&](PadElement element, float way, float seconds) {
        for (const float deflection : {way, 0.0f}) {
            input::Feed(PadInput{0, element, deflection});
            player.Wait(seconds);
        }
    };
    push(PadElement::LeftX, 1, 0.2f);
    CHECK((tube.curPanel->id == 2 && orbHint.IsActive()));
    // Four seconds in all, yet the orb may only get about 1.04 along: the bend has to stop it, not
    // the end of the push.
    push(PadElement::RightX, 1, 2);
    CHECK(PlaceOf(*tube.dot).x - start.x == doctest::Approx(1.04f).epsilon(0.05)); // up to the first bend
    CHECK(tube.curPanel->id == 0);

    // Called while the orb is away from its start and pieces have been changed, so both have to be
    // brought back. The orb's place is compared exactly.
    tube.ResetState();
    player.Wait(0.5f);
    CHECK((tube.Shows(1) && tube.Shows(5) && tube.Shows(11) && PlaceOf(*tube.dot) == start));
    // Sets the solved arrangement straight from the saved status, with no move played.
    tube.RestoreToSavedStatus(1);
    player.Wait(0.5f);
    CHECK((player.Find("Piece2").IsActive() && player.Find("Piece10").IsActive() && IsSolved(player)));
}

TEST_CASE(
    "light line: bends come off when it swings back, the head stays inside, and the end alone is no solve") {
    Player player("tryout/light_line");
    SolveLightLine(player, "Puzzle", 3);
    const auto& line = player.Find<Puzzle2Line>("Puzzle");
    CHECK(line.BendCount() >= 2);
    Keep(player, {kUpKey}, 1.5f);
    Keep(player, {Key::A}, 4);
    CHECK(Distance(line.Head().Position(), player.Find("Min").GetTransform().Position()) ==
          doctest::Approx(3.45f).epsilon(0.02)); // in the corner above it
    CHECK(line.BendCount() == 0);
    // The count alone could drop while the bends' objects stayed behind; this asks that they are
    // gone from the line too.
    CHECK(line.GetTransform().ChildCount() == 0);

    Keep(player, {kDownKey}, 1.8f);
    // D stays down through the bad light and beyond. It is let go only by the Keep that follows,
    // which presses it again and then releases it.
    player.Hold(Key::D);
    player.Do(
        "touch a bad light", [&] { return player.Find<Puzzle2Mgr>("Puzzle").IsOnBadLight(); }, 2);
    Keep(player, {Key::D}, 4);
    player.Hold(kUpKey);
    player.Wait(1.6f);
    player.Release(kUpKey);
    Keep(player, {Key::A}, 0.2f);
    // The head does lie at the end here. What is missing is a clean way there, so the state must
    // not become solved.
    CHECK(player.Find<Puzzle2LightEnd>("Puzzle").Check(line.Head()));
    CHECK_FALSE(IsSolved(player));
}

TEST_CASE("light line: solved, it keeps its shape, also when that begins a scene at once") {
    Player player("tryout/light_line");
    // The seizing message goes out from inside the shutter's handler, so the scene begins while
    // the puzzle is still telling its targets of the solve.
    Messages::AddTo(player.Find("Shutter"), "MSG_ACTIVATE",
                    Callback<void(bool)>([](bool) { Messages::Send("MSG_PLAYER_SEIZED"); }));
    SolveLightLine(player, "Puzzle");
    player.Wait(3);
    CHECK(player.Find<Puzzle2LightEnd>("Puzzle").Check(player.Find<Puzzle2Line>("Puzzle").Head()));
    // No lock at all may remain, whether it came from the puzzle or from the scene that cut in.
    CHECK(player.Robot().Locks() == Locked::Null);
}

TEST_CASE("sliding blocks: a drag snaps and stops at other blocks, and the target leaves once") {
    Player player("tryout/blocks");
    OpenPuzzle(player, "Puzzle");
    auto& map = player.Find<KlotskiMap>("Puzzle");
    const KlotskiBox& target = *map.allbox[0];
    // Drags by a number of cells along the map's own direction, which need not be whole. Each drag
    // has to end with the block exactly on the cell that it claims, not just with the right
    // numbers in pos.
    const auto drag = [&](float cells) {
        player.Drag(PlaceOf(target), PlaceOf(target) + map.Way({1, 0}) * cells);
        player.Wait(1);
        CHECK(Distance(PlaceOf(target), map.GetMapPosition(target.pos)) < 0.01f);
    };
    // Seven tenths of a cell are rounded to a full step.
    drag(-0.7f);
    CHECK(target.pos == Coxy(7, 2));
    // The pointer goes three and a half cells, but another block leaves room for just one, from 7
    // to 6. Holding the key afterwards gets no further either.
    drag(-3.5f);
    CHECK(target.pos == Coxy(6, 2));
    Keep(player, {Key::A}, 1);
    CHECK(target.pos == Coxy(6, 2));

    player.Wait(1);
    Keep(player, {Key::D}, 0.05f); // a reset in the middle of a step
    map.ResetState();
    player.Wait(1);
    CHECK(Distance(PlaceOf(target), map.GetMapPosition({7, 2})) < 0.01f);

    // While block 3 has its cells reserved, block 1 may not move; once they are given up, it may.
    // The releasing round comes last, so nothing stays reserved for the solve below.
    for (const bool reserve : {true, false}) {
        map.allbox[3]->Fairways({7, 0}, {8, 0}, reserve);
        CHECK(map.allbox[1]->IsMove({9, 0}) != reserve);
    }

    SolveSlidingBlocks(player, "Puzzle");
    CHECK(Distance(PlaceOf(target), map.GetMapPosition({0, 2})) < 0.01f);
    // After the solve, a reset must not bring the target back. The wait would show a block that
    // starts to move again.
    map.ResetState();
    player.Wait(2);
    CHECK(Distance(PlaceOf(target), map.GetMapPosition({0, 2})) < 0.01f);
}

TEST_CASE("sliding blocks: the console lets him go at the next press, and can follow the pointer") {
    Player player("tryout/blocks_console");
    // With 0 moves he only takes hold of the console, and the board stays unsolved.
    SolveSlidingBlocks(player, "Puzzle", 0);
    auto& console = player.Find<KlotskiSelectConsole>("Puzzle");
    const KlotskiBox& target = *player.Find<KlotskiMap>("Puzzle").allbox[0];
    player.Wait(1.1f);
    player.Tap(kUseKey);
    player.WalkTo({"Puzzle", -2});
    CHECK_FALSE(IsSolved(player));

    player.Wait(2);
    const Vector2 pixel(Camera::Main()->WorldToScreen(PlaceOf(target)));
    // Runs after each frame to the end of the case, so the block follows the pointer while J is
    // held, without a key for the direction.
    player.AfterFrame = [&](double) { console.MouseSelect(); };
    input::Feed(PointerInput{pixel});
    player.Hold(Key::J);
    player.Wait(0.1f);
    input::Feed(PointerInput{pixel + Vector2(-40, 0)});
    player.Wait(0.1f);
    CHECK(target.pos == Coxy(7, 2));
}

TEST_CASE("puzzles: a press while something moves, or too soon after the last one, is not kept for later") {
    // Presses start 0.2 seconds apart: 0.05 held and 0.15 after the release. The two seconds at
    // the end give a press that was wrongly stored time to take effect.
    const auto tap = [](Player& player, std::initializer_list<Key> keys) {
        for (const Key key : keys) Keep(player, {key}, 0.05f);
        player.Wait(2);
    };
    {
        Player player("tryout/blocks");
        OpenPuzzle(player, "Puzzle");
        const auto& map = player.Find<KlotskiMap>("Puzzle");
        // Both presses of Space fall into the step begun by A, so block 0 has to stay selected.
        tap(player, {Key::A, Key::Space, Key::Space});
        CHECK(map.allbox[0]->pos == Coxy(7, 2));
        CHECK(player.Find<KlotskiController>("Puzzle").Selected() == map.allbox[0]);
        // Now nothing moves, so the first press counts and the second comes too soon: block 1, not
        // a block further on.
        tap(player, {Key::Space, Key::Space});
        CHECK(player.Find<KlotskiController>("Puzzle").Selected() == map.allbox[1]);
    }
    {
        Player player("tryout/cubes");
        OpenPuzzle(player, "Puzzle");
        const auto& view = player.Find<Puzzle1View>("Puzzle");
        const Transform& source = view.GetTransform().Child(Puzzle1Mgr::kSource);
        const Vector2 pixel(Camera::Main()->WorldToScreen(source.Position()));
        // A copy, since the taps change the cube's own list.
        std::vector<int> lines = view.Selected()->Data().Lines;
        for (int taps = 0; taps < 4; ++taps) Touch(player, pixel, 0);
        player.Wait(3);
        // One quarter turn raises each line by one and takes 4 back to 1. Had all four taps
        // counted, the cube would be back where it began and the lists would differ.
        for (int& line : lines) line = line % 4 + 1;
        CHECK(view.Selected()->Data().Lines == lines); // a quarter
    }
    {
        Player player("tryout/tubes");
        OpenPuzzle(player, "Puzzle");
        for (const char* button : {"energyTubeButtons/right", "energyTubeButtons/up", "energyTubeButtons/up"})
            TouchHud(player, button, 0);
        player.Wait(2);
        CHECK(player.Find<EnergyTube>("Puzzle").Shows(8));
    }
    Player player("tryout/gears");
    const auto& rack = player.Find<GearsContainer>("Puzzle");
    player.Wait(2.5f);
    TakeHold(player, "RackConsole");
    player.Wait(1.1f);
    // Two presses, one step: slot 1 and not slot 2.
    tap(player, {Key::D, Key::D});
    CHECK(rack.slots[1]->IsSelected());

    LetGo(player); // and again, without a step aside
    player.Wait(1.1f);
    TakeHold(player, "RackConsole");
    player.Wait(1.1f);
    // The selection was on slot 1 when he let go. Reaching slot 2 with one press shows that it was
    // kept, and half a second of holding makes only one step.
    Keep(player, {Key::D}, 0.5f);
    CHECK(rack.slots[2]->IsSelected());
}

TEST_CASE("gears: what does not fit goes home, and the drive ends at a gap") {
    Player player("tryout/gears");
    auto& controller = player.Find<GearPuzzleController>("Puzzle");
    auto& board = player.Find<GearAxisContainer>("Puzzle");
    auto& rack = player.Find<GearsContainer>("Puzzle");
    // Moves a device directly, without keys. The pause before each change keeps it from coming too
    // soon after the last one.
    const auto push = [&](Derrick& device, float x, int times) {
        for (; times > 0; --times) {
            player.Wait(1.1f);
            device.Change(x, 0.0f);
        }
    };
    // Turns a request that answers by callback into a plain result. The code starts at -1 because
    // the answers are 0 or more, and the wait keeps the local variable alive until the callback
    // has written to it.
    const auto answer = [&](auto request) {
        int code = -1;
        (controller.*request)([&](bool, int told) { code = told; });
        player.Wait({"it answers", [&] { return code >= 0; }}, 5);
        return code;
    };
    const auto install = &GearPuzzleController::InstallGear, remove = &GearPuzzleController::UnInstallGear;
    CHECK(answer(remove) == GearPuzzleController::kEmptyAxle);
    CHECK(answer(install) == GearPuzzleController::kDone); // too small to mesh
    CHECK_FALSE(board.axes[1]->startRotate);
    // The gear from the selected slot now sits on the axle, so the same slot has nothing more to
    // give.
    CHECK(answer(install) == GearPuzzleController::kEmptySlot);
    CHECK(answer(remove) == GearPuzzleController::kDone);
    push(board, -1, 1);
    CHECK(board.axes[4]->IsSelected());
    CHECK(answer(install) == GearPuzzleController::kDoesNotFit);
    // The refused gear has to be back at exactly the place for the selected one, not left on its
    // way.
    CHECK(PlaceOf(*rack.Selected().gear) == rack.GetSelectPos());

    SolveGears(player, "Puzzle");
    // Gears that mesh turn against each other, so the direction alternates: 1 on even axles, -1 on
    // odd ones.
    for (int i = 0; i < 6; ++i)
        CHECK((board.axes[i]->startRotate && board.axes[i]->rotateDir == (i % 2 ? -1 : 1)));
    push(board, 1, 2);
    answer(remove);
    // With the gap at axle 2, only 0 and 1 still turn; 2 to 5 must stand still although four of
    // the gears are in place.
    for (int i = 0; i < 6; ++i) CHECK(board.axes[i]->startRotate == (i < 2));
}

TEST_CASE("trigram: the HUD's arrows play it, and a ring takes no second push while it turns") {
    Player player("tryout/trigram");
    OpenPuzzle(player, "Puzzle");
    const auto& panel = player.Find<BaguaPuzzleController>("Puzzle");
    for (const char* arrow : {"baguaButtons/left", "baguaButtons/up", "baguaButtons/right"})
        TouchHud(player, arrow);
    player.Wait(2.5f);
    const auto rings = panel.Phase().Get<BaguaPuzzlePhase_2>();
    // Has to stop the case here, since the rings are read through this pointer below.
    REQUIRE(rings);
    for (const char* arrow : {"baguaButtons/down", "baguaButtons/left", "baguaButtons/left"})
        TouchHud(player, arrow);
    // The first and third ring have moved by one eighth and the second not at all. Had the second
    // push to the left been taken, a ring would have moved by two.
    std::vector<int> places;
    for (const Ref<BaguaCircle>& ring : rings->circles) places.push_back(ring->curRotateIndex);
    CHECK(places == std::vector{0, 5, 1}); // from 1, 5, 2, in eighths
}

TEST_CASE("trigram: a panel that opens by itself, and ends in the closing view, is solved by its button") {
    Player player("trigram_with_button");
    const auto& panel = player.Find<BaguaPuzzleController>("Puzzle");
    player.Wait({"it opens", [&] { return panel.IsInPlay(); }}, 3);
    // The view has already ended in its closing state, but leaving must not count as a solve; that
    // is left to the button.
    LeavePuzzle(player, "Puzzle");
    CHECK_FALSE(IsSolved(player));
    Press(player, "Check");
    CHECK(IsSolved(player));
}

TEST_CASE("circuit board: a full slot keeps its part, and fixed parts stay") {
    Player player("tryout/circuit");
    SolveCircuitBoard(player, "Puzzle", 1);
    const auto& board = player.Find<R_PCB::R_PCB>("Puzzle");
    const R_PCB::Slot &fixed = *board.SlotAll[0], &full = *board.SlotAll[1];
    // The first part in the list that lies in no slot; the one move made above leaves some of them
    // over.
    const Ref<R_PCB::Obe> first = full.obe, second = *std::ranges::find_if(
                                                board.ObeAll, [](const auto&part) { return !part->slot; });
    player.Drag(PlaceOf(*second), PlaceOf(full));
    CHECK((full.obe == first && !second->slot));
    // The refused part is put down two units to the left of the slot instead of staying on top of
    // it.
    CHECK(second->GetTransform().LocalPosition().x ==
          doctest::Approx(full.GetTransform().LocalPosition().x - 2));
    // Neither a right click nor a drag may change a fixed part: its direction stays 0 and it stays
    // in its slot. The comparison is flat and ignores depth.
    Click(player, PlaceOf(fixed), PointerButton::Right);
    player.Drag(PlaceOf(fixed), PlaceOf(fixed) + Vector3::Down);
    CHECK((fixed.obe->Dir == 0 && Vector2(PlaceOf(*fixed.obe)) == Vector2(PlaceOf(fixed))));
}

TEST_CASE("puzzles: a restorer makes one tell its targets, also before its first frame") {
    TestWorld world("rooms/tryout/gears");
    // No frame has run yet, so the restorer must not rely on anything that its target sets up in
    // its first one.
    world.Find("Restore").Get<IRestoreBase>()->RestoreToSavedStatus(1);
    world.Step(3);
    CHECK(world.Find("Shutter").GetTransform().FindChild("Open")->Object().IsActive());
}

} // namespace puzzle_rule_tests
