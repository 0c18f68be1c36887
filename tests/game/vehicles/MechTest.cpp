/*
 * Puts a pilot into the mech and checks how it moves, carries a huge box, jets, sprints, uses
 * consoles and gives him back. Most tests take the same room, where the robot starts at x -14, the
 * mech at -11 and the box at -5, and many expected numbers follow from these places. The tests act
 * through the player's keys, or call a state, a motor or Die directly where a scene would step in.
 * Two shared checks close many of them: one for listener, camera and game UI, and one that also
 * asks whether the robot is wholly himself again on foot.
 */
#include <doctest/doctest.h>

#include <set>

#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/sound/Player.h"
#include "engine/sound/SoundListener.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/movables/HugeBoxInteractive.h"
#include "game/levels/flow/LevelManager.h"
#include "game/states/mecha/MechaMoveStates.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInMech.h"

using namespace game;
using namespace journey;

namespace mech_tests {

// Drops z, so that distances are measured in the plane of play.
Vector2 PlaceOf(const Player& player, const char* name) {
    return Vector2(player.Find(name).GetTransform().Position());
}

void CheckEarsAndCamera(Player& player) {
    // The camera gets a second to catch up before it is compared with the player's place.
    player.Wait(1);
    const auto ears = SceneObject::FindAll<SoundListener>();
    // This must stop the test on failure, because the next line indexes both entries.
    REQUIRE(ears.size() == 2); // one is the camera's
    // The order of the search is not relied on: if the first listener hangs below a camera rig,
    // the second is the player's own, otherwise the first is.
    const Ref<SoundListener> own = ears[ears[0]->GetAbove<CameraRig>() ? 1 : 0];
    CHECK(Distance(Vector2(own->GetTransform().Position()), player.Place()) < 0.6f);
    // A target left behind by boarding or leaving would make this 2.
    CHECK(CameraRig::Current()->TargetCount() == 1);
    CHECK(std::abs(CameraRig::Current()->Place().x - player.Place().x) < 1.1f); // its window
    CHECK(UIManager::Instance().GetUI<GameUI>()->IsActive());
}

// Takes a second, since it runs the check above first. After that nothing of the ride may remain:
// no lock, no hidden model, no parent, no vehicle type and no driven mech.
void CheckOnFoot(Player& player) {
    CheckEarsAndCamera(player);
    CHECK(player.Robot().Locks() == Locked::Null);
    CHECK(player.Robot().m_Animators()->IsActive());
    CHECK(!player.Robot().GetTransform().Parent());
    CHECK(player.Robot().Data->m_VehiclesType == CharacterType::Zephrin);
    CHECK(!Mech().IsDrive());
}

TEST_CASE("mech: it pushes, carries and throws a huge box, and jets onto a ledge") {
    for (const int rate : {30, 60}) {
        CAPTURE(rate);
        Player player("tryout/mech", rate);
        BoardMech(player);
        Push(player, "Box", Until(-1));
        // The box is 1.8 wide and high, so 0.9 is its half width and 1.3 the mech's share of the
        // distance. The tolerance is about 0.16.
        CHECK(PlaceOf(player, "Box").x - Mech().Position().x == doctest::Approx(0.9 + 1.3).epsilon(0.05));

        Lift(player, "Box");
        DriveTo(player, -6);
        // The mech has turned to the left, and its load must have changed sides with it.
        CHECK(PlaceOf(player, "Box").x < Mech().Position().x);
        SetDown(player);
        CHECK(PlaceOf(player, "Box").y == doctest::Approx(0.9).epsilon(0.05));

        Lift(player, "Box");
        MechJumpTo(player, -3, kTwice);
        player.Steer(kRight);
        player.Wait(7);
        // The wall is at 14, so the middle of the box can come no nearer than 13.1.
        CHECK(PlaceOf(player, "Box").x == doctest::Approx(14 - 0.9).epsilon(0.01)); // the wall stops its load
        // Going back to 7 and then right to 9 turns the mech towards the ledge again before it
        // throws.
        DriveTo(player, 7);
        DriveTo(player, 9);
        Throw(player);
        player.Wait(2);
        // Resting on the floor the box has its middle at 0.9, so more than 2.4 means that it lies
        // on the ledge.
        CHECK(PlaceOf(player, "Box").y > 2.4f);

        DriveTo(player, 12.5);
        MechJumpTo(player, 14.6, kTwice);
        CHECK(Mech().Position().y > 2.3f);
        CheckEarsAndCamera(player);
    }
}

TEST_CASE("mech: each flight ends with one landing that is heard, and nothing else does") {
    Player player("tryout/mech");
    // A sound is seen in many frames while it plays. The set keeps its id once, so the size counts
    // landings and not frames.
    std::set<sound::PlayingId> landings;
    player.AfterFrame = [&](double) {
        // Stop serves as a way to visit the voices: its predicate is asked about them, and as it
        // returns false none is stopped.
        sound::Player::Current().Stop([&](const sound::Voice& voice) {
            if (voice.Name() == "Play_event_mechaGroundLow") landings.insert(voice.id);
            return false; // it only looks
        });
    };
    // The jet needs a second press in the air: the first one takes the mech off the ground, the
    // key is let go for 0.2 s, then it is held until the given state begins.
    const auto fireJet = [&](StateType jet) {
        player.Hold(Key::Space);
        player.Wait({"it rises", [] { return !Mech().m_Motor2D->IsGrounded(); }}, 2);
        player.Release(Key::Space);
        player.Wait(0.2f);
        player.Hold(Key::Space);
        player.Wait({"its jet burns", [&] { return MechIsIn(jet); }}, 2);
        player.Release(Key::Space);
    };
    BoardMech(player);
    CHECK(landings.empty());
    MechJumpTo(player, -9);
    CHECK(landings.size() == 1);
    MechJumpTo(player, -11, kTwice);
    player.Wait(2);
    CHECK(landings.size() == 2);
    Lift(player, "Box");
    MechJumpTo(player, -9, kTwice);
    player.Wait(2);
    CHECK(landings.size() == 3);
    // With a load the jet is a state of its own, so HoldAirJet is expected here and AirJet after
    // the box is set down.
    fireJet(StateType::HoldAirJet);
    player.Wait({"it falls", [] { return MechIsIn(StateType::Hold); }}, 2);
    player.Hold(Key::Space); // a jump in the air
    player.Wait(0.1f);
    player.Release(Key::Space);
    player.Wait(3);
    // Jet, fall and the extra jump in the air are one flight, so the count goes up by just one.
    CHECK(landings.size() == 4);

    SetDown(player);
    fireJet(StateType::AirJet);
    player.MayDie();
    // He dies while the jet burns. That flight has no landing, and neither the revival nor the
    // next boarding may sound like one, so the count stays at 4.
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    BoardMech(player);
    CHECK(landings.size() == 4);
}

TEST_CASE("mech: it hears a key in the same step as its pilot") {
    const auto hears = [](CharacterController& who) { return who.m_Input->CharacterAction().right; };
    Player player(300302); // here the mech was there first
    BoardMech(player);
    // The walk ends as soon as the robot's input shows the key. The mech is asked without another
    // step, so a delay of a single frame would fail.
    player.Walk(kRight, {"he hears it", [&] { return hears(player.Robot()); }});
    CHECK(hears(Mech()));
}

TEST_CASE("mech: after twenty rides all is as before") {
    Player player("tryout/mech", 30);
    for (int ride = 0; ride < 20; ++ride) {
        BoardMech(player);
        // Even rides go to -9 and odd ones to -11, so the mech really moves each time. What a ride
        // leaves behind would add up over the twenty.
        DriveTo(player, ride % 2 ? -11 : -9);
        CheckEarsAndCamera(player);
        LeaveMech(player);
        CHECK(Distance(player.Place(), Vector2(Mech().Position())) < 0.1f);
        CheckOnFoot(player);
    }
}

TEST_CASE(
    "mech: a death at any moment leaves the robot at his checkpoint, and mech and box in their places") {
    // Holds the key until the mech is in the given state and for 0.5 s more, so that death comes
    // in the middle of the action and not at its edge.
    const auto hold = [](Player& player, Key key, StateType until) {
        player.Hold(key);
        player.Do(
            "the moment", [=] { return MechIsIn(until); }, 10);
        player.Wait(0.5f);
        player.Release(key);
    };
    // Each entry brings the player into one moment and returns there. The loop below does the
    // dying and the checks, so a new moment needs only a line here.
    const std::pair<const char*, std::function<void(Player&)>> moments[] = {
        {"getting in", [&](Player& p) { p.WalkTo(-11.5), hold(p, kUseKey, StateType::Steer); }},
        {"getting out", [&](Player& p) { BoardMech(p), p.Wait(0.1f), hold(p, kUseKey, StateType::Steer); }},
        {"jumping", [&](Player& p) { BoardMech(p), hold(p, Key::Space, StateType::Jump); }},
        {"pushing", [&](Player& p) { BoardMech(p), hold(p, Key::D, StateType::PullAndPush); }},
        {"lifting",
         [&](Player& p) { BoardMech(p), Push(p, "Box", Until(-4)), hold(p, kUseKey, StateType::Take); }},
        {"carrying", [&](Player& p) { BoardMech(p), Lift(p, "Box"), DriveTo(p, -9); }},
        {"throwing", [&](Player& p) { BoardMech(p), Lift(p, "Box"), hold(p, kUseKey, StateType::HoldToss); }},
    };
    // One player goes through all moments in turn, so each also starts from what the revival
    // before it restored.
    Player player("tryout/mech", 30);
    for (const auto& [name, reach] : moments) {
        INFO(std::string(name));
        reach(player);
        player.MayDie();
        player.Robot().Die(DieType::Press); // the quickest one
        player.AwaitRevival();
        CheckOnFoot(player);
        CHECK(player.Place().x == doctest::Approx(-14));
        CHECK(Distance(Vector2(Mech().Position()), {-11, 0}) < 0.1f);
        CHECK(Distance(PlaceOf(player, "Box"), {-5, 0.9f}) < 0.1f);
        CHECK(!Mech().IsDie());
        // The load changes the mech's pressure level, so a box still counted after the revival
        // would show here.
        CHECK(Mech().pressLv == PressLv::Lv3);
        // If the two colliders still ignored each other, the mech would walk through the box
        // instead of pushing it.
        CHECK(!Mech().Get<BoxCollider>()->Ignores(*player.Find("Box").Get<BoxCollider>()));
    }
}

TEST_CASE("mech: a huge box that falls fast or burns throws the pilot out") {
    Player player("tryout/mech");
    ItemController& box = player.Find<ItemController>("Box");
    BoardMech(player);
    bool isFatal = true;
    Vector2 velocity;
    // The whole test runs once for each subcase. The burning box keeps the same starting velocity
    // as the slow one, so only the fire can make the difference between them.
    SUBCASE("fast") { velocity.y = -25; }
    SUBCASE("slow") { isFatal = false; }
    SUBCASE("burning") { dynamic_cast<ItemCharacterData&>(*box.Data).Burning(); }
    box.GetTransform().SetPosition(Mech().Position() + Vector3(0, 5));
    box.m_rigidbody->SetVelocity(velocity);
    player.Wait(1);
    // Reads as: he still drives exactly when the box was not fatal.
    CHECK(Mech().IsDrive() != isFatal);
    if (isFatal) CheckOnFoot(player);
}

TEST_CASE("mech: the robot cannot move a huge box") {
    Player player("tryout/mech");
    player.Steer(kRight);
    player.Wait(4);
    // In 4 s he reaches the box and goes on pressing. The tolerance is 0.01 times 6, so the box
    // may shift by 0.06 at most.
    CHECK(PlaceOf(player, "Box").x == doctest::Approx(-5).epsilon(0.01));
}

TEST_CASE(
    "mech: dropped into a room it wakes 4 s after its landing, and is the only one until the level ends") {
    Player player("empty_stage");
    const Template& blueprint = *Resources::Load<Template>("Character/Vehicles/Mecha_B");
    Instantiate(blueprint, Vector3(4, 3));
    // The second mech comes into a room that already has one. The checks below want a single one
    // left, the first, at x 4.
    Instantiate(blueprint, Vector3(8, 3));
    player.Wait({"it has landed", [] { return Mech().Position().y < 0.05f; }});
    // The waits lie on both sides of the 4 s: at 3.8 it still sleeps, at 4.2 it is awake.
    player.Wait(3.8f);
    CHECK(!Mech().IsActivate());
    player.Wait(0.4f);
    CHECK(MechIsIn(StateType::Activated));
    CHECK(Distance(Vector2(Mech().Position()), {4, 0}) < 0.1f);
    CHECK(SceneObject::FindAll<MechaController>().size() == 1);

    BoardMech(player);
    // The level ends with the pilot aboard, so the mech has to go together with its driver.
    // Waiting for the camera rig to vanish shows when the level is gone.
    LevelManager::Instance().QuitLevel(true);
    player.World().RunUntil([] { return !CameraRig::Current(); });
    CHECK(!MechaController::isExist());
    CHECK(SceneObject::FindAll<SpriteAnimators>(true).empty());
}

TEST_CASE("mech: a fall in it does not count against the robot when he gets out") {
    Player player("tryout/mech");
    BoardMech(player);
    // A fall from a height of 20, ended well within the 3 s. The robot must then be in Idle, and
    // not in a state that answers the fall.
    Mech().m_Motor2D->Teleport({-11, 20});
    player.Wait(3);
    LeaveMech(player);
    CHECK(player.IsIn(StateType::Idle));
    CheckOnFoot(player);
}

TEST_CASE("mech: it stands on a huge box, jumps there, and pushes one up to a wall") {
    Player player("tryout/mech");
    BoardMech(player);
    DriveTo(player, -8);
    MechJumpTo(player, "Box", kTwice);
    MechJumpTo(player, "Box");
    // The top of the box is at twice 0.9, and the second jump must end there again.
    CHECK(Mech().Position().y == doctest::Approx(1.8).epsilon(0.03));
    DriveTo(player, -9);
    Push(player, "Box", Until(12.5));
    // The key stays down for 2 s after the box has come near the wall, so the mech presses against
    // it and the box must neither jam early nor be forced in.
    player.Steer(kRight);
    player.Wait(2);
    CHECK(Distance(PlaceOf(player, "Box"), {13, 0.9f}) < 0.15f);
}

TEST_CASE("mech: it does not press the huge box below it through the floor") {
    Player player("tryout/mech", 50);
    BoardMech(player);
    // With a half width of 0.9 its right side is at 13.98, just short of the wall at 14, and its
    // top at 1.82, just below the mech's feet at 1.85.
    player.Find("Box").GetTransform().SetPosition({13.08f, 0.92f}); // beside the wall
    Mech().m_Motor2D->Teleport({13.4f, 1.85f});
    player.Wait(4);
    CHECK(PlaceOf(player, "Box").y == doctest::Approx(0.9).epsilon(0.05));
    // The same is checked once more with nobody at the controls.
    Mech().Drive(false, player.Robot()); // as a fire throws him out
    player.Wait(4);
    CHECK(PlaceOf(player, "Box").y == doctest::Approx(0.9).epsilon(0.05));
}

TEST_CASE("mech: it pushes a huge box over a hill, and rides a platform with it") {
    Player player("mech_slope");
    BoardMech(player);
    Push(player, "Box", Until(12));
    Lift(player, "Box");
    DriveTo(player, 18);
    Messages::SendTo(player.Find("Platform"), "MSG_ACTIVATE", true);
    player.Wait({"it is up", [] { return Mech().Position().y > 3.9f; }}, 15);
    // It was left at 18 and is not steered, so the platform itself takes it about 3 to the right
    // on the way up.
    CHECK(std::abs(Mech().Position().x - 21) < 0.5f);
    // The box must keep its carried place before the mech, in height as well, so the ride may not
    // shake it loose.
    CHECK(Distance(PlaceOf(player, "Box"), player.Place() + Vector2(1.8f, 0.75f)) < 0.2f);
}

TEST_CASE("mech: a scene that takes the robot gets him out of it, and it drops its load") {
    Player player("tryout/mech");
    BoardMech(player);
    // The state is set on the robot, not on the mech, so the mech has to notice by itself that its
    // pilot is gone.
    player.Robot().m_StateManager->SwitchState(StateType::Idle);
    CheckOnFoot(player);
    BoardMech(player);
    Lift(player, "Box");
    player.Robot().m_StateManager->SwitchState(StateType::Idle);
    // The load needs time to fall from the mech's arms to the floor, where its middle is at 0.9.
    player.Wait(1.5f);
    CheckOnFoot(player);
    CHECK(PlaceOf(player, "Box").y < 1);
}

TEST_CASE("mech: at full gravity its jumps fail, and it walks on as fast as before") {
    Player player("tryout/mech");
    BoardMech(player);
    Util::GlobalData().SetGravityPercent(1);
    player.Tap(Key::Space);
    CHECK(MechIsIn(StateType::Jump));
    player.Wait({"it gives up", [] { return MechIsIn(StateType::Idle); }}, 1);
    player.Walk(kLeft, Until(-12));
    player.Tap(Key::Space);
    // From a standstill the attempt begins as Jump and ends in Idle, but from a walk it is
    // JumpFail. The left key is still down from the walk above.
    CHECK(MechIsIn(StateType::JumpFail));
    player.Wait(0.5f);
    // Half a second into the failure it goes at half of its walking speed, 1.7 of 3.4, and at 1.1
    // s at the full speed again.
    CHECK(Mech().m_Motor2D->Velocity().x == doctest::Approx(-1.7).epsilon(0.05));
    player.Wait(0.6f);
    CHECK(Mech().m_Motor2D->Velocity().x == doctest::Approx(-3.4).epsilon(0.05));
}

TEST_CASE("mech: it takes hold of a button and a crank, and lets go again") {
    Player player("tryout/mech");
    BoardMech(player);
    for (const auto& [console, use] :
         {std::pair("Button", StateType::Interact), {"Crank", StateType::RotateSwitch}}) {
        DriveTo(player, {console, 0.7f});
        // The hold lasts only as long as the key: the state must still be there to be left when it
        // is released, and no lock may stay.
        player.Hold(kUseKey);
        player.Wait({"it uses it", [use] { return MechIsIn(use); }}, 2);
        player.Wait(0.5f);
        player.Release(kUseKey);
        player.Wait({"it lets go", [use] { return !MechIsIn(use); }}, 2);
        CHECK(Mech().Locks() == Locked::Null);
    }
}

TEST_CASE("mech: only a charge between 1 and 3 s makes it sprint") {
    // Pairs of charge time and distance: 0.5 s is too short and 3.5 s too long, so both give 0,
    // while 2 s gives 15.
    for (const auto& [charge, way] : {std::pair(0.5f, 0.0f), {2.0f, 15.0f}, {3.5f, 0.0f}}) {
        CAPTURE(charge);
        Player player("tryout/mech");
        // The box stands at -5, in the way of a sprint from -11 to 4.
        player.Find("Box").SetActive(false);
        BoardMech(player);
        Mech().m_StateManager->SwitchState(StateType::Sprint);
        player.Hold(kUseKey);
        player.Wait(charge);
        player.Release(kUseKey);
        player.Wait({"it stops", [] { return MechIsIn(StateType::Idle); }}, 2);
        // The start is at -11, so adding 11 gives the way covered: an end at 4 gives 15, and 15 -
        // 15 = 0.
        CHECK(std::abs(Mech().Position().x + 11 - way) < 0.7f);
        CHECK(Mech().Locks() == Locked::Null);
    }
}

TEST_CASE("mech: a collision ends a sprint, with a skid or with 2 s of dizziness") {
    for (const bool damaged : {true, false}) {
        CAPTURE(damaged);
        Player player("tryout/mech");
        player.Find("Box").SetActive(false);
        BoardMech(player);
        Mech().m_StateManager->SwitchState(StateType::Sprint);
        player.Hold(kUseKey);
        player.Wait(2);
        player.Release(kUseKey);
        // The sprint gets a moment to pick up before it is cut short.
        player.Wait(0.2f);
        const float hitAt = Mech().Position().x;
        // The collision is reported by hand, which makes both outcomes possible without an
        // obstacle.
        Mech().m_StateManager->FinState<MechaSprintState>(StateType::Sprint)->Collide(damaged);
        player.Wait(1.5f);
        // After 1.5 s only the skid is over. The dizziness ends between this check and the next
        // one, at 2.2 s.
        CHECK(MechIsIn(StateType::Idle) == damaged);
        player.Wait(0.7f);
        CHECK(MechIsIn(StateType::Idle));
        if (damaged) CHECK(Mech().Position().x - hitAt < 4); // else it is the wall that stops it
        CHECK(Mech().Locks() == Locked::Null);
    }
}

// A stand for the box that agrees to nothing but a load being put in, and counts how often that
// happens.
class TestSocket final : public InteractiveItem {
    COMPONENT(TestSocket, InteractiveItem)
public:
    int puts = 0;

