/*
 * Solves puzzles by reading their live state and feeding keys or the pointer until that state is
 * right. A solver opens or walks up to its puzzle, spends its moves on what is still wrong and
 * ends in AwaitOutcome. Keep is the common step: it holds one key until a condition comes true.
 * When the moves run out, a solver returns without leaving the puzzle, so that the caller finds it
 * half done.
 */
#include "tests/journey/PlayerAtPuzzles.h"

#include <algorithm>
#include <map>

#include "engine/input/Feed.h"
#include "engine/picture/Camera.h"
#include "engine/script/ScriptMachine.h"
#include "game/interactives/consoles/StickConsoles.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "game/puzzles/PuzzlePlay.h"
#include "game/puzzles/blocks/KlotskiBox.h"
#include "game/puzzles/blocks/KlotskiController.h"
#include "game/puzzles/blocks/KlotskiMap.h"
#include "game/puzzles/blocks/KlotskiSelectConsole.h"
#include "game/puzzles/circuit/R_PCB.h"
#include "game/puzzles/cubes/Puzzle1Node.h"
#include "game/puzzles/cubes/Puzzle1View.h"
#include "game/puzzles/gears/GearContainers.h"
#include "game/puzzles/line/Puzzle2Line.h"
#include "game/puzzles/trigram/BaguaPieces.h"
#include "game/puzzles/trigram/BaguaPuzzleController.h"
#include "game/puzzles/trigram/BaguaPuzzlePhases.h"
#include "game/puzzles/tubes/EnergyTube.h"
#include "game/puzzles/tubes/EnergyTubeDot.h"
#include "game/puzzles/tubes/EnergyTubePanel.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

using namespace game::Puzzle;

constexpr float kLongestCooldown = 2.1f; // s
constexpr float kMoveTime = 10;          // s that one move may take
constexpr float kFinishTime = 3.5f;      // s from the solve until he is free

static bool IsFree(const Player& player) { return !player.Robot().IsLock(game::Locked::Input); }

// Holds a key until something comes true.
static void Keep(Player& player, Key key, const std::string& what, const std::function<bool()>& isOver) {
    // Callers ask for a state, not for a press: without this check a key would go down for
    // something already true and could go one step too far.
    if (isOver()) return;
    player.Hold(key);
    player.Do(what, isOver, kMoveTime);
    player.Release(key);
    player.Wait(0.12f);
}

// Steers something on a board with the keys that walk.
static void SteerTo(Player& player, const Transform& thing, Vector3 place,
                    const std::function<bool()>& isOver) {
    constexpr float kNear = 0.1f;
    const auto steer = [&](Vector3 way) {
        // The two comparisons give -1, 0 or 1: a way of 0.3 is 1 - 0, one of -0.3 is 0 - 1, and
        // within 0.1 both are 0. An axis that is near enough rests while the other goes on.
        player.Steer((way.x > kNear) - (way.x < -kNear));
        way.y > kNear ? player.Hold(kUpKey) : player.Release(kUpKey);
        way.y < -kNear ? player.Hold(kDownKey) : player.Release(kDownKey);
        return std::max(std::abs(way.x), std::abs(way.y)) <= kNear;
    };
    // Once isOver holds, the way is zero, so that last call stops the steering, releases both keys
    // and ends the Do as if the thing had arrived.
    player.Do(
        "steer " + thing.Object().Name(),
        [&] { return steer(isOver() ? Vector3() : place - thing.Position()); }, kMoveTime);
}

static void AwaitOutcome(Player& player, const char* name) {
    const auto& outcome = player.Find<ScriptMachine>(name);
    player.Do(
        std::string(name) + " is solved", [&] { return outcome.ActiveState() == "Solved" && IsFree(player); },
        kFinishTime);
}

// A console takes no notice of a press soon after the last one: he tries again.
static void UseUntil(Player& player, const char* name, bool isInPlay) {
    const auto& play = player.Find<PuzzlePlay>(name);
    for (int tries = 0; tries < 3 && play.IsInPlay() != isInPlay; ++tries) {
        player.Tap(kUseKey);
        // Opening waits the full 2.1 s after a tap. When leaving, a puzzle still in play right
        // after the tap is looked at again after half of that.
        player.Wait(play.IsInPlay() && !isInPlay ? kLongestCooldown / 2 : kLongestCooldown);
    }
    player.Expect(play.IsInPlay() == isInPlay, std::string(name) + (isInPlay ? " is open" : " is left"));
}

