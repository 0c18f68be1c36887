// What all puzzles have in common, on the boards that the game ships.

#include <doctest/doctest.h>

#include <random>

#include "engine/camera/CameraRig.h"
#include "engine/camera/Cinematic.h"
#include "engine/input/Feed.h"
#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/ui/OnScreenStick.h"
#include "engine/ui/UiRect.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/store/SdkManager.h"
#include "game/frame/store/StoreClient.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/puzzles/PuzzlePlay.h"
#include "game/puzzles/line/Puzzle2Line.h"
#include "game/puzzles/trigram/BaguaPuzzleController.h"
#include "game/puzzles/trigram/BaguaPuzzlePhases.h"
#include "game/puzzles/tubes/EnergyTubeDot.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtPuzzles.h"

using namespace game;
using namespace journey;

namespace puzzle_tests {

// One row per board, so that the cases can treat them alike. The last argument of solve limits the
// moves, which allows stopping half way. Boards with isOpened false are worked without being
// opened, so there is no leaving to test.
struct Board {
    const char* room;
    void (*solve)(Player&, const char*, int);
    bool isOpened = true;
};
// The order matters: cases below pick the tubes, the light line and the blocks by the indices 1, 2
// and 3. New boards belong at the end.
const Board kBoards[] = {
    {"tryout/cubes", SolveRotatingCubes},  {"tryout/tubes", SolveEnergyTubes},
    {"tryout/light_line", SolveLightLine}, {"tryout/blocks", SolveSlidingBlocks},
    {"tryout/trigram", SolveTrigram},      {"tryout/blocks_console", SolveSlidingBlocks, false},
    {"tryout/gears", SolveGears, false},   {"tryout/circuit", SolveCircuitBoard, false},
};

// A player who remembers how things were before play and counts how often the shutter is told to
// open. The callback keeps a pointer to this object, so it must not be moved or copied while the
// room lives.
struct Visit : Player {
    explicit Visit(const Board& board, int framesPerSecond) : Player(board.room, framesPerSecond) {
        // Adding the bool counts only messages that say true; a false one adds 0.
        Messages::AddTo(Find("Shutter"), "MSG_ACTIVATE",
                        Callback<void(bool)>([this](bool on) { told += on; }));
        // Lets his arrival settle, or the snapshot would hold things that vanish by themselves.
        Wait(2);
        before = Surroundings();
    }

    // All that play takes from him.
    std::string Surroundings() const {
        // Put together as text so that a failed comparison shows what differs. Only direct
        // children of the HUD are named; changes deeper down do not count.
        const GameUI& hud = *UIManager::Instance().GetUI<GameUI>();
        std::string text = "locks " + std::to_string(int(Robot().Locks()));
        for (const Ref<Transform>& part : hud.GetAllBelow<Transform>())
            if (part->Parent() == hud.GetTransform()) text += ", " + part->Object().Name();
        for (const Ref<Cinematic>& cinema : SceneObject::FindAll<Cinematic>())
            if (cinema->IsPlaying()) text += ", filming";
        if (Util::GlobalData().IsInScenario) text += ", in a scene";
        // Rounded to tenths, so that a trace of zoom makes no difference: 5.04 and 5.0 both give
        // 50.
        return text + ", view " +
               std::to_string(std::lround(CameraRig::Current()->HalfHeightAfterResize() * 10));
    }

    // The wait leaves time for the camera and the HUD to come back before the comparison with the
    // first snapshot.
    void CheckGivenBack(const std::string& after) {
        INFO("after " << after);
        Wait(2.2f);
        CHECK(Surroundings() == before);
    }

