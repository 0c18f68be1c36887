/*
 * Drives a robot through a level of boxes and checks how they are pushed, pulled, stacked,
 * dropped, reset, burnt and weighed by a pressure plate. Most cases put boxes and robot in place
 * by hand, steer or use Push and Pull, let some time pass and then compare positions. The numbers
 * recur: a box on the ground has its centre at 0.62, one on top of it at 1.84, and the floor below
 * the ledge lies at -1.2. Each case, and each row of a table, starts a new Player, so the level
 * begins afresh.
 */
#include <doctest/doctest.h>

#include "engine/physics/Physics.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/interactives/powered/PressSwitchInteract.h"
#include "tests/journey/PlayerAtBoxes.h"

using namespace journey;
using namespace game;

namespace {

Vector2 PlaceOf(Player& player, const char* name) {
    return Vector2(player.Find(name).GetTransform().Position());
}

// Moves a box at once and does not wait; it settles during the next Wait or PutRobot.
void PutBox(Player& player, const char* name, Vector2 place) {
    player.Find(name).GetTransform().SetPosition(place);
}

// Sets the robot down elsewhere without a walk, clearing the motor's ground and fall data first.
// The wait of 0.7 seconds lets him, and boxes moved just before, come to rest.
void PutRobot(Player& player, Vector2 place) {
    player.Robot().m_Motor2D->ResetDynamicGroundInfo(place);
    player.Robot().m_Motor2D->ResetHighFalling();
    player.Wait(0.7f);
}

// Nothing solid reaches deeper into it than a step's way.
bool IsClear(Player& player, const char* name) {
    // Boxes stack 1.22 apart, so a square of 1.04 leaves about 0.09 free on each side. The one hit
    // allowed is the box itself; a second means that something reaches into it.
    const Transform& box = player.Find(name).GetTransform();
    const auto hits = Physics::BoxCastAll(Vector2(box.Position()), {1.04f, 1.04f}, box.EulerAngles().z, {}, 0,
                                          {LayerMgr::Ground2Mask(), false});
    return hits.size() == 1;
}

// The count lives inside the function, hence mutable. It answers true on the call after the given
// number: After(2) says no twice, then yes.
Until After(int frames) {
    return {"some time has gone", [frames]() mutable { return --frames < 0; }};
}

} // namespace

TEST_CASE("boxes: down a slope, onto another, under a beam, off a ledge and against a wall") {
    // The same way is played at two frame rates, since contacts must not depend on how many
    // pictures are drawn.
    for (const int framesPerSecond : {30, 60}) {
        Player player("tryout/boxes", framesPerSecond);
        int framesInside = 0;
        player.AfterFrame = [&](double) {
            // Adds one for each frame in which either box overlaps something; the total is checked
            // only at the end, so a brief overlap counts too.
            framesInside += !IsClear(player, "Box") || !IsClear(player, "Lower");
        };

        Push(player, "Box", Until(-12));
        player.Wait(1);
        CHECK(PlaceOf(player, "Box").x < -11.7f); // it rests on the slope
        Pull(player, "Box", Until(-16.5));
        Push(player, "Box", Until("Lower"));
        player.Wait(1);
        // Lying on the other one, its centre is one box height above 0.62.
        CHECK(PlaceOf(player, "Box").y == doctest::Approx(1.83).epsilon(0.02));

        player.JumpTo("Box", kTwice);
        player.WalkTo(-1);
        // The lower box feels one load on top; when the beam has swept it off, the level is back
        // at Lv1.
        CHECK(player.Find<CharacterController>("Lower").pressLv == PressLv::Lv2);
        Pull(player, "Lower", Until("Plate"));
        // The upper box rides along by itself and may slip by at most 0.2.
        CHECK(std::abs(PlaceOf(player, "Box").x - PlaceOf(player, "Lower").x) < 0.2f);
        player.Wait(0.5f);
        CHECK(player.Find<PressSwitchInteract>("Plate").IsPressed());

        Pull(player, "Lower", Until(8.5)); // the beam sweeps the upper one off
        CHECK(PlaceOf(player, "Box").x < 6.2f);
        CHECK(!player.Find<PressSwitchInteract>("Plate").IsPressed());
        CHECK(player.Find<CharacterController>("Lower").pressLv == PressLv::Lv1);

        Pull(player, "Lower", Until(9.7));
        ClimbOnto(player, "Lower");
        player.WalkTo(8);
        Push(player, "Lower", {"it falls", [&] { return PlaceOf(player, "Lower").y < 0; }});
        player.Wait(1.5f);
        // Takes him to the far side on the lower floor, so that he can push the box back against
        // the ledge it fell from.
        PutRobot(player, {17, -1.2f});
        Push(player, "Lower", Until(11.8));
        // Keeps pushing though the box can go no further, for two seconds at 30 frames and one at
        // 60. It must not sink into the wall, and he must not lose his grip.
        Push(player, "Lower", After(60));
        CHECK(PlaceOf(player, "Lower").x > 11.59f);
        CHECK(player.IsIn(StateType::PullAndPush));
        CHECK(framesInside == 0);
    }
}

