/*
 * Puts the walker through its moves, its jumps, the heavy door, the loss of its pilot and the
 * fights of the arena. The cases get their world from one of two fixtures, a yard with the walker
 * set down at a chosen place or the arena at its checkpoint, or load a checkpoint themselves. Most
 * then set a state, send a message or press keys, let the game run until a named condition holds
 * or a time is over, and check the walker. AwaitWalker stands between the steps, so that the next
 * one starts with a walker that can be steered.
 */
#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/scenes/SceneBaseLogic.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/ShootStingerSkill.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/dize/DizeVehicleAIComponent.h"
#include "game/vehicles/dize/DizeVehicleBrain.h"
#include "game/vehicles/dize/DizeVehicleDoor.h"
#include "tests/journey/PlayerInWalker.h"

using namespace journey;
using doctest::Approx;
using game::AIState;
using game::AnimaStateId;
using game::InteractiveObjState;
using game::Locked;
using game::StateType;

namespace {

// The player member is initialised before the constructor's body runs, so its world is already
// there when the hero is seated. A fixture is built without arguments and so starts at x = -8; a
// case that needs another place makes its own yard.
struct WalkerYard {
    explicit WalkerYard(float x = -8) {
        game::DizeVehicleController::SeatHeroAt({x, 1, 0});
        player.Wait(1);
        AwaitWalker(player);
    }
    Player player{"tryout/walker"};
};

// The arena's first phase has not begun: all its enemies stand still.
struct Arena {
    Arena() { AwaitWalker(player); }
    static game::CharacterController& Enemy(int id) { return *game::CharacterMgr::Instance().Find(id); }
    // Sets the walker down to the left of the copy, one unit higher: with way = 5 and the copy at
    // x = 20 it comes down at x = 15. The activation has to be sent first, since the arena's
    // enemies stand still until then.
    void StandBeforeCopy(float way) {
        player.Find("Begin").SetActive(false);
        Messages::Send("MSG_AI_ACTIVATE", kCopy, true, 3);
        Walker().SetInitPos(Enemy(kCopy).Position() + Vector3(-way, 1, 0));
        player.Wait(0.3f);
    }
    // Returns only once time runs slower than normal, so whatever a caller does next happens
    // during the slow motion.
    void BeginCounterAttack() {
        StandBeforeCopy(6);
        Walker().Brain().CounterAttack(Enemy(kBall).Object(), {});
        player.Wait({"time slows down", [] { return Clock::TimeScale() < 1; }}, 5);
    }

    // These are character ids for CharacterMgr. The 700201 given to the player below is a
    // checkpoint that merely has the same number as the ball.
    static constexpr int kBall = 700201, kCopy = 700203;
    Player player{700201};
};

} // namespace

TEST_CASE_FIXTURE(WalkerYard, "the walker's speed: fear before injury before alarm") {
    struct Case {
        AIState state;
        bool isInjured, isFear;
        float speed;
        AnimaStateId animation;
    };
    // The last two rows differ in fear alone, and the speed goes from 2 to 4, so fear outranks
    // injury. The third is Spotted and still moves at 2, so injury outranks the state.
    for (const Case& c : {Case{AIState::Idle, false, false, 3.8f, AnimaStateId::Walk},
                          Case{AIState::Alerted, false, false, 5.5f, AnimaStateId::Run},
                          Case{AIState::Spotted, true, false, 2, AnimaStateId::InjuredMove},
                          Case{AIState::Spotted, true, true, 4, AnimaStateId::FearRun}}) {
        // Each pass starts again from the same spot, so the four runs cover the same ground.
        Walker().SetInitPos({-12, 1, 0});
        Walker().SetAIState(c.state);
        Walker().SetInjuredState(c.isInjured);
        Walker().Brain().isFear = c.isFear;
        player.Steer(kRight);
        player.Wait(1);
        // Approx scales its margin by one plus the larger value: for 3.8 that is 0.02 * 4.8, about
        // 0.1, and for 2 it is 0.06.
        CHECK(Walker().m_Motor2D->Velocity().x == Approx(c.speed).epsilon(0.02));
        CHECK(Walker().m_Animators()->CurStateId() == c.animation);
        AwaitWalker(player);
    }
}