    std::string before;
    int told = 0;
};

TEST_CASE("puzzles: a solve that begins a scene at once gives everything back") {
    // The subcases differ by room name, so doctest runs the case anew for each board and one
    // board's failure does not spoil the next.
    for (const Board& board : kBoards) SUBCASE(board.room) {
            Visit visit(board, 30);
            // Joins the counting listener on the same message and cuts in while the solve is still
            // being announced.
            Messages::AddTo(visit.Find("Shutter"), "MSG_ACTIVATE",
                            Callback<void(bool)>([](bool) { Messages::Send("MSG_PLAYER_SEIZED"); }));
            board.solve(visit, "Puzzle", kAllMoves);
            visit.Wait(3);
            visit.CheckGivenBack("the scene's begin");
        }
}

TEST_CASE(
    "puzzles: each is solved through real input, also after leaving half way, and gives the robot back") {
    for (const Board& board : kBoards) SUBCASE(board.room) {
            Visit visit(board, 30);
            board.solve(visit, "Puzzle", 2);
            if (board.isOpened) {
                // Without this, a board that never took anything from him would pass each of the
                // checks below.
                CHECK(visit.Surroundings() != visit.before);
                LeavePuzzle(visit, "Puzzle");
                visit.CheckGivenBack("leaving by the key");

                OpenPuzzle(visit, "Puzzle");
                Messages::Send("MSG_QUIT_PUZZLE");
                visit.CheckGivenBack("leaving by the button");
                // No puzzle is open any more, so the message must change nothing.
                Messages::Send("MSG_QUIT_PUZZLE");
                visit.CheckGivenBack("the button of another puzzle");

                // Opens the board by message, without waiting for a key press to be accepted. If
                // it did not open, the reset would prove nothing, hence the REQUIRE.
                Messages::SendTo(visit.Find("Controller"), "MSG_ACTIVATE", true);
                REQUIRE(visit.Find<Puzzle::PuzzlePlay>("Puzzle").IsInPlay());
                visit.Find<CheckPoint>("Start").ResetObjectsState();
                visit.CheckGivenBack("a reset during the cooldown");
            }
            // Neither the moves half way nor any of the ways of leaving may have opened the
            // shutter.
            CHECK(visit.told == 0);
            board.solve(visit, "Puzzle", kAllMoves);
            visit.CheckGivenBack("the solve");
            visit.Tap(Key::E); // takes hold of a console of the gears
            visit.Wait(1.1f);
            visit.Tap(Key::E);
            visit.CheckGivenBack("another press");
            // Exactly one: the presses after the solve must not announce it again.
            CHECK(visit.told == 1);
            // One unit beyond the shutter, so he can only get there if it has really opened.
            visit.WalkTo({"Shutter", 1});
        }
}

TEST_CASE("puzzles: of two circuit boards each keeps to its own parts") {
    Player player("tryout/circuit");
    // Gets its own name because the solver looks boards up by name. It is solved first, so parts
    // taken from the wrong board would be missing when "Puzzle" has its turn.
    Instantiate(*Resources::Load<Template>("Blueprints/Puzzles/CircuitBoard"), {-5, 0}).SetName("Second");
    for (const char* board : {"Second", "Puzzle"}) SolveCircuitBoard(player, board, kAllMoves);
}

TEST_CASE("puzzles: the key steps up to a board and opens it, and a tap leaves it") {
    for (const char* room : {"tryout/cubes", "tryout/trigram"}) {
        CAPTURE(room);
        Player player(room);
        const auto& play = player.Find<Puzzle::PuzzlePlay>("Puzzle");
        player.WalkTo({"Puzzle", -0.9f});
        player.Wait(2);
        // He stands 0.9 to the left, so the key stays down until the board is open: the same press
        // covers the step up and the opening.
        player.Hold(Key::E);
        player.Wait({"it is open", [&] { return play.IsInPlay(); }}, 2);
        player.Release(Key::E);
        player.Wait(4);
        player.Tap(Key::E);
        CHECK(!play.IsInPlay());
    }
}

TEST_CASE("puzzles: who has left a board is shown the hand again when the board takes his press") {
    Player player("tryout/trigram");
    OpenPuzzle(player, "Puzzle");
    player.Wait(4);
    Messages::Send("MSG_QUIT_PUZZLE");
    const auto& play = player.Find<Puzzle::PuzzlePlay>("Puzzle");
    CHECK(!play.IsInPlay());
    player.Wait(0.2f);
    const auto hand = UIManager::Instance().GetUI<GameUI>()->interactBtn;
    // The press comes as soon as the hand shows. Shown while the board still refuses a press, it
    // would fail the last check.
    player.Wait({"the hand shows", [&] { return hand->Object().IsActive(); }}, 4);
    player.Tap(Key::E);
    player.Wait(0.5f);
    CHECK(play.IsInPlay());
}

TEST_CASE("puzzles: a tap on a line of the trigram chooses it, and the next one flips it") {
    Player player("tryout/trigram");
    OpenPuzzle(player, "Puzzle");
    const auto& panel = player.Find<Puzzle::BaguaPuzzleController>("Puzzle");
    // The phase is read below as one made of lines, so it has to be there first.
    player.Wait({"a phase shows", [&] { return panel.IsPhaseShown(); }}, 10);
    player.Wait(0.5f);
    const Puzzle::BaguaUnit& line = *panel.Phase().Get<Puzzle::BaguaUnitsPhase>()->bUnits.back();
    const bool before = line.Check();
    const Vector3 arrow = line.GetTransform().Position() + Vector3(1.3f, 0, 0);
    // The first click only chooses the line, and the second is dropped, so the line's state must
    // not have changed yet.
    for (int clicks = 0; clicks < 2; ++clicks) Click(player, arrow); // the second one comes too soon
    player.Wait(0.5f);
    CHECK(line.IsSelected());
    CHECK(line.Check() == before);
    Click(player, arrow);
    player.Wait(0.5f);
    CHECK(line.Check() != before);
}

TEST_CASE("puzzles: a pause holds play, and a death in it gives him back") {
    Visit visit(kBoards[1], 30);
    OpenPuzzle(visit, "Puzzle");
    const std::string inPlay = visit.Surroundings();
    // The first Escape pauses and the second resumes. The E in between falls into the pause and
    // must not leave the board.
    for (int press = 0; press < 2; ++press) {
        visit.Tap(Key::Escape);
        visit.Wait(1);
        if (press == 0) visit.Tap(Key::E);
    }
    CHECK(visit.Surroundings() == inPlay);
    visit.MayDie();
    visit.Robot().m_StateManager->SwitchState(StateType::Die);
    REQUIRE(visit.Robot().IsDie());
    visit.Wait({"the mask begins to lift", [&] { return !visit.Robot().IsDie(); }});
    // Looked at in the moment the mask lifts and not later: place and zoom must both have arrived
    // already, or he would see the camera travel.
    const CameraRig& rig = *CameraRig::Current();
    CHECK(Distance(rig.Place(), visit.Place() + Vector2(0, 1.5f)) <
          0.1f); // no longer on its way from the board
    CHECK(rig.ScreenHeight() / 2 == doctest::Approx(rig.HalfHeightAfterResize()));
    visit.CheckGivenBack("his revival");
}

TEST_CASE("puzzles: after wild keys and clicks, a death, an unloading and a quit each end play") {
    constexpr Key kKeys[] = {Key::W, Key::A, Key::S, Key::D, Key::Space, Key::E};
    for (const Board& board : kBoards)
        for (unsigned ending = 0; ending < 3; ++ending) {
            INFO(std::string(board.room) << ", ending " << ending);
            Visit visit(board, 30);
            board.solve(visit, "Puzzle", 1);
            // The seed is fixed for each ending, so a failure can be repeated. Starting from 1
            // keeps the endings apart, because this generator treats a seed of 0 like 1.
            std::minstd_rand luck(ending + 1);
            const Vector3 middle(visit.Place() + Vector2(0, 2));
            for (int i = 0; i < 30; ++i) {
                // For the first 24 steps the draw is taken modulo 5, which leaves out E, the last
                // key in the list. Only the final six can draw it, so he does not leave the board
                // early.
                const Key key = kKeys[luck() % (std::size(kKeys) - (i < 24))];
                luck() % 2 ? visit.Hold(key) : visit.Release(key);
                // Up to 4 units to the side and 2 up or down. The drag runs through the middle to
                // the mirrored point, on every fourth step.
                const Vector3 aside(float(luck() % 80) / 10 - 4, float(luck() % 40) / 10 - 2);
                if (i % 4 == 0) visit.Drag(middle + aside, middle - aside);
                visit.Wait(0.2f);
            }
            // A key still held would go on steering him during the ending.
            for (const Key key : kKeys) visit.Release(key);
            if (ending == 2) {
                LevelManager::Instance().QuitLevel(true);
                visit.AwaitTitle();
                CHECK(!Util::GlobalData().IsInScenario);
                // Back at the title there is no robot or view left to compare with the first
                // snapshot.
                continue;
            }
            if (ending == 1) {
                Destroy(visit.Find("Puzzle"));
            } else {
                visit.MayDie();
                visit.Robot().Lock(Locked::State, false); // at the blocks' console nothing could kill him
                visit.Robot().Die(DieType::Press);
                visit.AwaitRevival();
            }
            visit.CheckGivenBack("that");
        }
}

TEST_CASE("puzzles: a thumb on the screen's stick moves the orb and the line's head") {
    for (const bool isTubes : {true, false}) {
        Visit visit(kBoards[isTubes ? 1 : 2], 30);
        INFO(isTubes);
        OpenPuzzle(visit, "Puzzle");
        visit.Wait(1);
        const GameUI& hud = *UIManager::Instance().GetUI<GameUI>();
        // Each board has its own stick on the HUD; the thumb goes down in its centre, so the touch
        // alone pushes in no direction.
        const Vector2 stick =
            (isTubes ? hud.tubePuzzeJoystick : hud.variableJoystick)->Get<UiRect>()->WorldArea().Centre();
        const Transform& steered = isTubes ? visit.Find<Puzzle::EnergyTubeDot>("Puzzle").GetTransform()
                                           : visit.Find<Puzzle::Puzzle2Line>("Puzzle").Head();
        const float before = steered.Position().x;
        const SpriteRenderer& keyHint = visit.Find<SpriteRenderer>("Hints");
        CHECK(keyHint.Enabled());
        input::Feed(FingerInput{1, Touch::Phase::Began, stick});
        // Touching the screen is enough to hide the hint for the keys, before the thumb has moved.
        visit.Wait(0.1f);
        CHECK(!keyHint.Enabled());
        input::Feed(FingerInput{1, Touch::Phase::Moved, stick + Vector2(100, 0)});
        visit.Wait(0.2f);
        input::Feed(FingerInput{1, Touch::Phase::Ended, stick + Vector2(100, 0)});
        visit.Wait(0.1f);
        const float after = steered.Position().x;
        CHECK(after > before + 0.05f);
        visit.Wait(0.3f);
        // After the thumb lifts, the steered part must stay put; a stick that kept its last push
        // would carry it on.
        CHECK(steered.Position().x == doctest::Approx(after));
    }
}

TEST_CASE("puzzles: the tubes' orb, pushed slantwise, gets from panel to panel at every frame rate") {
    // Steps are much shorter at 144 frames a second than at 30, and crossing from one panel to the
    // next must not depend on their length.
    for (const int framesPerSecond : {30, 144}) {
        Visit visit(kBoards[1], framesPerSecond);
        OpenPuzzle(visit, "Puzzle");
        visit.Wait(1);
        Transform& orb = visit.Find<Puzzle::EnergyTubeDot>("Puzzle").GetTransform();
        // The orb starts 0.2 before the seam and has to end more than 0.2 behind it, while W
        // pushes it upwards as well.
        const float seam = visit.Find("Panel1").GetTransform().Position().x;
        orb.SetPosition({seam - 0.2f, 8, 0}); // above the board, where no tube is in its way
        visit.Hold(Key::W);
        visit.Hold(Key::D);
        visit.Wait(0.5f);
        CHECK(orb.Position().x > seam + 0.2f);
    }
}

TEST_CASE("puzzles: the store hears of solved blocks") {
    Visit visit(kBoards[3], 30);
    // A reference into the shared configuration, so the id is changed there and has to be put
    // back.
    int& storeId = GameSystemManager::Instance().globalConfig()->VER_CONFIG.SdkId;
    const int usual = std::exchange(storeId, 5);
    // Shut down and started again so that the id is taken up. It can be restored right after Init,
    // before the puzzle is played.
    SdkManager::Instance().UnInit();
    SdkManager::Instance().Init();
    storeId = usual;
    SolveSlidingBlocks(visit, "Puzzle");
    // Exactly one call, so progress that is reported twice fails just like progress that is not
    // reported.
    CHECK(std::ranges::count(RecordingStoreClient::Calls(), "progress in_order 100") == 1);
}

} // namespace puzzle_tests