TEST_CASE("boxes: what lies on one or stands before it sets its speed, and his hands stay on it") {
    // The rows are: the box alone, 4.25 - 1 = 3.25; one box on top, 4.25 - 2 = 2.25, and that
    // halved; two on top, which he cannot move; and one standing right before it, which blocks it.
    const struct {
        Vector2 second, third;
        float speed; // he walks at 4.25, and each level of weight takes 1
    } cases[] = {{{20, 0.62f}, {22, 0.62f}, 3.25f},
                 {{-1, 1.84f}, {22, 0.62f}, 2.25f / 2},
                 {{-1, 1.84f}, {-1, 3.06f}, 0},
                 {{0.27f, 0.62f}, {22, 0.62f}, 0}};
    for (const auto& [second, third, speed] : cases) {
        Player player("tryout/boxes");
        PutBox(player, "Lower", {-1, 0.62f});
        PutBox(player, "Box", second);
        PutBox(player, "ExBox", third);
        PutRobot(player, {-3, 0});
        player.Steer(kRight);
        // Gives him time to reach the box and get up to speed before measuring begins.
        player.Wait(0.6f);
        const float from = PlaceOf(player, "Lower").x;
        player.Wait(0.5f);
        // The way covered in half a second, doubled, is the speed. For a speed of 0 the check
        // still allows about 0.04, because doctest adds 1 to the value before it applies epsilon.
        CHECK((PlaceOf(player, "Lower").x - from) * 2 == doctest::Approx(speed).epsilon(0.04));

        const IKManager& arms = *player.Robot().m_ModelController->m_ikMgr;
        // The point lies on the side of the box that faces him, 0.6 left of its centre and 0.24
        // below it.
        const Vector2 hold = PlaceOf(player, "Lower") + Vector2(-0.6f, -0.24f);
        for (const Ref<Transform>& palm : {arms.LeftPalm, arms.RightPalm})
            CHECK(Distance(Vector2(palm->Position()), hold) < 0.06f);
    }
}

TEST_CASE("boxes: however a grip ends, he is free") {
    // Each entry breaks the grip in another way; the functions capture nothing, so they fit a
    // plain function pointer.
    const std::pair<const char*, void (*)(Player&)> ends[] = {
        {"a jump", [](Player& player) { player.Tap(Key::Space); }},
        {"a reset", [](Player& player) { player.Find<BoxInteractive>("Box").ResetState(); }},
        {"the box is gone", [](Player& player) { Destroy(player.Find("Box")); }},
        {"a belt",
         [](Player& player) {
             player.Find<ItemController>("Box").AddExternalVelocity({3, 0});
         }},
        {"a death", [](Player& player) {
             player.Robot().Die(DieType::DirArea);
             player.AwaitRevival();
         }}};
    for (const auto& [name, end] : ends) {
        INFO(std::string(name));
        Player player("tryout/boxes");
        player.Walk(kRight, {"he pushes", [&] { return player.XOf("Box") > -17; }});
        player.Steer(0);
        // Called with no Wait after the steering stops, so that the grip is ended by this and not
        // by time passing.
        end(player);
        player.Wait(2);
        CHECK(!player.IsIn(StateType::PullAndPush));
        // A lock or a hand still bound to the box would hamper him long after the grip is over, so
        // both are checked besides the state.
        CHECK(player.Robot().Locks() == Locked::Null);
        CHECK(!player.Robot().m_ModelController->m_ikMgr->GetIk(IKType::Left)->Enabled());
        CHECK(player.IsOnGround());
    }
}