    using InteractiveItem::CanInteract;
    bool CanInteract(InteractiveType question, Sender) override { return question == InteractiveType::PutIn; }
    void StartInteract(InteractiveType request, Sender mech) override {
        if (request != InteractiveType::PutIn) return;
        ++puts;
        // The socket takes the load out of the mech's arms itself. Otherwise the mech would go on
        // holding it after the put.
        mech->Data->RemoveHoldObj(InteractiveType::PutDown);
    }
};
COMPONENT_FIELDS(TestSocket) {}

TEST_CASE("mech: at a socket the button puts its load in, and the socket stays in its place") {
    Player player("tryout/mech");
    BoardMech(player);
    Lift(player, "Box");
    SceneObject& wall = SceneObject::Create("Socket");
    // Before the mech at the height of its arms, relative to where it stands, so that the socket
    // is within reach wherever the lift ended.
    const Vector3 place = Mech().Position() + Vector3(0.9f, 1.4f);
    wall.GetTransform().SetPosition(place);
    wall.SetLayer(Layers::Number("Interaction"));
    wall.GetOrAdd<BoxCollider>();
    // A trigger can be found but does not block or push the mech.
    wall.Get<BoxCollider>()->SetTrigger(true);
    const Ref<TestSocket> socket = wall.GetOrAdd<TestSocket>();
    const Ref<ItemController> character = wall.GetOrAdd<ItemController>();
    // The type is set before Init, so that Init already sees a socket.
    character->m_Type = CharacterType::Socket;
    character->Init();
    SetDown(player);
    CHECK(socket->puts == 1);
    // The wall is an item too, so the button might have acted on it instead of on the load. It
    // must not have moved.
    CHECK(Distance(wall.GetTransform().Position(), place) < 0.01f);
    CHECK(Mech().Locks() == Locked::Null);
}

TEST_CASE("mech: it stands ready at what lies low before its feet") {
    Player player("tryout/mech");
    BoardMech(player);
    SceneObject& thing = SceneObject::Create("Thing");
    // Only 0.1 above the floor and scaled down to a fifth, so the search for things must reach
    // right down to the feet.
    thing.GetTransform().SetPosition(Mech().Position() + Vector3(1.2f, 0.1f));
    thing.SetLayer(Layers::Number("Interaction"));
    thing.Add<BoxCollider>().SetTrigger(true);
    thing.GetTransform().SetLocalScale({0.2f, 0.2f, 1});
    thing.Add<TestSocket>();
    player.Wait(0.5f);
    CHECK(MechIsIn(StateType::PrepareInteract));
}

} // namespace mech_tests