TEST_CASE_FIXTURE(WalkerYard, "the walker turns again after a short drop, and stands still in a shock") {
    Walker().SetInitPos({4, 2, 0});
    // Both halves of the condition count: it has to be past x = 5 and off the ground, so the turn
    // that follows comes after a real drop.
    player.Walk(kRight,
                {"it falls", [] { return Walker().Position().x > 5 && !Walker().m_Motor2D->IsGrounded(); }});
    AwaitWalker(player);
    player.Walk(kLeft, {"it has turned", [] { return !Walker().m_Motor2D->IsFacingRight(); }});

    StrideTo(player, 8);
    Walker().m_StateManager->SwitchState(StateType::BeElectrocuted);
    player.Wait(1.2f);
    // The shock starts at about x = 8. At the 3.8 of a plain walk, 1.2 s would carry it to about
    // 12.5, so a place below 9 shows that it was held.
    CHECK(Walker().Position().x < 9);
    player.Wait(0.4f);
    CHECK(WalkerIsIn(StateType::Move));
}

TEST_CASE_FIXTURE(WalkerYard,
                  "a tree jumps the walker onto a step, and a missing one leaves it to the player") {
    // The line is announced before the message that causes it.
    player.ExpectInLog("Not found tree 99");
    Messages::Send("MSG_DIZE_VEHICLE_AI_START", 99);
    CHECK_FALSE(Walker().Brain().IsAI());

    Walker().aIComponent->Test();
    AwaitWalker(player);
    CHECK(Distance(Walker().Position(), Vector3(3, 1.5f, 0)) < 0.3f);

    Walker().aIComponent->Test(); // stopped in the air, it falls
    player.Wait(0.6f);
    // If the jump were over by now, the stop would interrupt nothing and the last check would
    // prove little, so the case ends here in that event.
    REQUIRE(WalkerIsIn(StateType::DizeVehicleAIJump));
    Messages::Send("MSG_DIZE_VEHICLE_AI_STOP");
    AwaitWalker(player);
    CHECK_FALSE(Walker().Brain().IsNav());
}

TEST_CASE_FIXTURE(WalkerYard, "a pause does not shorten the walker's jump") {
    // Indexed by the flag of the loop: reach[0] is the jump without a pause, reach[1] the one with
    // it.
    float reach[2];
    for (const bool pauses : {false, true}) {
        Walker().SetInitPos({-12, 1, 0});
        AwaitWalker(player);
        // Both jumps take off from the same mark after the same run-up, which leaves the pause as
        // the one difference between them.
        StrideTo(player, -10);
        player.Tap(Key::Space);
        player.Wait(0.2f);
        // Two taps make one pause, the first to enter it and the second to leave it, 0.2 s into
        // the jump. Without pauses the loop ends before its first pass.
        for (int press = 0; pauses && press < 2; ++press) {
            player.Tap(Key::Escape);
            player.Wait(0.4f);
        }
        // The place is read on entering the landing state, before any further step could move it.
        player.Do("land", [] { return WalkerIsIn(StateType::JumpGrounding); });
        reach[pauses] = Walker().Position().x;
    }
    CHECK(reach[1] == Approx(reach[0]).epsilon(0.005));
}

TEST_CASE_FIXTURE(WalkerYard, "the walker's jet lifts it for its time, and its struggle has no end") {
    WalkerLeap(player, kLeft);
    player.Hold(Key::Space);
    player.Wait(0.5f);
    // Taken just before the jet starts, so the rise of more than 1 is counted from there and not
    // from the ground.
    const float height = Walker().Position().y;
    Walker().m_StateManager->SwitchState(StateType::AirJet);
    player.Wait({"it is spent", [] { return !WalkerIsIn(StateType::AirJet); }}, 1);
    CHECK(Walker().Position().y > height + 1);
    AwaitWalker(player);
    Walker().StateTest();
    player.Wait(2);
    CHECK(WalkerIsIn(StateType::Struggle));
}