TEST_CASE("boxes: a reset in mid-fall, an exchange, water and fire") {
    Player player("tryout/boxes");
    BoxInteractive& box = player.Find<BoxInteractive>("Box");
    const Vector2 start = PlaceOf(player, "Box");
    PutBox(player, "Box", {0, 12});
    // The box also spins as it falls, so the reset has to stop its motion and not just move it
    // back.
    box.Rig().SetAngularVelocity(90);
    player.Wait(0.8f);
    box.ResetState();
    player.Wait(1);
    CHECK(Distance(PlaceOf(player, "Box"), start) < 0.02f);

    box.StartInteract(InteractiveType::ExchangeLock, player.Robot());
    box.StartInteract(InteractiveType::ExchangeExec, player.Robot());
    player.Wait(1);
    // The two have changed places: the box is at -20 at its old height, and the robot stands where
    // the box was.
    CHECK(Distance(PlaceOf(player, "Box"), {-20, start.y}) < 0.1f);
    CHECK(Distance(player.Place(), {start.x, 3.3f}) < 0.1f);

    box.Rig().SetAngularVelocity(90);
    box.Character().SetEnvironment(Environment::Water, true);
    // Water stops the spin at once, while the weaker gravity is only checked a moment later.
    CHECK(box.Rig().AngularVelocity() == 0);
    player.Wait(0.1f);
    CHECK(box.Rig().GravityScale() == 0.5f);
    box.Character().SetEnvironment(Environment::Water, false);
    CHECK(box.Rig().LinearDrag() == 0);

    CHECK(player.Find<CharacterController>("ExBox").pressLv == PressLv::Lv2); // under its weight
    // One box is lit through its component and the other through its data; ResetState() has to put
    // out both.
    player.Find<BoxInteractive>("ExBox").Burning();
    static_cast<ItemCharacterData&>(box.Data()).Burning();
    // Must be said before he walks into the fire, as his death is wanted here.
    player.MayDie();
    player.Steer(kLeft);
    player.Do(
        "walk into the fire", [&] { return player.Robot().IsDie(); }, 3);
    CHECK(player.Robot().Data->dieType == DieType::Burning);
    for (const char* name : {"Box", "ExBox"}) {
        player.Find<BoxInteractive>(name).ResetState();
        CHECK(!static_cast<ItemCharacterData&>(*player.Find<ItemController>(name).Data).isBurning);
    }
    CHECK(!player.Find("/ExBox/Fire").IsActive());
}

TEST_CASE("press switch: he alone is too light, and a load that is destroyed lets it up") {
    Player player("tryout/boxes");
    const PressSwitchInteract& plate = player.Find<PressSwitchInteract>("Plate");
    PutRobot(player, {1.4f, 0});
    CHECK(!plate.IsPressed());
    PutBox(player, "Lower", {2.8f, 0.62f});
    player.Wait(0.1f);
    CHECK(!plate.IsPressed()); // the weight has to stay
    player.Wait(0.3f);
    CHECK(plate.IsPressed());
    // A destroyed box never moves off the plate, so the plate has to notice by itself that the
    // load is gone.
    Destroy(player.Find("Lower"));
    player.Wait(0.2f);
    CHECK(!plate.IsPressed());
}

TEST_CASE(
    "boxes: once restored, a box goes back to its marker, and a plate is down until he has been on it") {
    Player player("tryout/boxes");
    BoxInteractive& box = player.Find<BoxInteractive>("Lower");
    PressSwitchInteract& plate = player.Find<PressSwitchInteract>("Plate");
    // After this the box resets to its marker at -2 and no longer to where the level put it, and
    // the plate counts as pressed with nothing on it.
    box.RestoreToSavedStatus(1);
    plate.RestoreToSavedStatus(1);
    PutBox(player, "Lower", {9, 0.62f});
    box.ResetState();
    player.Wait(1);
    CHECK(Distance(PlaceOf(player, "Lower"), {-2, 0.62f}) < 0.02f);
    CHECK(plate.IsPressed());
    PutRobot(player, {2, 0});
    // Once he has stepped on the plate it works by weight again, and he alone is too light.
    CHECK(!plate.IsPressed());
}

