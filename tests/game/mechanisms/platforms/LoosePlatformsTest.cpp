/*
 * Plays a robot over platforms that break, sink, tilt, throw or carry him, and checks heights,
 * tilts and flags at set moments. Most tests start in a shared yard at a chosen x, and the rest
 * load another room or a checkpoint. Real movement brings him onto the platforms, while direct
 * calls of triggers, resets and messages reach moments that walking would hardly hit. Waits with a
 * condition carry a time limit where the moment matters, and fixed waits are chosen to fall after
 * a movement has settled or in the midst of it.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/platforms/AirPipePlatform.h"
#include "game/mechanisms/platforms/FragilePlatforms.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"
#include "game/mechanisms/ropes/ChainObject.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace game;
using namespace journey;
using doctest::Approx;

namespace loose_platform_tests {

struct Yard : Player {
    explicit Yard(float x) : Player("tryout/platforms") {
        // He is set down slightly above the ground, and the short wait lets him land before a test
        // steers him.
        Robot().m_Motor2D->Teleport({x, 0.05f});
        Wait(0.2f);
    }
    float HeightOf(const char* name) const { return Find(name).GetTransform().Position().y; }
    float TiltOf(const char* name) const { return Find(name).Get<RigidBody>()->Rotation(); }
};

TEST_CASE("platforms: a fragile one holds for a second, and a reset calls its fall off") {
    Yard yard(0);
    auto& slab = yard.Find<FragilePlatformInteractive>("Fragile");
    // The trigger is called directly so that the reset comes 0.9 seconds into the one-second hold,
    // with the fall already pending. The 2 seconds after it would reveal a fall that had not been
    // called off.
    slab.StartTrigger(InteractiveType::TriggerStr, yard.Robot());
    yard.Wait(0.9f);
    slab.ResetState();
    yard.Wait(2);
    CHECK(!slab.isDrop);

    yard.WalkTo("Fragile");
    yard.Wait({"it falls", [&] { return slab.isDrop; }}, 1);
    yard.AwaitRevival();
    // By the time he is revived the slab must have been put back too, active and at its old
    // height.
    CHECK(slab.IsActive());
    CHECK(yard.HeightOf("Fragile") == 0);
}

TEST_CASE("platforms: a sinking one takes him down by stages, and then falls") {
    Yard yard(8.5f);
    yard.Walk(kLeft, Until(6.8));
    // He has to stop on the platform; walking on would take him off before the stage that is
    // measured.
    yard.Steer(0);
    yard.Wait(1);
    // doctest adds 1 to the magnitude before it applies epsilon, so 0.05 allows about 0.07 here.
    CHECK(yard.Place().y == Approx(-0.47f).epsilon(0.05));
    yard.AwaitRevival();
}

TEST_CASE("platforms: a springboard bends under him, and rises again") {
    Yard yard(9);
    yard.WalkTo({"Spring", 3});
    yard.Wait(1);
    CHECK(yard.TiltOf("Spring") == Approx(-12));
    yard.Picture("spring");
    // The board is watched until he has left it, because the tilt must go back to 0 and not stay
    // at -12.
    yard.WalkTo(9);
    yard.Wait(1);
    CHECK(yard.TiltOf("Spring") == Approx(0));
}

TEST_CASE("platforms: a plank can be run over, but tips under him who stays") {
    Yard yard(19);
    yard.Walk(kRight, Until(21));
    yard.LeapTo(25.5);
    // Being still at ground level after the leap shows that the plank carried his run without
    // tipping him off.
    CHECK(yard.Place().y == Approx(0).epsilon(0.1));
    yard.Wait(4);
    yard.JumpTo(23.7);
    yard.Wait({"it has tipped", [&] { return yard.TiltOf("Plank") < -15; }}, 5);
    yard.Picture("plank");
}

TEST_CASE("platforms: a box that lands on a seesaw throws him from its other end") {
    Yard yard(0);
    yard.WalkTo(-2);
    yard.JumpTo(-4, kTwice);
    yard.WalkTo(-8.5);
    // His own weight must bring this end down first; only then can a load on the other end throw
    // him up.
    yard.Wait({"his end is down", [&] { return yard.TiltOf("/Seesaw/Board") > 10; }}, 2);
    yard.Picture("seesaw");
    yard.Wait({"he flies", [&] { return yard.Place().y > 3; }}, 3);
    yard.Wait({"he is down again", [&] { return yard.IsOnGround(); }});
    // The flight must not leave gravity locked, or later jumps and falls would go wrong.
    CHECK(!yard.Robot().IsLock(Locked::Gravity));
}

TEST_CASE("platforms: what works by touch shows no hand") {
    for (const int checkPoint : {200103, 200104, 200105}) { // seesaw, slabs and windmill, zipline
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        const SceneObject& hand = UIManager::Instance().GetUI<GameUI>()->interactBtn->Object();
        bool wasShown = false;
        // The flag collects over all frames, since a hand shown for a single frame would escape a
        // check at the end. It has to be hooked in before the walkthrough starts.
        player.AfterFrame = [&](double) { wasShown |= hand.IsActive(); };
        AllWalkthroughs().at(checkPoint)(player);
        CHECK(!wasShown);
    }
}

TEST_CASE("platforms: one on an air pipe sags twice and then falls, and a reset in a sag leaves it up") {
    Yard yard(26);
    auto& deck = yard.Find<AirPipePlatformInteractive>("AirPipe");
    const auto height = [&] { return deck.GetTransform().Position().y; };
    const auto addBox = [&](float x) {
        // The box starts 0.8 above the deck's present height, so the drop is equally short however
        // far the deck has sagged.
        Instantiate(*Resources::Load<Template>("Blueprints/NormalBox_1"), {x, height() + 0.8f});
        yard.Wait(3);
    };
    yard.Walk(kRight, {"it begins to sag", [&] { return height() < -0.05f; }});
    yard.Steer(0);
    // He is taken off before the reset, as his weight would make the deck sag again and hide
    // whether the reset worked.
    yard.Robot().m_Motor2D->Teleport({26, 0.05f});
    yard.Wait(0.05f);
    deck.ResetState();
    yard.Wait(2);
    // Around zero the tolerance is the epsilon itself, 0.02, because of the 1 that doctest adds.
    CHECK(height() == Approx(0).epsilon(0.02));

    yard.WalkTo("AirPipe");
    yard.Wait(2);
    // One weight lowers the deck by 0.5, two by 1.5, and a third makes it fall.
    CHECK(height() == Approx(-0.5f).epsilon(0.03));
    addBox(28.1f);
    CHECK(height() == Approx(-1.5f).epsilon(0.03));
    yard.Picture("air pipe");

    Instantiate(*Resources::Load<Template>("Blueprints/ExBox_1"), {31.7f, 0.62f}).SetName("BoxOnTheRim");
    yard.Robot().SetZephCom(SkillType::Exchange, true);
    yard.WalkTo(30.2);
    // The exchange puts the box on the deck in his place, beside the box added before, so the
    // weight stays 2. Counting him and the newcomer at once would give 3 and start the fall.
    ExchangeWith(yard, "BoxOnTheRim");
    yard.Wait(1);
    CHECK(deck.weight == 2); // he and the box never counted together
    CHECK(!deck.isDrop);
    // Stepping back onto the deck makes him the third weight.
    yard.Walk(kLeft, Until(30.3));
    yard.Steer(0);
    yard.Wait(2);
    CHECK(deck.isDrop);
    CHECK(deck.GetTransform().FindChild("Ground")->Object().IsActive());
}

TEST_CASE(
    "platforms: one that has left its air pipe tells of an enemy below it, and crushes him only upwards") {
    Yard yard(26);
    auto& deck = yard.Find<AirPipePlatformInteractive>("AirPipe");
    int kills = 0;
    // The callback counts calls, so the check below also fails if one enemy is reported twice.
    Messages::Add("MSG_COLLIDE_KILL", Callback<void()>(deck, [&] { ++kills; }));
    const auto dropFrom = [&](Vector3 place, float speed) {
        // The reset undoes the previous drop, and place and speed are given only after Drop, so
        // that they apply to a deck that is already loose.
        deck.ResetState();
        yard.Wait(0.1f);
        deck.Drop();
        deck.GetTransform().SetPosition(place);
        deck.m_Rig->SetVelocity({0, speed});
        yard.Wait(0.1f);
    };
    SceneObject& enemy = SceneObject::Create("Enemy");
    enemy.SetLayer(LayerMgr::AI());
    enemy.GetTransform().SetPosition({20, 30});
    enemy.Add<BoxCollider>();
    dropFrom({20, 30}, -3);
    CHECK(kills == 1);

    yard.MayDie();
    // The harmless downward pass comes first, because he has to be alive for the one that kills
    // him.
    for (const float speed : {-3.0f, 3.0f}) {
        yard.Robot().m_Motor2D->ResetDynamicGroundInfo({20, 20}); // off the deck, which would take him home
        dropFrom({20, 20}, speed);
        CHECK(yard.Robot().IsDie() == (speed > 0));
    }
}

TEST_CASE("platforms: a fragile wall stands its first strike, and a rope passes through what it neglects") {
    Player player("small_movers", 50);
    auto& wall = player.Find<FragileWallsInteract>("Partition");
    // The first strike must leave the collider on and the second must switch it off.
    for (const bool stands : {true, false}) {
        wall.StartInteract(InteractiveType::Strike, nullptr);
        CHECK(wall.Get<BoxCollider>()->Enabled() == stands);
    }
    const auto& links = player.Find<RopeScript>("Rope")._chainObjects;
    // The last link is the one tested, and it ignores the collider of the beam in the rope's way.
    CHECK(links.back()->Get<Collider>()->Ignores(player.Find<BoxCollider>("Beam")));
}

TEST_CASE("platforms: a rail's, a floating one and a shuttle carry him") {
    Yard yard(-12);
    yard.WalkTo("Rail");
    yard.Jump();
    yard.Wait(2.2f);
    CHECK(yard.Place().y == Approx(3.2f).epsilon(0.02));

    yard.WalkTo(-22);
    // Seeing it away first makes sure that the return is a fresh arrival, with its whole stay left
    // for boarding.
    yard.Wait({"the shuttle is away", [&] { return yard.XOf("/Shuttle/Deck") == -29; }});
    yard.Wait({"it is back", [&] { return yard.XOf("/Shuttle/Deck") == -25; }});
    yard.Walk(kLeft, Until(-24.5));
    yard.Steer(0);
    yard.Wait({"it has taken him up", [&] { return yard.Place().y > 2.1f; }}, 4);

    yard.Robot().m_Motor2D->Teleport({34, 0.05f});
    yard.Wait(0.5f);
    yard.JumpTo(36, kTwice);
    yard.Walk(kRight, Until(36.5));
    yard.Steer(0);
    yard.Wait(3.5f);
    // He stopped steering at about 36.5, so the rest of the way to 41 is the platform's doing.
    CHECK(yard.Place().x > 41);
}

TEST_CASE("platforms: the small movers keep their times") {
    Player player("small_movers", 50);
    const auto placeOf = [&](const char* name) { return player.Find(name).GetTransform().Position(); };
    const auto call = [&](const char* name, const char* what) { CallByName(player.Find(name), what); };

    for (const auto& [seconds, height] :
         {std::pair(2.0f, -4.0f), {2, -8}, {3, -4}}) { // the last is half the way back
        call("Rail", "SwitchMove");
        player.Wait(seconds);
        CHECK(placeOf("Rail").y == Approx(height).epsilon(0.01));
    }

    // The reset falls in the middle of the way back; the exact 0 a second later shows that the
    // unfinished move does not go on.
    player.Find<IResetable>("Rail").ResetState();
    player.Wait(1);
    CHECK(placeOf("Rail").y == 0);

    call("Line", "TurnOn");
    for (const float x : {0.0f, 2.0f, 2.0f, 1.0f}) { // a pause, a burst, a pause, and round again
        player.Wait(1.02f);
        CHECK(placeOf("Item").x == Approx(x).epsilon(0.1));
    }

    Messages::SendTo(player.Find("Flap"), "MSG_SWITCH", true);
    player.Wait(0.4f);
    CHECK(player.Find("Flap").GetTransform().EulerAngles().z == Approx(10).epsilon(0.05));
    const Quaternion beacon = player.Find("Beacon").GetTransform().Rotation();
    player.Wait(1);
    // The angle is taken between two rotations a second apart, so the beacon's heading at the
    // start does not matter.
    CHECK(Angle(beacon, player.Find("Beacon").GetTransform().Rotation()) == Approx(90).epsilon(0.03));
    CHECK(player.Find<RigidBody>("Buoy").Velocity().y > 0);

    player.WalkTo(5);
    player.Wait(2);
    // The ferry must not move for him until the message with key 7 has come; afterwards it does.
    CHECK(placeOf("/Ferry/Deck").x == 0);
    Messages::Send("MSG_ACTIVATE", 7, true);
    player.Walk(kLeft, Until(3.8));
    player.Steer(0);
    player.Wait(2);
    CHECK(placeOf("/Ferry/Deck").x == Approx(2).epsilon(0.05));

    player.Walk(kLeft, {"he is flung", [&] { return player.Robot().m_Motor2D->Velocity().x < -8; }});
    player.Steer(0);
}

TEST_CASE("platforms: zones change a carrier's speed and how it feels the wind") {
    Player player("small_movers", 50);
    auto& motor = player.Find<MovePlatformSpeedMotor>("Carrier");
    const auto place = [&] { return motor.GetTransform().LocalPosition(); };
    player.WalkTo("Ferry");
    motor.StartMove();
    player.Wait({"it is in the zone", [&] { return place().x > 14; }});
    CHECK(motor.speed == 3);
    motor.SetWindAreaInfo(true, 10, -1);
    const Vector3 from = place();
    player.Wait(1);
    // A headwind of 10 against a speed of 3 would drive it back at 7 a second, but a forward creep
    // of 0.2 a second is kept as the least.
    CHECK(Distance(place(), from) == Approx(0.2f).epsilon(0.02)); // never backwards
    motor.SetWindAreaInfo(false, 0, 0);
    player.Wait({"it has left it", [&] { return place().x > 28; }});
    CHECK(motor.speed == 6);

    // The leaf is measured at rest first, so that its later speed can be put down to his walk to
    // 13.
    CHECK(player.Find<RigidBody>("Leaf").Velocity().x == 0);
    player.WalkTo(13);
    player.Wait(2);
    CHECK(player.Find<RigidBody>("Leaf").Velocity().x < -1);
}

} // namespace loose_platform_tests