TEST_CASE("the heavy door opens to a tree that holds on and pushes up, never to the player's keys") {
    WalkerYard yard(14);
    Player& player = yard.player;
    auto& door = player.Find<game::DizeVehicleDoor>("Door");
    // The player's own key is tried first, while the door is shut: the walker has to stay idle.
    player.Hold(Key::E);
    player.Wait(0.3f);
    CHECK(Walker().m_StateManager->CurType() == StateType::Idle);

    // From here the brain is led by the AI, and the same interaction now gets as far as the
    // handle.
    Walker().Brain().UseAI(true);
    Walker().Brain().SetInteractAction(true);
    player.Wait(2);
    REQUIRE(WalkerIsIn(StateType::UseHandle));
    // Two seconds at the handle have not opened it, so holding on is not enough without the push.
    CHECK_FALSE(door.isOpen);
    // Stopping the AI has to cancel the use of the door as well as free the walker's movement, or
    // it would be left standing at the handle.
    Walker().aIComponent->StopAI();
    CHECK(door.GetInteractiveObjState() == InteractiveObjState::Canceled);
    CHECK_FALSE(Walker().IsLock(Locked::Move));

    // The case runs anew from its top for each subcase, so both begin with a shut door and share
    // the checks below.
    SUBCASE("by its tree") { Walker().aIComponent->StartAI(7001012); }
    SUBCASE("restored") { door.RestoreToSavedStatus(1); }
    AwaitWalker(player);
    CHECK(door.isOpen);
    // The walk on from 14 to 19 shows that the way is free, where isOpen is only a flag.
    StrideTo(player, 19);
}

TEST_CASE_FIXTURE(WalkerYard, "the walker throws its pilot out the way that it faces, injured") {
    player.Walk(kLeft, {"it has turned", [] { return !Walker().m_Motor2D->IsFacingRight(); }});
    AwaitWalker(player);
    Walker().UnDrive();
    // This wait and the next one bound the moment of the throw: at 1.6 s he is still locked, and
    // by 1.9 s he must be injured and flying.
    player.Wait(1.6f);
    CHECK(player.Robot().IsLock(Locked::State));
    player.Wait({"he flies", [&] { return player.Robot().isInjured; }}, 0.3f);
    CHECK(player.Velocity().x < -3);
    player.Wait(3);
    // Approx adds one to its scale, so the margin around zero is about 0.05 and not nothing.
    CHECK(player.Place().y == Approx(0).epsilon(0.05));
    CHECK(player.Robot().GetTransform().LocalScale() == Vector3::One);
    player.WalkTo(-4); // past the wreck
}

TEST_CASE("the walker wakes in its dock also when left is held while the screen is dark") {
    Player player(700102);
    // Left is steered before the walker is seated and is not let go, so the key is down while the
    // walker wakes.
    player.Steer(kLeft);
    player.Wait(0.3f);
    game::DizeVehicleController::SeatHeroAt({player.XOf("Repair") + 8, 1});
    player.Wait(0.5f);
    CHECK(Walker().m_Input->IsAI());
}

TEST_CASE("a quit in the repair room makes no walker") {
    Player player(700102);
    player.Walk(kRight, {"the booth holds him", [&] { return player.Robot().IsLock(Locked::Physics); }});
    player.Wait(5.4f); // its mask is about to come
    game::LevelManager::Instance().QuitLevel(true);
    bool wasMade = false;
    // Looks after every step of the leaving and remembers a hit, since a walker that existed only
    // for a moment would be gone by the time of a single check at the end.
    player.World().RunUntil([&] {
        wasMade |= bool(game::DizeVehicleController::Instance());
        return !game::LevelManager::Instance().IsLeaving();
    });
    CHECK_FALSE(wasMade);
}

TEST_CASE_FIXTURE(Arena, "the walker spots the copy, and kills it by roar or stinger") {
    SUBCASE("from near") { StandBeforeCopy(2.9f); }
    SUBCASE("from afar") {
        StandBeforeCopy(5);
        Walker().Brain().DetectEnemy(true);
        player.Wait({"it has spotted it", [] { return Walker().GetAIState() == AIState::Spotted; }}, 1);
    }
    // From near it attacks without having detected anything; from afar it must have spotted the
    // copy first. The move lock has to be there at once, before any frame has run.
    Walker().Brain().Attack();
    CHECK(Walker().IsLock(Locked::Move));
    const auto& arena = player.Find<game::SceneBaseLogic>("Arena");
    player.Wait({"the next phase comes", [&] { return arena.PhaseIndex() == 1; }}, 6);
    CHECK(Walker().IsLock(Locked::Input));
    AwaitWalker(player);
    StrideTo(player, 27);
}