void OpenPuzzle(Player& player, const char* name) {
    if (player.Find<PuzzlePlay>(name).IsInPlay()) return;
    StepUpTo(player, name);
    UseUntil(player, name, true);
    player.Picture("open");
}

void LeavePuzzle(Player& player, const char* name) {
    UseUntil(player, name, false);
    player.Wait({"he is free", [&] { return IsFree(player); }}, kMoveTime);
}

void WatchFlashback(Player& player) {
    const auto& flashback = game::FlashbackMgr::Instance();
    player.Walk(kRight, {"he remembers", [&] { return flashback.IsShowingFlashback(); }});
    player.Wait({"it is over", [&] { return !flashback.IsShowingFlashback(); }});
    // Walk leaves him steering to the right, so his place shows whether the flashback held him:
    // with Memory at 10 he has to be short of 12.
    player.Expect(player.Place().x < player.XOf("Memory") + 2, "he has stood still meanwhile");
}

void PushMachine(Player& player, int machine) {
    player.Walk(kRight,
                {"the machine is on", [=] { return game::InhibitionMachineUtil::IsMachineOn(machine); }});
    player.Steer(0);
    player.Wait(1);
    player.Picture("machine");
}

// Rotating cubes

static std::string Openings(const Puzzle1Data& cube) {
    // The letters come in the fixed order U, R, D, L, so that cubes open on the same sides give
    // equal strings: open at 2 and 4 is RL.
    std::string sides;
    for (int dir = 1; dir <= 4; ++dir)
        if (cube.IsOpen(dir)) sides += "URDL"[dir - 1];
    return sides;
}

void SolveRotatingCubes(Player& player, const char* name, int moves) {
    const char* const kSolved[] = {"D",   "R",   "RDL", "L",   "D",  //
                                   "UR",  "RDL", "UL",  "RD",  "UL", //
                                   "RD",  "URL", "RL",  "URL", "DL", //
                                   "URD", "RL",  "RL",  "DL",  "UD", //
                                   "UL",  "R",   "RL",  "UL",  "U"};
    OpenPuzzle(player, name);
    const auto& view = player.Find<Puzzle1View>(name);
    const auto selected = [&] { return view.Selected()->Data().Index; };
    for (int step = 0; step < 25; ++step) {
        // Step 0 gives 20 and step 7 gives 3 * 5 + 2 = 17: the last row of the table comes first,
        // then the one before it.
        const int index = (4 - step / 5) * 5 + step % 5; // from the source upwards
        const Puzzle1Node& cube = *view.GetTransform().Child(index).Get<Puzzle1Node>();
        if (Openings(cube.Data()) == kSolved[index]) continue;
        // A move is one cube, however many turns it needs.
        if (moves-- == 0) return;
        Keep(player, Key::D, "choose the column", [&] { return selected() % 5 == index % 5; });
        Keep(player, kUpKey, "choose the row", [&] { return selected() == index; });
        while (Openings(cube.Data()) != kSolved[index]) {
            Keep(player, Key::Space, "turn it", [&] { return cube.IsTurning(); });
            // Waits out the turn before the openings are compared again, so that a cube is not
            // judged halfway.
            player.Wait({"it has turned", [&] { return !cube.IsTurning(); }});
        }
    }
    AwaitOutcome(player, name);
}

// Energy tubes

