/*
 * Plays the robot through gusts, storms, ropes, claws, ziplines, water and a carrier, and checks
 * both what they do to him and that they let go of him. Condition writes his state as a text to
 * compare before and after, IntoGust brings him into the wind, and Kill takes him through a death
 * to his revival. The cases steer or teleport him, wait for a time or a condition, and then read
 * the mechanism's own values. Some take hold of the shared GlobalData, whose mask and camera flags
 * decide what counts as undisturbed play. Expected places depend on the rooms' layout.
 */
#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/base/Layers.h"
#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/scenery/FogSprite.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/sound/Player.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/ZephVerticalMove.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/areas/Water2DInteractive.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/mechanisms/environment/WindArea.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/mechanisms/ropes/ZpZipline.h"
#include "game/states/hero/ZephPropellerState.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOnRopes.h"
#include "tests/journey/PlayerOutdoors.h"
#include "tests/journey/PlayerWithArms.h"

using namespace game;
using namespace journey;
using doctest::Approx;

namespace wind_tests {

// All that wind, water and zipline change of him.
std::string Condition(Player& player) {
    // One text allows a single comparison, and a failure shows which part differs. His place is
    // left out, since he may well end up elsewhere. The voices are counted so that a wind or glide
    // sound that goes on playing is noticed too.
    CharacterController& robot = player.Robot();
    const auto fall = robot.GetBelow<ZephVerticalMove>();
    return fmt::format("gravity {} x {}, speed {}, wind {} {}, water {}, locks {}, {} sounds",
                       fall->Gravity(), fall->GetDescendingGravityMultiplier(), robot.Data->WalkSpeed(),
                       robot.Data->WindDir, robot.IsEnvironment(Environment::Wind),
                       robot.IsEnvironment(Environment::Water), int(robot.Locks()),
                       sound::Player::Current().VoiceCount());
}

// Returns after the revival, so the caller goes on with a living robot.
void Kill(Player& player) {
    player.Robot().Die(DieType::DirArea);
    player.AwaitRevival();
}

// He stops steering before the gust is awaited, so that his own steps do not work against it.
void IntoGust(Player& player) {
    player.Walk(kRight, Until(10));
    player.Steer(0);
    AwaitGust(player, kLeft);
}

TEST_CASE("outdoors: he leaves wind, water and zipline as he came, also by dying there") {
    const auto ontoLine = [](Player& player) { CatchZipline(player, "Zipline"); };
    const auto intoStorm = [](Player& player) { player.WalkTo(-6), AwaitGust(player, kLeft); };
    // Each row is a way in and a way out. The loop demands that the way in changes his Condition
    // and that the way out restores it.
    const struct {
        const char *name, *room;
        std::function<void(Player&)> enter, leave;
    } cases[] = {
        {"walks out of a gust", "wind", IntoGust, [](Player& p) { p.WalkTo(1); }},
        {"dies in a gust", "wind", IntoGust, Kill},
        {"the gust is reset", "wind", IntoGust, [](Player& p) { p.Find<WindArea>("Gust").ResetState(); }},
        {"the gust's room goes", "wind", IntoGust, [](Player& p) { Destroy(p.Find("Gust")); }},
        {"walks out of a storm", "wind", intoStorm, [](Player& p) { p.WalkTo(-33); }},
        {"dies in a storm", "wind", intoStorm, Kill},
        {"rides to the end", "zipline", ontoLine, [](Player& p) { p.Wait(Until(15.5)); }},
        {"dies before the glide is heard", "zipline", ontoLine, Kill},
        {"the line goes", "zipline", ontoLine, [](Player& p) { Destroy(p.Find("Zipline")); }},
        {"the line is switched off over the water", "zipline", ontoLine,
         [](Player& p) {
             // He has to be above the pool when the line lets him go; the cause of death below
             // proves that he fell into the water.
             p.Wait(Until(7));
             Messages::SendTo(p.Find<ZpZipline>("Zipline"), "MSG_ACTIVATE", false);
             p.AwaitRevival();
             CHECK(p.Robot().Data->dieType == DieType::Drowning);
         }},
    };
    for (const auto& [name, room, enter, leave] : cases) {
        INFO(std::string(name));
        Player player(fmt::format("tryout/{}", room), 30);
        // The reference is taken after 3 s, so that sounds and movements from his arrival are not
        // part of it.
        player.Wait(3);
        const std::string before = Condition(player);
        enter(player);
        // Without this a row would pass in which nothing has happened to him.
        CHECK(Condition(player) != before);
        leave(player);
        // Leaving takes a different time in each row, so it is polled for up to 10 s. The second
        // after that shows that the state lasts and was not met in passing.
        for (int second = 0; second < 10 && Condition(player) != before; ++second) player.Wait(1);
        player.Wait(1);
        CHECK(Condition(player) == before);
    }
}

TEST_CASE("wind: it is seen before it is felt, pushes him, rope and windsock, and spares him in a shelter") {
    Player player("tryout/wind");
    player.WalkTo("Shelter");
    const auto& gust = player.Find<WindArea>("Gust");
    const auto& fog = player.Find<FogSprite>("Gust");
    CHECK(fog.IsActive());
    // He is within the dust's half width, so it already covers him.
    CHECK(std::abs(fog.GetTransform().Position().x - player.Place().x) < fog.WorldBounds().extents.x);
    // The full wind is 40, so below 20 it has not reached half its strength while the dust is
    // already there.
    CHECK(std::abs(gust.GetCurWindSpeed()) < 20);
    CHECK(fog.HorizontalSpeed() > 0); // to the left
    player.Wait(2);
    CHECK(gust.GetCurWindSpeed() == Approx(-40));
    // In the shelter he stays at 7 under full wind. The margin is about 0.24, as doctest
    // multiplies epsilon by 1 plus the value: 0.03 * 8.
    CHECK(player.Place().x == Approx(7).epsilon(0.03));
    CHECK(player.Find<RopeScript>("Rope")._chainObjects.back()->Position().x < 12.5f);
    player.Picture("gust");

    // Outside the shelter the same gust takes him from 11 to less than 10 within a second.
    player.Walk(kRight, Until(11));
    player.Steer(0);
    player.Wait(1);
    CHECK(player.Place().x < 10);
    AwaitCalm(player);
    player.Wait(3);
    CHECK(gust.GetCurWindSpeed() == 0); // one gust only
    CHECK(!fog.IsActive());

    const Transform& sock = *player.Find("Windsock").GetTransform().FindChild("Sock");
    // The sock can be turned or mirrored, and the product covers both: -1 is stretched to the
    // left, 1 to the right, and near 0 it hangs down.
    const auto pointsTo = [&] { return sock.Right().x * sock.LocalScale().x; };
    CHECK(std::abs(pointsTo()) < 0.2f);
    player.WalkTo(-6);
    AwaitGust(player, kLeft);
    CHECK(player.Find<FogSprite>("Storm").IsActive()); // also when the dust was at hand
    player.Wait(0.5f);
    CHECK(pointsTo() == Approx(-1));
    AwaitGust(player, kRight);
    player.Wait(0.5f);
    CHECK(pointsTo() == Approx(1));
}

TEST_CASE("wind: a storm comes from each side in turn, and carries a jump") {
    Player player("tryout/wind");
    player.WalkTo(-8);
    AwaitGust(player, kLeft);
    const float from = player.Place().x;
    player.Jump(kTwice);
    // He is given no direction for the jump, so the way of more than 5 is the wind's work.
    CHECK(from - player.Place().x > 5);
    AwaitGust(player, kRight);
    player.Picture("storm");
}

TEST_CASE("wind: flying junk throws him, and he can walk again when he has landed") {
    Player player("tryout/wind");
    player.Robot().m_Motor2D->Teleport({32, 0.05f});
    // The lock on his movement is the sign of the hit: it is set when he is thrown and has to be
    // gone within 3 s.
    player.Walk(kRight, {"he is hit", [&] { return player.Robot().IsLock(Locked::Move); }});
    const float hitAt = player.Place().x;
    player.Wait({"he is free", [&] { return !player.Robot().IsLock(Locked::Move); }}, 3);
    CHECK(hitAt - player.Place().x > 2);
}

TEST_CASE("ropes: one in the wind counts his swings") {
    Player player("tryout/wind");
    // The gust is switched off so that the swings counted are those he makes himself.
    player.Find<WindArea>("Gust").Object().SetActive(false);
    player.WalkTo({"Rope", -1.5f});
    Grab(player, "Rope");
    const auto& record = player.Find<RopeShakeRecord>("Rope");
    CHECK(record.CurShakeNum == 0);
    SwingUp(player, "Rope", kRight, 2.2f);
    const int swings = record.CurShakeNum;
    CHECK(swings > 0);
    SwingUp(player, "Rope", kLeft, 2.2f);
    // Swinging over to the other side adds exactly one, however many were needed to get going.
    CHECK(record.CurShakeNum == swings + 1);
    JumpOff(player, kLeft);
    CHECK(player.Place().x < 9);
}

TEST_CASE("ropes: a claw is held by its end, and holds a box until he changes places with it") {
    Player player("tryout/zipline");
    player.WalkTo({"EmptyClaw", 1.5f});
    Grab(player, "EmptyClaw");
    const auto& hook = player.Find<RopeScript>("EmptyClaw");
    // He holds the last link of the chain, although he may have touched another one first.
    CHECK(hook.curChainObject == hook._chainObjects.back());
    CHECK(hook.curChainObject->rig->Mass() == 1);
    player.Picture("claw");
    JumpOff(player, kRight);

    auto& box = player.Find<BoxInteractive>("Box");
    CHECK(box.GetTransform().Position().y > 2);
    player.Robot().SetZephCom(SkillType::Exchange, true);
    player.WalkTo(-7.5);
    ExchangeWith(player, "Box");
    player.Wait(2);
    player.Picture("exchanged");
    // The box now lies where he stood, at x = -7.5, and he hangs on the chain in its place.
    CHECK(Distance(box.GetTransform().Position(), Vector3(-7.5f, 0.6f)) < 0.2f);
    CHECK(player.IsIn(StateType::OnChain));
    Kill(player);
    player.Wait(2);
    // His death also undoes the exchange: the box is as high again as at the beginning.
    CHECK(box.GetTransform().Position().y > 2);
}

TEST_CASE("ropes: one that blows by itself sways alike on slow and fast machines") {
    // Gives how far the chain's end is from its hook after 8 s. The time is the same at each frame
    // rate, so the results can be compared.
    const auto sway = [](int framesPerSecond) {
        Player player("tryout/zipline", framesPerSecond);
        const auto& hook = player.Find<RopeScript>("Claw");
        player.Wait(8);
        return hook._chainObjects.back()->Position().x - hook.GetTransform().Position().x;
    };
    const float usual = sway(50);
    // A rope that hangs still would make the ratios below meaningless.
    CHECK(std::abs(usual) > 0.02f);
    // For a ratio near 1 an epsilon of 0.1 allows about 0.2 to either side, as doctest adds 1 to
    // the value before it multiplies.
    CHECK(sway(25) / usual == Approx(1).epsilon(0.1));
    CHECK(sway(100) / usual == Approx(1).epsilon(0.1));
}

TEST_CASE("zipline: he gains its acceleration, and flies on at its end") {
    Player player("tryout/zipline", 50);
    CatchZipline(player, "Zipline");
    const Vector2 start = player.Place();
    player.Wait(1);
    // From rest, an acceleration of 5 takes him 5 * 1 * 1 / 2 = 2.5 in the first second.
    CHECK(Distance(player.Place(), start) == Approx(5.0f / 2).epsilon(0.08));
    player.Picture("zipline");
    player.Wait({"he lets go", [&] { return !player.IsIn(StateType::ZipLine); }});
    CHECK(player.Place().x == Approx(16).epsilon(0.03));
    // He keeps his speed when he lets go, instead of dropping from the end of the line.
    CHECK(player.Robot().m_Motor2D->Velocity().x > 8);
}

TEST_CASE("zipline: one that leads into the ground, a wall or a ledge sets him down there") {
    // The way is counted from the line's start at (3, 1.7). So {12, -2} ends at y = -0.3, below
    // the floor, and {-20, -1.6} is at about 0.9 when it passes the ledge at x = -7.
    const struct {
        const char* into;
        Vector3 way;
        float height; // at which he lands
    } cases[] = {{"the floor", {12, -2}, 0},
                 {"the floor, straight down", {0, -2}, 0},
                 {"a wall", {30, -1}, 0},
                 {"a ledge", {-20, -1.6f}, 0.2f}};
    for (const auto& [into, way, height] : cases) {
        INFO(std::string(into));
        Player player("empty_stage");
        Instantiate(*Resources::Load<Template>("Blueprints/Ledge"), {-7, 0.2f});
        SceneObject& line = Instantiate(*Resources::Load<Template>("Blueprints/Ropes/Zipline"), {3, 1.7f});
        // RideZipline finds the line by this name.
        line.SetName("Zipline");
        line.GetTransform().FindChild("To")->SetLocalPosition(way);
        RideZipline(player, "Zipline");
        CHECK(player.Place().y == Approx(height).epsilon(0.03));
        for (const Direction direction : {kRight, kLeft}) { // past its buried end, and back to it
            player.Steer(direction);
            player.Wait(2);
        }
        player.Steer(0);
        player.Wait({"he stands", [&] { return player.IsIn(StateType::Idle) && player.IsOnGround(); }}, 3);
        // Steering to and fro at the buried end must not have pressed him through the floor.
        CHECK(player.Place().y > -0.01f);
    }
}

TEST_CASE("zipline: one that rises carries him through a platform that is passed from below") {
    Player player("empty_stage");
    // The line runs from (3, 1.7) to (15, 4.7) and is at 3.2 when x is 9, so it crosses the ledge
    // at 3. On the Platform layer the ledge lets him through from below.
    Instantiate(*Resources::Load<Template>("Blueprints/Ledge"), {9, 3}).SetLayer(Layers::Number("Platform"));
    SceneObject& line = Instantiate(*Resources::Load<Template>("Blueprints/Ropes/Zipline"), {3, 1.7f});
    line.SetName("Zipline");
    line.GetTransform().FindChild("To")->SetLocalPosition({12, 3});
    CatchZipline(player, "Zipline");
    player.Wait({"he lets go", [&] { return !player.IsIn(StateType::ZipLine); }});
    // The line ends at x = 15, so beyond that he has passed the ledge and flown on.
    CHECK(player.Place().x > 15);
}

TEST_CASE("zipline: two that lead to the same place set him down there") {
    Player player("empty_stage");
    // One line starts at -3 and the other at 9, and both end at (3, 1.4), so he arrives within
    // reach of the second as he leaves the first.
    for (const float way : {6.0f, -6.0f}) {
        SceneObject& line =
            Instantiate(*Resources::Load<Template>("Blueprints/Ropes/Zipline"), {3 - way, 1.7f});
        line.SetName(way > 0 ? "Zipline" : "Opposite");
        line.GetTransform().FindChild("To")->SetLocalPosition({way, -0.3f});
    }
    CatchZipline(player, "Zipline");
    player.Wait({"he has landed", [&] { return player.IsIn(StateType::Idle) && player.IsOnGround(); }}, 10);
}

TEST_CASE("water: with a propeller he sinks in, swims, and sprints out") {
    using Phase = ZephPropellerState::PropellerState;
    Player player("tryout/zipline");
    CharacterController& robot = player.Robot();
    auto& pool = player.Find<Water2DInteractive>("Pool");
    pool.Get<Collider>()->SetEnabled(false); // he would drown
    robot.m_Motor2D->Teleport({7, -2.6f});
    player.Wait(0.05f);
    // With the collider off the pool does not report itself to him, so it is entered by hand
    // before he switches to the propeller.
    robot.m_Interact->Interacts.push_back(pool);
    robot.m_Motor2D->SetVelocity({0, -6});
    robot.m_StateManager->SwitchState(StateType::Propeller);
    const auto& state = *robot.GetBelow<ZephPropellerState>();
    player.Wait({"he swims", [&] { return state.pstate == Phase::Idle; }});
    // The fall at 6 carries him 2.85 below his start at -2.6 before he swims, with a margin of
    // about 0.06.
    CHECK(player.Place().y == Approx(-2.6f - 2.85f).epsilon(0.01));

    player.Walk(kRight, Until(8));
    player.Steer(0);
    player.Hold(kUpKey);
    player.Wait(5);
    // Holding the up key for 5 s brings him no higher than 0.7 below his start.
    CHECK(player.Place().y == Approx(-2.6f - 0.7f).epsilon(0.03)); // his middle stays below the surface
    player.Release(kUpKey);
    player.Hold(kUseKey);
    player.Wait({"he charges", [&] { return state.pstate == Phase::SprintStr; }});
    // The up key is pressed only when the charge has begun, so that it directs the sprint and does
    // not make him swim up first.
    player.Hold(kUpKey);
    player.Wait({"he is out", [&] { return player.IsIn(StateType::Idle); }});
    CHECK(robot.Locks() == Locked::Null);
    CHECK(!robot.GetTransform().Parent());
}

TEST_CASE("carrier: it takes him and the camera along, a head wind slows it, and a death brings it back") {
    Player player("tryout/carrier");
    auto& motor = player.Find<MovePlatformSpeedMotor>("Carrier");
    const auto place = [&] { return motor.GetTransform().LocalPosition(); };
    float slowest = 6, last = 0;
    player.AfterFrame = [&](double) {
        // The exchange stores the new place and gives the old one, so this is the way since the
        // last frame. Frames before full speed, without a step or on the way back are passed over.
        const float way = place().x - std::exchange(last, place().x);
        if (motor.speed < 6 || way <= 0) return;
        slowest = std::min(slowest, way / Clock::StepTime());
        CHECK(Util::GlobalData().IsCamFixed);
    };
    RideCarrier(player, "Carrier");
    // The function refers to the locals above and demands a fixed camera, which no longer holds
    // once the ride is over.
    player.AfterFrame = nullptr;
    player.Picture("arrived");
    // The wind takes 20 * 0.05 = 1 from the speed of 6, which leaves 5. Had no frame been
    // measured, slowest would still be 6 and this would fail.
    CHECK(slowest == Approx(6 - 20 * 0.05f).epsilon(0.02));
    CHECK(Distance(place(), Vector3(40, 4)) < 0.1f);
    CHECK(player.Place().x == Approx(47.1f).epsilon(0.01));
    CHECK(!Util::GlobalData().IsCamFixed);

    Kill(player);
    CHECK(place() == Vector3());
    player.WalkTo("Carrier");
    player.Wait({"it sets off", [&] { return motor.IsMoving(); }});
    player.WalkTo(5);
    motor.StopMoveAndResume();
    motor.ResetState(); // takes back the restart and the camera's move
    // He is taken well away from the carrier, so that nothing but a leftover restart could set it
    // off during the next 4 s.
    player.Robot().m_Motor2D->Teleport({});
    player.Wait(4);
    CHECK(!motor.IsMoving());
    CHECK(!Util::GlobalData().IsCamFixed);

    // A status of 9 puts the carrier at the end of its way at once, and -1 puts it back at the
    // start.
    motor.RestoreToSavedStatus(9);
    CHECK(place() == Vector3(40, 4));
    motor.RestoreToSavedStatus(-1);
    CHECK(place() == Vector3());
}

TEST_CASE(
    "carrier: it waits for him, and comes back when he has stayed behind, as the camera and the calm do") {
    for (const float leavesAt : {0.5f, 13.5f}) { // in the second case when it goes into the gust
        CAPTURE(leavesAt);
        Player player("tryout/carrier");
        const auto& motor = player.Find<MovePlatformSpeedMotor>("Carrier");
        const auto way = [&] { return motor.GetTransform().LocalPosition().x; };
        player.WalkTo("Carrier");
        // He steps off again before it leaves, so it has to stay where it is.
        player.WalkTo(0.0);
        player.Wait(4);
        CHECK(way() == 0);
        player.WalkTo("Carrier");
        player.Wait({"it is under way", [&] { return way() > leavesAt; }});
        player.Robot().m_Motor2D->Teleport({});
        player.Wait(1); // the gust ends soon after he has left it
        const float quay = player.Place().x;
        bool isLeftInPeace = true;
        player.AfterFrame = [&](double) {
            // The comparison is exact on purpose: neither the gust nor the returning carrier may
            // move him at all. Gathering the frames in one flag gives one check instead of
            // hundreds.
            isLeftInPeace &= !Util::GlobalData().IsCamFixed && player.Place().x == quay;
        };
        player.Wait({"it is back", [&] { return way() == 0; }});
        player.Wait(3);
        player.AfterFrame = nullptr;
        CHECK(isLeftInPeace);
        // A full second ride shows that the return has left the carrier ready for use.
        RideCarrier(player, "Carrier");
        CHECK(way() == Approx(40).epsilon(0.01));
    }
}

TEST_CASE("wind: who comes back into a gust at once is blown again") {
    Player player("tryout/wind");
    IntoGust(player);
    // He is out of the gust for only 0.2 s, so it must take him up anew although he has hardly
    // left.
    player.Robot().m_Motor2D->Teleport({3, 0});
    player.Wait(0.2f);
    player.Robot().m_Motor2D->Teleport({10, 0});
    player.Wait(0.4f);
    AwaitGust(player, kLeft);
}

TEST_CASE("carrier: one that hides makes its run again after a reset, and goes at its checkpoint") {
    Player player("small_movers", 50);
    // This is a Ref and not a plain reference because the object is destroyed later; the Ref then
    // turns false, which the last check relies on.
    const Ref<MovePlatformSpeedMotor> motor = player.Find<MovePlatformSpeedMotor>("Ghost");
    for (int run = 0; run < 2; ++run) {
        // The reset hides the carrier, so it has to be made active by hand before it can start.
        // The second run shows that a reset after the vanishing brings it back to the same
        // beginning.
        motor->ResetState();
        CHECK(!motor->IsActive());
        motor->Object().SetActive(true);
        motor->StartMove();
        player.Wait({"it has vanished", [&] { return !motor->IsActive(); }}, 5);
        CHECK(motor->GetTransform().LocalPosition().x == Approx(2).epsilon(0.04));
    }
    Kill(player);
    CHECK(!motor);
}

TEST_CASE("wind: it also blows for him who runs into it before the screen is clear after a death") {
    Player player("tryout/wind");
    player.Find("Gust").GetTransform().SetPosition({0.4f, 0});
    player.MayDie();
    player.Robot().Die(DieType::DirArea);
    // He is awaited only until he stands, not until the screen is clear; the check of the mask
    // below proves that he entered the gust while it was still dark.
    player.Wait({"he stands again", [&] { return player.IsIn(StateType::Idle); }});
    player.Walk(kRight, Until(0.9f));
    CHECK(Util::GlobalData().ShowingMask);
    AwaitGust(player, kLeft);
}

TEST_CASE("wind: it also blows for him who comes in just before the screen clears") {
    // The number of steps between his arrival and the clearing is varied, so that the area notices
    // him before, at or after the moment the mask goes.
    for (const int steps : {0, 1, 2, 3}) {
        CAPTURE(steps);
        Player player("tryout/wind", 50);
        // A reference to the global flag, so that writing to it darkens and clears the screen for
        // the game.
        bool& isDark = Util::GlobalData().ShowingMask;
        isDark = true;
        player.Robot().m_Motor2D->Teleport({9.7f, 0});
        player.World().Step(steps);
        isDark = false;
        AwaitGust(player, kLeft);
    }
}

TEST_CASE("wind: a storm that grows after a reset finds him, and begins from the other side") {
    Player player("small_movers", 50);
    player.Find<WindArea>("Storm").ResetState();
    player.Wait({"it blows", [&] { return player.Robot().Data->WindDir != 0; }}, 4);
    CHECK(player.Robot().Data->WindDir > 0);
    // When it begins to blow it must have grown to its full size again.
    CHECK(player.Find("Storm").GetTransform().LocalScale() == Vector3::One);
}

} // namespace wind_tests