TEST_CASE("press switch: he still weighs on it while he holds a box, until he has pushed on") {
    Player player("tryout/boxes");
    const PressSwitchInteract& plate = player.Find<PressSwitchInteract>("Plate");
    PutBox(player, "Lower", {2.6f, 0.62f});
    PutRobot(player, {1.4f, 0});
    // He holds the box with his feet still on the plate, and his weight has to count even though
    // he is in another state.
    Push(player, "Lower", Until(2.8));
    player.Wait(0.5f);
    CHECK(player.IsIn(StateType::PullAndPush));
    CHECK(plate.IsPressed());
    Pull(player, "Lower", Until(1.7));
    player.Wait(0.5f);
    CHECK(!plate.IsPressed());
}

TEST_CASE("boxes: a copy of the robot just stands before one") {
    Player player("tryout/boxes");
    PutBox(player, "Lower", {5, 0.62f});
    // The puppet stands 0.9 from the box, near enough to touch it, and must neither grip nor move
    // it.
    Instantiate(*Resources::Load<Template>("Blueprints/Puppet"), {4.1f, 0});
    player.Wait(1); // without a warning
    CHECK(player.XOf("Lower") == doctest::Approx(5).epsilon(0.01));
}

TEST_CASE("boxes: a falling one crushes him only when it is fast, else it tips off his head") {
    for (const bool isFast : {false, true}) {
        Player player("tryout/boxes");
        PutRobot(player, {8.5f, 0});
        // The box falls 0.4 beside his middle, so a slow one can tip over his head. The fast one
        // is given 22 downwards.
        PutBox(player, "Lower", {8.9f, 4});
        if (isFast) player.Find<BoxInteractive>("Lower").Rig().SetVelocity({0, -22});
        // Allows a death only in the fast round; in the other it would be an error.
        player.MayDie(isFast);
        player.Wait(isFast ? 0.5f : 4);
        CHECK(player.Robot().IsDie() == isFast);
        // Below 0.9 it lies on the ground and has not stayed on his head.
        if (!isFast) CHECK(PlaceOf(player, "Lower").y < 0.9f);
    }
}

TEST_CASE("boxes: who pulls one to an edge steps off, and lands unhurt") {
    Player player("tryout/boxes");
    PutBox(player, "Lower", {9, 0.62f});
    PutRobot(player, {10.4f, 0});
    Pull(player, "Lower", {"he falls", [&] { return player.Place().y < -0.3f; }});
    player.Wait(3);
    // His grip ends in the fall, and no lock may stay behind to hold him after he lands.
    CHECK(player.Robot().Locks() == Locked::Null);
    CHECK(IsClear(player, "Lower"));
    CHECK(player.Place().y == doctest::Approx(-1.2).epsilon(0.03));
}

TEST_CASE("boxes: one pushes a cart ahead of it") {
    Player player("tryout/boxes");
    PutBox(player, "Lower", {-1, 0.62f});
    PutBox(player, "Box", {0.27f, 0.62f});
    // The places are those of the row above in which the box before it blocks everything; as a
    // HandleCar it is pushed along instead.
    player.Find<BoxInteractive>("Box").PPObjType = PullAndPushObjType::HandleCar;
    PutRobot(player, {-3, 0});
    player.Steer(kRight);
    player.Wait(1);
    const float from = player.XOf("Box");
    player.Wait(1);
    CHECK(player.XOf("Box") - from > 0.5f);
}

TEST_CASE("boxes: he pushes one out of the corner where he just fits in behind it") {
    Player player("tryout/boxes");
    for (const char* name : {"ExBox", "Weight"}) Destroy(player.Find(name));
    PutBox(player, "Lower", {23, 0.62f});
    PutRobot(player, {23.8f, 1});
    // Makes sure that he has dropped into the gap behind the box; standing on top of it, he would
    // prove nothing.
    REQUIRE(player.Place().y < 0.1f);
    player.Steer(kLeft);
    player.Wait(1);
    CHECK(player.XOf("Lower") < 21);
}