void SolveEnergyTubes(Player& player, const char* name, int moves) {
    // A piece, and the way of the orb through it in cells from the middle of the board: to its last bend.
    struct Leg {
        int piece;
        std::vector<Vector2> way;
    };
    const Leg kLegs[] = {
        {1, {{-4, 0}, {-4, -1}, {-2, -1}, {-2, 1}}},
        {6, {{0, 1}, {0, -2}}},
        {4, {{-4, -2}, {-4, 0}}},
        {7, {{-1, 0}, {-1, 2}, {1, 2}, {1, 0}}},
        {12, {{4, 0}, {4, -2}}},
        {8, {{0, -2}, {0, -1}}},
        {2, {{-3, -1}, {-3, 2}}},
        {5, {{0, 2}, {0, -1}}},
        {10, {{3, -1}, {3, 0}, {5.6f, 0}}},
    };
    constexpr float kCell = 0.6f;
    OpenPuzzle(player, name);
    const auto& tube = player.Find<EnergyTube>(name);
    const auto& play = player.Find<PuzzlePlay>(name);
    const Transform& orb = tube.dot->GetTransform();
    // The bends are in cells of 0.6: {-4, -1} is (-2.4, -0.6) in the tube's own space, which
    // ToWorld turns into a world position.
    const auto placeOf = [&](Vector2 cell) { return tube.GetTransform().ToWorld(cell * kCell); };
    const auto choose = [&](int panel) {
        while (tube.curPanel->id != panel) {
            const int before = tube.curPanel->id;
            Keep(player, Key::Space, "choose the next panel", [&] { return tube.curPanel->id != before; });
        }
    };
    // Finds where an earlier call stopped: the leg whose piece shows and whose last bend has the
    // orb within 0.3. The solver goes on with the leg after it, or starts from the first when none
    // matches.
    const Leg* done = std::ranges::find_if(kLegs, [&](const Leg& leg) {
        return tube.Shows(leg.piece) && Distance(placeOf(leg.way.back()), orb.Position()) < kCell / 2;
    });
    for (const Leg* leg = done == std::end(kLegs) ? kLegs : done + 1; leg != std::end(kLegs); ++leg) {
        if (moves-- == 0) return;
        // Pieces count from 1, four to a panel: piece 4 gives 3 / 4 = 0, piece 6 gives 5 / 4 = 1,
        // piece 12 gives 11 / 4 = 2.
        choose((leg->piece - 1) / 4);
        Keep(player, kUpKey, "bring the next piece", [&] { return tube.Shows(leg->piece); });
        // Bringing the piece may have left another panel chosen; the orb's own has to be chosen
        // again before the orb is steered.
        choose(tube.dot->curPanelId);
        for (const Vector2 cell : leg->way)
            SteerTo(player, orb, placeOf(cell), [&] { return !play.IsInPlay(); });
    }
    AwaitOutcome(player, name);
}

// Light line

void SolveLightLine(Player& player, const char* name, int moves) {
    const Vector2 kWay[] = {{-2.6f, 1.55f},  {1.3f, 1.55f},   {1.2f, 0.7f},  {0.3f, 0.5f}, {-0.5f, -0.2f},
                            {-1.35f, -0.6f}, {-1.35f, -1.5f}, {2.5f, -1.5f}, {2.7f, 1.2f}};
    OpenPuzzle(player, name);
    const auto& line = player.Find<Puzzle2Line>(name);
    const auto& play = player.Find<PuzzlePlay>(name);
    // The way is laid out from the start, so the head is not steered while the line is still going
    // back.
    player.Wait({"the line is back at its start", [&] { return !line.IsGoingBack(); }});
    for (const Vector2 place : kWay) {
        if (moves-- == 0) return;
        SteerTo(player, line.Head(), line.GetTransform().ToWorld(place), [&] { return play.IsSolved(); });
    }
    AwaitOutcome(player, name);
}

// Sliding blocks

namespace {

struct BlockStep {
    size_t box;
    int way; // along its axis
};
using BlockPlaces = std::vector<int>; // of each box, in steps from where it is now

bool IsLegal(const KlotskiMap& map, const BlockPlaces& places) {
    std::vector<bool> taken(size_t(map.maxNum.x * map.maxNum.y));
    for (const Ref<KlotskiBox>& box : map.allbox)
        for (int i = 0; i < box->len; ++i) {
            // A box of length 2 at (3, 1) along x with a place of -1 covers (2, 1) and (3, 1).
            // Places are looked up by id here but by position in allbox in PlanBlocks, so the two
            // must agree.
            const Coxy cell = box->pos + box->m_dir * (places[box->id] + i);
            const int index = cell.y * map.maxNum.x + cell.x;
            // IsPos is asked first, so that taken is not read outside its bounds.
            if (!map.IsPos(cell) || cell.x < KlotskiMap::kCorridor || taken[index]) return false;
            taken[index] = true;
        }
    return true;
}

// The fewest steps that free the target; none when it cannot be freed.
std::vector<BlockStep> PlanBlocks(const KlotskiMap& map) {
    // A breadth-first search over whole layouts, beginning with no box moved. A step is one cell,
    // and layouts leave the queue in order of their number of steps, so the first that frees the
    // target has the fewest.
    std::vector<BlockPlaces> queue{BlockPlaces(map.allbox.size())};
    std::map<BlockPlaces, std::vector<BlockStep>> ways{{queue[0], {}}};
    for (size_t next = 0; next < queue.size(); ++next) {
        // A copy, as push_back below may move the queue's elements.
        const BlockPlaces now = queue[next];
        if (map.allbox[map.OverBoxId]->pos.x + now[map.OverBoxId] <= map.OverPos.x) return ways[now];
        for (size_t box = 0; box < now.size(); ++box)
            for (const int way : {-1, 1}) {
                BlockPlaces then = now;
                then[box] += way;
                // emplace refuses a layout that is known already, which was reached in no more
                // steps than this. A new one starts with a copy of the way to now, and its own
                // step is added below.
                if (!IsLegal(map, then) || !ways.emplace(then, ways[now]).second) continue;
                ways[then].push_back({box, way});
                queue.push_back(then);
            }
    }
    return {};
}

} // namespace

