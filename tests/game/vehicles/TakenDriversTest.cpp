// What takes the robot out of a vehicle: scenes, fields, trees and enemies.

#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/SkillType.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/items/PlayerBirthCabin.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/streaming/Scenes.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "game/mechanisms/arms/RobotHook.h"
#include "game/puzzles/PuzzlePlay.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/Captive.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/PlayerInCar.h"
#include "tests/journey/PlayerInMech.h"
#include "tests/journey/PlayerInWalker.h"

using namespace game;
using namespace journey;

namespace taken_drivers_tests {

// Lets one test run over different vehicles: bring puts the vehicle at a place and returns it as
// the common base, board gets the player into it. Both are plain function pointers, so the lambdas
// below may not capture.
struct Ride {
    const char* name;
    VehiclesController& (*bring)(Vector3 place);
    void (*board)(Player& player);
};

void BoardWalker(Player& player) {
    // The walker may have its driver already, after being brought or after a revival. Then there
    // is nothing to start, only to wait for.
    if (!Walker().IsDrive()) Walker().Test();
    AwaitWalker(player);
}

const Ride kCar{"car",
                [](Vector3 place) -> VehiclesController& {
                    CarController::Ins()->SetInitPos(place);
                    return TheCar();
                },
                Board};
const Ride kMech{"mech",
                 [](Vector3 place) -> VehiclesController& {
                     MechaController::Ins()->Park(place, true);
                     return Mech();
                 },
                 BoardMech};
// The walker is brought together with the hero in it, unlike the car and the mech, which arrive
// empty.
const Ride kWalker{
    "walker", [](Vector3 place) -> VehiclesController& { return DizeVehicleController::SeatHeroAt(place); },
    BoardWalker};

// The area is switched on just for this drive. It is off again before the return, so that it
// cannot take him once more when he walks away or boards for the second time.
void DriveInto(Player& player, const char* area) {
    player.Find(area).SetActive(true);
    // Leaving the state Steer is the sign that he was taken, whatever state comes next.
    player.Walk(kRight, {"it takes him", [&] { return !player.IsIn(StateType::Steer); }});
    player.Steer(0);
    player.Wait(1);
    player.Find(area).SetActive(false);
}

// The claw is moved onto him before it seizes, so that the seizure itself does not shift him. The
// cast is to a reference and throws if the robot is of another class.
ZephrinCharacterController& BeSeized(Player& player, Transform& claw) {
    auto& hero = dynamic_cast<ZephrinCharacterController&>(player.Robot());
    claw.SetPosition(hero.Position());
    Captive::Seize(hero, claw);
    return hero;
}

// Moves the claw 60 times by 0.1, 6 to the right in one second, with a step of the world after
// each move so that the captive can follow.
void Carry(Player& player, Transform& claw) {
    for (int step = 0; step < 60; ++step) {
        claw.Translate({0.1f, 0, 0});
        player.Wait(1 / 60.0f);
    }
}

void BeCarriedOff(Player& player) {
    Transform& claw = player.Find("Claw").GetTransform();
    ZephrinCharacterController& hero = BeSeized(player, claw);
    Carry(player, claw);
    Captive::LetGo(hero);
}

// One way of losing the driver. take must return with him released again, and way is how far to
// the right of the vehicle he then stands: 9 for the teleport, 6 for the claw's path, 0 where he
// is left beside it.
struct Taker {
    const char* name;
    std::function<void(Player&)> take;
    float way; // from the vehicle to where he is left
};

const Taker kScene{"a scene's area", [](Player& player) { DriveInto(player, "Scene"); }, 0};
const Taker kField{"a crawl field", [](Player& player) { DriveInto(player, "Field"); }, 0};
const Taker kTree{"a tree",
                  [](Player& player) {
                      player.Robot().m_Input->TeleportTo(player.Robot().Position() + Vector3::Right * 9);
                  },
                  9};
const Taker kEnemy{"an enemy", BeCarriedOff, 6};

const Taker kHook{"a hook",
                  [](Player& player) {
                      SceneObject& hook = player.Find("Hook");
                      hook.GetTransform().SetPosition(player.Robot().Position());
                      hook.SetActive(true);
                      player.Wait(0.5f);
                      // Unhook comes before the hook is switched off, so that he is let go by the
                      // hook and does not vanish along with it.
                      hook.Get<RobotHook>()->Unhook();
                      hook.SetActive(false);
                  },
                  0};

// Proves by walking that he is himself again: the camera must follow him, and the vehicle may not
// move at all. The comparison is exact, because input that still reached the vehicle would show as
// the slightest shift.
void CheckOnFoot(Player& player, VehiclesController& vehicle) {
    // Getting free may take a while, for instance when he first has to stand up, so the locks are
    // awaited and not checked at once.
    player.Wait({"he is free", [&] { return player.Robot().Locks() == Locked::Null; }}, 5);
    CHECK_FALSE(player.Robot().GetTransform().Parent());
    CHECK(player.Robot().m_Animators()->IsActive());
    const float parkedAt = vehicle.Position().x;
    player.WalkTo(player.Place().x + 2);
    player.Wait(1);
    CHECK(std::abs(CameraRig::Current()->Place().x - player.Place().x) < 1.5f);
    CHECK(UIManager::Instance().GetUI<GameUI>()->IsActive());
    CHECK(vehicle.Position().x == parkedAt);
}

TEST_CASE("who is taken out of a vehicle stands where he is left, and it can be boarded again") {
    struct Case {
        const Ride& ride;
        std::vector<Taker> takers;
    };
    // The walker has no scene and no field in its list, because it carries him through both, as a
    // later test checks.
    for (const auto& [ride, takers] :
         {Case{kCar, {kScene, kField, kTree, kEnemy, kHook}},
          Case{kMech, {kScene, kField, kTree, kEnemy, kHook}}, Case{kWalker, {kTree, kEnemy, kHook}}}) {
        for (const Taker& taker : takers) {
            CAPTURE(std::string(ride.name));
            CAPTURE(std::string(taker.name));
            Player player("taken_drivers");
            VehiclesController& vehicle = ride.bring({-12, 2});
            player.Wait(0.5f);
            ride.board(player);
            // He is taken from a vehicle that has really driven, from -12 to beyond -11, not from
            // one that just stands there.
            player.Walk(kRight, {"it moves", [&] { return vehicle.Position().x > -11; }});
            player.Steer(0);
            taker.take(player);
            player.Wait(0.5f);
            // The distance he was carried is taken off first: for the claw, 6 to the right of the
            // vehicle gives 0. The rest may be up to 3 for the place where he gets out.
            CHECK(std::abs(player.Place().x - vehicle.Position().x - taker.way) < 3);
            CheckOnFoot(player, vehicle);
            ride.board(player);
            // Moving by more than 1 shows that the new ride obeys his keys, and does not just look
            // boarded.
            const float from = vehicle.Position().x;
            player.Walk(kLeft, {"it moves again", [&] { return vehicle.Position().x < from - 1; }});

            player.Steer(0);
            player.MayDie();
            // The second loss is a death in the grip, straight from the driver's seat.
            Captive::Kill(BeSeized(player, player.Find("Claw").GetTransform()));
            player.AwaitRevival();
            // The addresses can be compared because Case holds a reference, so ride is the
            // constant itself and not a copy.
            if (&ride == &kWalker) CHECK(vehicle.IsDrive()); // it comes back with him
            if (&ride != &kWalker) CheckOnFoot(player, vehicle);
            ride.board(player);
            const float second = vehicle.Position().x;
            player.Walk(kRight, {"it moves again", [&] { return vehicle.Position().x > second + 1; }});
        }
    }
}

void StepOntoLift(Player& player) {
    // Within reach of the lift of a car that was brought to -12.
    player.WalkTo(-11.2);
    player.Hold(kUseKey);
    // He gets a parent when the lift has him, so this ends the wait at the beginning of the lift's
    // work.
    player.Wait({"he is on the lift", [&] { return bool(player.Robot().GetTransform().Parent()); }}, 2);
    player.Release(kUseKey);
    player.Wait(0.5f);
}

// Stops at the moment when the car has no driver but he is not yet on the lift, the gap that the
// test of a seizure is after.
void LeaveWheel(Player& player) { // the lift is called soon after
    Board(player);
    player.Hold(kUseKey);
    player.Wait({"he leaves the wheel", [] { return !TheCar().IsDrive(); }});
    player.Release(kUseKey);
}

void ClimbOutOfWalker(Player& player) {
    BoardWalker(player);
    // The half second leaves him in the middle of climbing out, not at its end.
    Walker().UnDrive();
    player.Wait(0.5f);
}

TEST_CASE("who is seized as he gets in or out stays in the grip, and can board it later") {
    const std::tuple<const char*, const Ride&, void (*)(Player&)> cases[] = {
        {"on the car's lift", kCar, StepOntoLift},
        {"beside the car's wheel", kCar, LeaveWheel},
        {"half out of the walker", kWalker, ClimbOutOfWalker}};
    for (const auto& [name, ride, begin] : cases) {
        CAPTURE(std::string(name));
        Player player("taken_drivers");
        VehiclesController& vehicle = ride.bring({-12, 2});
        player.Wait(0.5f);
        begin(player);
        Transform& claw = player.Find("Claw").GetTransform();
        ZephrinCharacterController& hero = BeSeized(player, claw);
        // The exit that he began would be over by now. If it still ran on, it would pull him away
        // from the claw or give him another parent.
        player.Wait(3);
        CHECK(hero.GetTransform().Parent() == claw);
        CHECK(Distance(hero.Position(), claw.Position()) < 0.1f);
        Captive::LetGo(hero);
        CheckOnFoot(player, vehicle);
        ride.board(player);
    }
}

TEST_CASE("an enemy carries him through all that would take him from a vehicle, or his arms from him") {
    for (const char* thing : {"Shocks", "Field", "Scene", "Hook"}) {
        CAPTURE(std::string(thing));
        Player player("taken_drivers");
        // Starting at -3, the claw's 6 units end at about 3, with the active thing on the way.
        player.WalkTo(-3);
        player.Find(thing).SetActive(true);
        Transform& claw = player.Find("Claw").GetTransform();
        ZephrinCharacterController& hero = BeSeized(player, claw);
        Carry(player, claw);
        CHECK(Distance(hero.Position(), claw.Position()) < 0.1f);
        // LetGo is called only if the claw still has him.
        if (Captive::In(claw)) Captive::LetGo(hero);
        player.Wait(0.5f);
        // The thing he passed may have left no lock of its own that outlasts the grip.
        CHECK(hero.Locks() == Locked::Null);
        CHECK(player.IsIn(StateType::Idle));
    }
}

const Taker kShock{"a shock", [](Player& player) { player.Find("Shocks").SetActive(true); }, 0};
const Taker kFall{"a fall",
                  [](Player& player) {
                      // The states are switched directly, so the fall comes without any height.
                      // Idle ends it, as nothing would land here.
                      player.Robot().m_StateManager->SwitchState(StateType::FallDown);
                      player.Wait(1);
                      player.Robot().m_StateManager->SwitchState(StateType::Idle);
                  },
                  0};

TEST_CASE("a board that something takes him from, or strikes him at, lets go of the picture and his keys") {
    // The test runs once for each subcase. The first one leaves this start value, the others
    // replace it.
    const Taker* taker = &kEnemy;
    SUBCASE("an enemy") {}
    SUBCASE("a hook") { taker = &kHook; }
    SUBCASE("a teleport") { taker = &kTree; }
    SUBCASE("a shock") { taker = &kShock; }
    SUBCASE("a fall") { taker = &kFall; }
    Player player("taken_drivers");
    Instantiate(*Resources::Load<Template>("Blueprints/Puzzles/LightLine"), Vector3::Zero)
        .SetName("Terminal");
    OpenPuzzle(player, "Terminal");
    player.Wait(1);
    taker->take(player);
    player.Wait(2);
    // The board must have ended by itself, since no key was pressed to leave it.
    CHECK_FALSE(player.Find<Puzzle::PuzzlePlay>("Terminal").IsInPlay());
    CHECK(std::abs(CameraRig::Current()->Place().x - player.Place().x) < 1.5f);
    // The walk succeeds only if the keys move him again and no longer the puzzle.
    player.WalkTo(player.Place().x + 2);
}

// Returns while he is still bending, with the cube not yet in his hands. It needs an object with
// the name Thing in the room.
void BendForCube(Player& player) {
    StepUpTo(player, "Thing");
    player.Hold(kUseKey);
    player.Wait({"he bends", [&] { return player.IsIn(StateType::Take); }}, 2);
    player.Release(kUseKey);
}

void HangOnHook(Player& player) {
    SceneObject& hook = player.Find("Hook");
    hook.GetTransform().SetPosition(player.Robot().Position());
    hook.SetActive(true);
    // The hook has taken him by now, so the call below reaches a hook that is already in use.
    player.Wait(0.3f);
    hook.Get<RobotHook>()->Hook(); // as a scene may, too
}

TEST_CASE("a hook keeps whom it takes from a lamp that he aims at, or from what he holds") {
    // Each entry starts something that occupies his arms and leaves it running. The key or the
    // grip is given up only after the hook has him.
    const std::pair<const char*, void (*)(Player&)> cases[] = {
        {"Arms/MagneticLamp", [](Player& player) { player.Hold(Key::J); }},
        {"Machines/PushSwitch",
         [](Player& player) {
             player.Walk(kRight, {"he pushes", [&] { return player.IsIn(StateType::PullAndPush); }});
         }},
        {"Lifts/Trolley", [](Player& player) { TakeHold(player, "LeftHandle"); }},
        {"EnergyCube", BendForCube}};
    for (const auto& [thing, begin] : cases) {
        CAPTURE(std::string(thing));
        Player player("taken_drivers");
        // He needs the magnetic skill for the lamp. The other things are tried with it as well.
        player.Robot().SetZephCom(SkillType::Magnetic, true);
        Instantiate(*Resources::Load<Template>(std::string("Blueprints/") + thing), {-14, 0})
            .SetName("Thing");
        begin(player);
        player.Wait(0.2f);
        HangOnHook(player);
        // Matters only for the lamp, where J is still held. By then he hangs, so letting go of the
        // aim must not free him.
        player.Release(Key::J);
        SceneObject& hook = player.Find("Hook");
        Carry(player, hook.GetTransform());
        // After the 6 units he must still be at the hook. If the lamp or the handle had kept him,
        // he would have stayed behind.
        CHECK(Distance(player.Robot().Position(), hook.GetTransform().Position()) < 0.1f);
        hook.Get<RobotHook>()->Unhook();
        CHECK(player.Robot().Locks() == Locked::Null);
    }
}

TEST_CASE("a teleport takes him from a hook, or from a cube that he bends for") {
    for (const auto begin : {HangOnHook, BendForCube}) {
        Player player("taken_drivers");
        Instantiate(*Resources::Load<Template>("Blueprints/EnergyCube"), {-14, 0}).SetName("Thing");
        // The teleport has to clear the locks of hook or cube but leave this one, which belongs to
        // somebody else. The last check therefore expects exactly this lock.
        player.Robot().Lock(Locked::Skill, true); // by a scene, say
        begin(player);
        const float from = player.Place().x;
        kTree.take(player);
        player.Wait(1);
        // He must land 9 to the right of where he was. A hook that still held him would keep him
        // at the start.
        CHECK(player.Place().x == doctest::Approx(from + kTree.way).epsilon(0.05));
        CHECK_FALSE(player.Robot().GetTransform().Parent());
        CHECK(player.Robot().Locks() == (Locked::Null | Locked::Skill));
    }
}

TEST_CASE("a room stays while something of it carries him elsewhere") {
    Player player(400301);
    const SeamlessMapManager& rooms = SeamlessMapManager::Instance();
    // The claw is a child of the room's root, so unloading that room would destroy the claw and
    // whatever hangs on it.
    Transform& claw = SceneObject::Create("Claw", &rooms.RootOf(40010)->Object()).GetTransform();
    ZephrinCharacterController& hero = BeSeized(player, claw);
    // The grip is carried far into another room, where the first one would normally no longer be
    // needed.
    claw.SetPosition(rooms.RootOf(40030)->GetTransform().Position() + Vector3(70, 2));
    player.Wait(3);
    // Stops here if the room is gone, since the claw that is used next would be gone with it.
    REQUIRE(rooms.RootOf(40010));
    Captive::LetGo(hero);
    // Once he is free nothing holds the room back, so its root has to become null within 3 s.
    player.Wait({"the room is gone", [&] { return !rooms.RootOf(40010); }}, 3);
    CHECK(player.IsIn(StateType::Idle));
}

// His arms are free between the wheel and the lift.
TEST_CASE("who aims as he leaves the car is let down all the same") {
    for (const Key arm : {Key::J, Key::K}) {
        CAPTURE(int(arm));
        Player player(400601, 30);
        // Taken before boarding, this is the height to which the lift must bring him back.
        const float floor = player.Place().y;
        Board(player);
        player.Hold(kUseKey);
        player.Wait({"he leaves the wheel", [] { return !TheCar().IsDrive(); }});
        player.Release(kUseKey);
        // The arm key goes down after he has left the wheel and stays down until 0.3 s into the
        // lift's ride, so that the aim overlaps the moment when the lift takes him.
        player.Hold(arm);
        player.Wait({"the lift takes him", [&] { return bool(player.Robot().GetTransform().Parent()); }});
        player.Wait(0.3f);
        player.Release(arm);
        player.Wait(4);
        CHECK(player.Place().y == doctest::Approx(floor).epsilon(0.01));
    }
}

TEST_CASE("what stops his arms leaves the robot in his seat, and a flashback stops all that he drives") {
    for (const Ride& ride : {kCar, kMech, kWalker}) {
        CAPTURE(std::string(ride.name));
        Player player("taken_drivers");
        VehiclesController& vehicle = ride.bring({-12, 2});
        player.Wait(0.5f);
        ride.board(player);
        // The shocks lie on the way to x 3 and act on his arms, not on his seat.
        player.Find("Shocks").SetActive(true);
        player.Walk(kRight, {"it is through", [&] { return vehicle.Position().x > 3; }});
        player.Robot().m_skill->Interrupt(); // as scripts do
        // These three locks belong to sitting in a vehicle. An interrupted skill may not take them
        // away, or he would fall out of his seat.
        CHECK(player.Robot().IsLock(Locked::Physics | Locked::Move | Locked::Gravity));

        // Whether the arms are locked differs between cases, so the state before the flashback is
        // kept and compared afterwards.
        const bool doArmsRest = player.Robot().IsLock(Locked::Skill);
        FlashbackMgr::Instance().Show(1);
        // The walking key is still down, so only the flashback can hold the vehicle. It has 1.5 s
        // to come to rest, then may drift less than 0.1 in half a second.
        player.Wait(1.5f);
        const float heldAt = vehicle.Position().x;
        player.Wait(0.5f);
        CHECK(std::abs(vehicle.Position().x - heldAt) < 0.1f);
        FlashbackMgr::Instance().Abort();
        CHECK(player.Robot().IsLock(Locked::Skill) == doArmsRest);
    }
}

TEST_CASE("a pod takes him out of the walker") {
    Player player("taken_drivers");
    kWalker.bring({-12, 2});
    AwaitWalker(player);
    // The pod is put where the walker stands, so it takes him straight from the seat.
    Instantiate(*Resources::Load<Template>("Blueprints/Works/PodRide"), {-12, 1.6f}).SetName("Ride");
    player.Find<PlayerBirthCabin>("Ride").InTest();
    player.Wait(0.5f);
    CHECK(player.IsIn(StateType::PlayerInBirthCabin));
    // Being in the pod's state is not enough: no vehicle may count him as its driver any more.
    CHECK_FALSE(VehiclesController::Around(player.Robot()));
}

TEST_CASE("the walker carries him through the areas that take him out of the others") {
    Player player("taken_drivers");
    VehiclesController& walker = kWalker.bring({-12, 2});
    AwaitWalker(player);
    // Both areas are active at once and lie before x 3, so one drive passes through both.
    for (const char* area : {"Scene", "Field"}) player.Find(area).SetActive(true);
    player.Walk(kRight, {"it is through", [&] { return walker.Position().x > 3; }});
    // Reaching the place is not proof by itself, he must also still be the driver.
    CHECK(walker.IsDrive());
}

} // namespace taken_drivers_tests