TEST_CASE_FIXTURE(Arena, "a shock tears the stinger back out of its flight, and the walker can shoot again") {
    StandBeforeCopy(9);
    const auto skill = Walker().m_skill->FinAbility<game::ShootStingerSkill>(game::SkillType::ShootStinger);
    // The second shot is the proof: it can fly only if the first shock has left the skill and the
    // walker free.
    for (int shot = 0; shot < 2; ++shot) {
        Walker().Brain().Attack();
        // The shock must not come before the stinger flies, or it would only break off the
        // preparation.
        player.Wait({"it flies", [&] { return skill->Phase() == game::StateID::ShootStingerFlying; }}, 3);
        Messages::Send("MSG_DIZE_VEHICLE_AI_START", 7002021);
        player.Wait({"it is shocked", [] { return WalkerIsIn(StateType::Scenario); }}, 1);
        CHECK_FALSE(skill->IsBusy());
        AwaitWalker(player);
        CHECK_FALSE(Walker().IsLock(Locked::Move));
    }
}

TEST_CASE_FIXTURE(Arena, "the arena has no phase after its last") {
    for (int i = 0; i < 3; ++i) Messages::Send("MSG_NEXT_PHASE");
    // Expected only after the first three messages, which use up the phases without such a
    // complaint; the fourth finds none left.
    player.ExpectInLog("has no further phase");
    Messages::Send("MSG_NEXT_PHASE");
    player.Wait(2);
    CHECK(player.Find("Last").ActiveSelf());
}

TEST_CASE_FIXTURE(Arena, "after a death in the walker the camera looks as high as before") {
    const auto height = [] { return game::GameCameraManager::Instance().Rig()->Place().y; };
    // Both heights are read after the same 2 s, so the camera has had equal time to settle.
    player.Wait(2);
    const float before = height();
    player.MayDie();
    player.Robot().Die(game::DieType::Tumble);
    player.AwaitRevival();
    player.Wait(2);
    CHECK(std::abs(height() - before) < 0.5f); // its window has some play
}

TEST_CASE_FIXTURE(Arena, "the counter-attack's slow motion ends with it, with a death and with a quit") {
    // Each subcase thus starts in slow motion, and all three come together at the last check,
    // where time must run at exactly 1 again.
    BeginCounterAttack();
    SUBCASE("by itself") {
        player.Wait({"it is injured", [] { return Walker().isInjured; }});
        CHECK(Enemy(kBall).m_StateManager->IsIn(StateType::Die));
        CHECK(Walker().IsLock(Locked::Jump));
        const game::GameUI& hud = *game::UIManager::Instance().GetUI<game::GameUI>();
        for (const auto& button : {hud.jumpBtn, hud.vehicleAttackBtn})
            CHECK_FALSE(button->Object().ActiveSelf()); // neither does anything now
    }
    SUBCASE("a death") {
        player.Robot().Die(game::DieType::Tumble);
        player.AwaitRevival();
        AwaitWalker(player);
        CHECK(Walker().Position().x == Approx(player.XOf("700201")).epsilon(0.01));
        CHECK_FALSE(Walker().isInjured);
        // A leap tells whether he is still in his seat after the revival: if the walker went
        // without him, the distance would grow past 2.5.
        WalkerLeap(player, kRight);
        CHECK(Distance(player.Robot().Position(), Walker().Position()) < 2.5f);
    }
    SUBCASE("a quit") {
        game::LevelManager::Instance().QuitLevel(true);
        // Leaving takes several frames, so the time scale is checked only when it is over.
        player.World().RunUntil([] { return !game::LevelManager::Instance().IsLeaving(); });
    }
    CHECK(Clock::TimeScale() == 1);
}