void SolveSlidingBlocks(Player& player, const char* name, int moves) {
    const auto screen = player.Find(name).GetBelow<KlotskiController>();
    const auto console = player.Find(name).GetBelow<KlotskiSelectConsole>();
    if (screen) {
        OpenPuzzle(player, name);
    } else if (IsFree(player)) {
        // At the console he stays held with the use key up, so LetGo is not called here. If his
        // input is locked already, he is taken to be at it from an earlier call.
        TakeHold(player, name);
        player.Release(kUseKey);
    }
    const auto& map = player.Find<KlotskiMap>(name);
    for (const BlockStep step : PlanBlocks(map)) {
        if (moves-- == 0) return;
        const Ref<KlotskiBox> box = map.allbox[step.box];
        const Coxy from = box->pos;
        if (player.Touches()) {
            const Vector3 place = box->GetTransform().Position();
            player.Drag(place, place + map.Way(box->m_dir * step.way) * 0.9f);
            player.Expect(box->pos != from, "the block has moved");
            continue;
        }
        // A step of +1 is D along x and the down key along y, so y grows downwards on this board.
        const Key key =
            box->m_dir.x != 0 ? (step.way > 0 ? Key::D : Key::A) : (step.way > 0 ? kDownKey : kUpKey);
        Keep(player, Key::Space, "choose a block",
             [&] { return (screen ? screen->Selected() : console->Selected()) == box; });
        Keep(player, key, "move it", [&] { return box->pos != from; });
    }
    AwaitOutcome(player, name);
}

// Gears

void SolveGears(Player& player, const char* name, int moves) {
    const auto& rack = player.Find<GearsContainer>(name);
    const auto& board = player.Find<GearAxisContainer>(name);
    const auto& console = player.Find<game::CrossIndicatorInteract>(name);
    const auto work = [&](const char* at, const std::function<void()>& use) {
        TakeHold(player, at);
        player.Wait(1.1f); // a console takes no notice of an earlier release
        use();
        LetGo(player);
    };
    player.Wait({"the consoles are on", [&] { return console.isActivate; }});
    for (const Ref<GearAxis>& axle : board.axes) {
        if (!axle->isReal || axle->IsCorrect()) continue;
        if (moves-- == 0) return;
        const auto fits = [&] {
            // The selected place may have no gear, so that is asked before its type.
            return rack.Selected().gear && rack.Selected().gear->gearType == axle->wantedGearType;
        };
        work("RackConsole", [&] { Keep(player, Key::D, "choose a gear", fits); });
        // The order matters: the axle is chosen, a wrong gear comes off, and then the one picked
        // at the rack goes on.
        work("BoardConsole", [&] {
            Keep(player, Key::D, "choose its axle", [&] { return axle->IsSelected(); });
            if (axle->gear) Keep(player, kDownKey, "take the wrong one off", [&] { return !axle->gear; });
            Keep(player, kUpKey, "put it on", [&] { return axle->IsCorrect(); });
        });
    }
    AwaitOutcome(player, name);
}

// Trigram

static void SetLines(Player& player, const BaguaUnitsPhase& phase, int& moves) {
    for (const Ref<BaguaUnit>& line : phase.bUnits) {
        // A line that is right costs nothing. With 2 moves and 3 wrong lines the third brings
        // moves to -1, which makes SolveTrigram stop; just enough moves leave 0 and it goes on.
        if (line->Check() || --moves < 0) continue;
        Keep(player, kUpKey, "choose a line", [&] { return line->IsSelected(); });
        Keep(player, Key::D, "flip it", [&] { return line->Check(); });
    }
}

// Each pair turns by half of what its two rings lack more than the third.
static void SetRings(Player& player, const BaguaPuzzlePhase_2& phase, int& moves) {
    constexpr int kPositions = BaguaCircle::kPositions;
    const auto ring = [&](int i) -> const BaguaCircle& { return *phase.circles[i % 3]; };
    const auto lack = [&](int i) { return ring(i).targetIndex - ring(i).curRotateIndex; };
    // Pair i turns rings i and i + 1. With lacks 3, 1, 2 the pairs turn by 1, 0, 2: ring 0 gets 1
    // + 2, ring 1 gets 1 + 0, ring 2 gets 0 + 2. The lacks have to add up to an even number for
    // the halves to be whole. Two full rounds are added so that the remainder taken below is not
    // negative.
    const auto turns = [&](int i) { return (lack(i) + lack(i + 1) - lack(i + 2)) / 2 + 2 * kPositions; };
    // Worked out before anything turns, as turning one pair changes what two rings lack.
    const int plan[] = {turns(0) % kPositions, turns(1) % kPositions, turns(2) % kPositions};
    // A pair that needs no turn costs a move too.
    for (int pair = 0; pair < 3 && --moves >= 0; ++pair) {
        if (plan[pair] == 0) continue;
        // Read when the pair's turn comes, for the pairs before it may have turned this ring.
        const int goal = (ring(pair).curRotateIndex + plan[pair]) % kPositions;
        // Rings are selected two at a time, so the right pair is chosen when the third ring is not
        // selected.
        Keep(player, kUpKey, "choose two rings", [&] { return !ring(pair + 2).IsSelected(); });
        // Past half a round the other way is shorter: if there were 8 positions, 6 forward would
        // be 2 back.
        Keep(player, plan[pair] > kPositions / 2 ? Key::A : Key::D, "turn them",
             [&] { return ring(pair).curRotateIndex == goal; });
    }
}

void SolveTrigram(Player& player, const char* name, int moves) {
    OpenPuzzle(player, name);
    const auto& panel = player.Find<BaguaPuzzleController>(name);
    while (!panel.IsSolved()) {
        player.Wait({"a phase shows", [&] { return panel.IsPhaseShown(); }}, kMoveTime);
        player.Wait(0.1f);
        const BaguaPuzzlePhase& phase = panel.Phase();
        if (const auto lines = phase.Get<BaguaUnitsPhase>()) SetLines(player, *lines, moves);
        if (const auto rings = phase.Get<BaguaPuzzlePhase_2>()) SetRings(player, *rings, moves);
        if (moves < 0) return;
        // A new phase is told by its address, which is why the reference to the one just worked on
        // is kept.
        player.Wait({"it is done", [&] { return panel.IsSolved() || &panel.Phase() != &phase; }}, kMoveTime);
    }
    AwaitOutcome(player, name);
}

// The mouse, and the circuit board

static void Point(Player& player, Vector3 place) {
    input::Feed(PointerInput{Vector2(Camera::Main()->WorldToScreen(place))});
    player.Wait(0.05f);
}

void Click(Player& player, Vector3 place, PointerButton button) {
    Point(player, place);
    for (const bool down : {true, false}) {
        input::Feed(PointerButtonInput{button, down});
        player.Wait(0.05f);
    }
}

// How often it has to be turned to fit; 4 when it never does.
static size_t TurnsToFit(const game::R_PCB::Obe& part, const game::R_PCB::Slot& slot) {
    std::vector<game::R_PCB::PortType> types;
    for (const auto& port : part.ports) types.push_back(port->Type());
    size_t turns = 0;
    // Each pass moves the last type to the front, A B C D to D A B C, which stands for one turn of
    // the part.
    for (; turns < 4 && types != slot.types; ++turns) std::ranges::rotate(types, types.end() - 1);
    return turns;
}

void SolveCircuitBoard(Player& player, const char* name, int moves) {
    player.WalkTo(name);
    player.Wait(1);
    const auto& board = player.Find<game::R_PCB::R_PCB>(name);
    for (const auto& slot : board.SlotAll) {
        if (slot->obe) continue;
        if (moves-- == 0) return;
        // Takes the first part that is in no slot yet and fits this one after 0 to 3 turns.
        const auto part = std::ranges::find_if(
            board.ObeAll, [&](const auto& loose) { return !loose->slot && TurnsToFit(*loose, *slot) < 4; });
        player.Expect(part != board.ObeAll.end(), "a part is left for each slot");
        player.Drag((*part)->GetTransform().Position(), slot->GetTransform().Position());
        for (size_t turns = TurnsToFit(**part, *slot); turns > 0; --turns)
            Click(player, slot->GetTransform().Position(), PointerButton::Right);
        player.Picture("a part is in");
    }
    AwaitOutcome(player, name);
}

} // namespace journey
