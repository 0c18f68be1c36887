/*
 * Plays the robot's two arms, the magnet that pulls him to a lamp and the exchange that swaps his
 * place with a box, through simulated keys, pad and fingers. Many cases build a fresh ArmedPlayer
 * in a small test room, hold an arm's key to aim in slow motion, release it to fire, and look at
 * the state some counted frames or seconds later. Several then call a shared check that time,
 * locks, box, outlines and lines are back to normal. Others load a level by checkpoint number, to
 * cover quitting, revival and the device that hands over an arm. The conversions between frames
 * and seconds assume 60 frames per second.
 */
#include <doctest/doctest.h>

#include "engine/base/Layers.h"
#include "engine/camera/CameraRig.h"
#include "engine/input/Feed.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/effects/Volume.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/picture/scenery/SpriteHighlight.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/TypeInfo.h"
#include "engine/ui/UiRect.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/effects/screen/SuperComputerEffect.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/arms/MagneticLampInteract.h"
#include "game/levels/flow/LevelManager.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/skills/SkillManager.h"
#include "game/skills/aiming/Cone.h"
#include "game/skills/aiming/Selects.h"
#include "game/skills/effects/EffectLines.h"
#include "game/skills/effects/SkillCameEffect.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/hud/ModuleUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/engine/script/FromText.h"
#include "tests/journey/PlayerWithArms.h"

using namespace game;
using namespace journey;

namespace {

// The skills and scene objects are looked up anew on each call instead of being kept, so a case
// may destroy or move things between calls. The accessors dereference what they find, so they need
// a robot that carries both abilities.
struct ArmedPlayer : Player {
    ArmedPlayer() : Player("tryout/arms") {}
    MagneticSkill& Magnet() const { return *Robot().m_skill->FinAbility<MagneticSkill>(SkillType::Magnetic); }
    ExchangeSkill& Exchange() const {
        return *Robot().m_skill->FinAbility<ExchangeSkill>(SkillType::Exchange);
    }
    // Reads the alpha of the sprite below the magnet's Cone: 1 is fully shown, and a value near 0
    // means that it has faded out.
    float Shade() const { // around the magnet's reach
        return Magnet().GetBelow<Cone>(true)->GetBelow<SpriteRenderer>(true)->GetColour().a;
    }
    Vector2 PlaceOf(const char* name) const { return Vector2(Find(name).GetTransform().Position()); }
    // Compares the addresses of transforms, so it asks for this very lamp and not for one at the
    // same place. With nothing selected the answer is false.
    bool Chooses(const char* lamp) const {
        return Magnet().Selection().GetCurSelectTrans() == &Find(lamp).GetTransform();
    }
    // The counter drops each time the condition is asked: Frames(3) is refused at 3, 2 and 1 and
    // accepted at 0. Zero or a negative count is accepted at the first question, which the tables
    // below use when they pass -1.
    void Frames(int count) {
        Do("frames", [&] { return count-- <= 0; });
    }
    // Uses CHECK throughout, so one leftover does not hide the next. It needs an object named Box
    // in the scene, and looks for outlines and lines just below the robot, not in the whole world.
    void CheckAllIsNormal() {
        CHECK(Clock::TimeScale() == 1);
        CHECK(int(Robot().Locks()) == int(Locked::Null));
        CHECK_FALSE(Robot().IsEnvironment(Environment::Hang));
        CHECK_FALSE(Magnet().Selection().IsHanging());
        // The second pair of parentheses is needed because doctest cannot take apart an expression
        // that contains a bare ||.
        CHECK_FALSE((Magnet().IsInUse() || Exchange().IsInUse() || Magnet().ShowArm || Exchange().ShowArm));
        CHECK(Find<RigidBody>("Box").Type() == BodyType::Dynamic);
        for (const Ref<SpriteHighlight>& outline : Robot().GetAllBelow<SpriteHighlight>())
            CHECK_FALSE(outline->IsOn());
        // A line renderer may stay on the robot after use, but it must have no points left to
        // draw.
        for (const Ref<LineRenderer>& line : Robot().GetAllBelow<LineRenderer>())
            CHECK(line->PointCount() == 0);
    }
};

} // namespace

TEST_CASE("arms: the magnet slows time, takes the nearest lamp in front, and holds him for five seconds") {
    ArmedPlayer player;
    player.Hold(kMagnetKey);
    player.Frames(30);
    CHECK(Clock::TimeScale() == doctest::Approx(0.1));
    CHECK(player.Chooses("NearLamp"));
    CHECK(player.Shade() == doctest::Approx(1));
    player.Picture("aiming");
    player.Release(kMagnetKey);
    player.Frames(4);          // well within 0.1 s
    CHECK(player.Shade() > 0); // it fades
    CHECK(player.Magnet().state == MagneticState::ToHang);
    // Time has to be normal again while he is still being pulled, not just when he arrives.
    CHECK(Clock::TimeScale() == 1);
    player.Frames(8);
    CHECK(player.Shade() < 0.01f);
    player.Picture("pulled");
    // He steers right during the whole hang, and the position check below shows that this does not
    // move him off his place under the lamp.
    player.Steer(kRight);
    player.Wait(4.6f);
    player.Picture("hanging");
    // The hanging place is a fixed offset from the lamp, a little to its left and 1.45 below it,
    // met to within a hundredth of a unit.
    CHECK(Distance(player.Place(), player.PlaceOf("NearLamp") + Vector2(-0.1f, -1.45f)) < 0.01f);
    player.Steer(0);
    player.Wait(0.4f);
    CHECK(player.Magnet().state == MagneticState::Null);
    player.Wait(2);
    CHECK(player.IsOnGround());
    player.CheckAllIsNormal();
}

// The same three acts are played once with a pad and once with two fingers, so both devices have
// to lead to the same choices and states.
TEST_CASE("arms: a pad and a finger aim, choose another target at once, and let go") {
    enum Act { kHold, kChoose, kLetGo };
    // Choosing pushes the right stick fully to one side and never feeds its return to the middle.
    // The stick therefore stays deflected for the rest of the run, which the later wait of 20
    // frames relies on.
    const auto pad = [](Act act) {
        if (act == kChoose) return input::Feed(PadInput{1, PadElement::RightX, 1});
        input::Feed(PadInput{1, PadElement::LeftTrigger, act == kHold ? 1.0f : 0.0f});
    };
    // Finger 1 keeps the magnet button pressed while finger 2 goes from (100, 100) to (100, 200),
    // a drag of 100 upwards. Both have to begin before the move is fed, so kHold comes before
    // kChoose.
    const auto fingers = [](Act act) { // one on the button, one that drags upwards on the left
        if (act == kChoose) return input::Feed(FingerInput{2, Touch::Phase::Moved, {100, 200}});
        // The button's centre is taken from the live interface, so the touch still lands on it if
        // the layout changes.
        const Vector2 button =
            UIManager::Instance().GetUI<GameUI>()->magBtn->Get<UiRect>()->WorldArea().Centre();
        input::Feed(FingerInput{1, act == kHold ? Touch::Phase::Began : Touch::Phase::Ended, button});
        input::Feed(FingerInput{2, act == kHold ? Touch::Phase::Began : Touch::Phase::Ended, {100, 100}});
    };
    for (const bool hasPad : {true, false}) {
        INFO(hasPad);
        ArmedPlayer player;
        Util::GlobalData().IsDpadOn = false;
        // The pad is announced as plugged in before any of its sticks or triggers are fed. The
        // finger run gets no pad at all.
        if (hasPad) input::Feed(PadPlugInput{1, true, {}});
        const auto perform = [&](Act act, int frames) {
            hasPad ? pad(act) : fingers(act);
            player.Frames(frames);
        };
        player.Frames(5);
        perform(kHold, 20);
        CHECK(player.Chooses("NearLamp"));
        perform(kChoose, 2);
        CHECK(player.Chooses("FarLamp"));
        // The stick is still deflected here. If the choice were repeated every frame or after a
        // short delay, it would have moved on from FarLamp within these 20 frames.
        player.Frames(20); // one deflection, one step
        CHECK(player.Chooses("FarLamp"));
        perform(kLetGo, 4);
        CHECK(player.Magnet().state == MagneticState::ToHang);
    }
}

// Three walls between him and the box give three different answers: a high one on Walks hides it,
// a low one leaves part of it in sight, and a high one on Building gives a status of its own.
TEST_CASE("arms: a hidden target is shown but not taken, and a corner in sight is enough") {
    using Status = Selects::SelectsStatr;
    const struct {
        float top; // of a wall between him and the box
        const char* layer;
        Status status;
    } walls[] = {
        {2, "Walks", Status::Obstruct}, {0.8f, "Walks", Status::Succeed}, {2, "Building", Status::NotObj}};
    for (const auto& wall : walls) {
        ArmedPlayer player;
        // Without this, HighBox could be chosen in place of Box, and the status would say nothing
        // about the wall.
        Destroy(player.Find("HighBox"));
        SceneObject& object = SceneObject::Create("Wall");
        object.SetLayer(Layers::Number(wall.layer));
        object.GetTransform().SetPosition({-2.5f, 0, 0});
        // The collider is centred on y = 0, so its height is twice the wanted top: a top of 0.8
        // gives a height of 1.6, from -0.8 to 0.8.
        object.Add<BoxCollider>().SetSize({0.2f, 2 * wall.top});
        player.Hold(kExchangeKey);
        player.Frames(30);
        CHECK(player.Exchange().Selection().Status() == wall.status);
        player.Release(kExchangeKey);
        player.Wait(1);
        // One comparison covers both outcomes: he must be beyond x = -3, where the box was,
        // exactly when the status was Succeed. For the other two statuses the release must leave
        // him on his side of the wall.
        CHECK((player.Place().x < -3) == (wall.status == Status::Succeed));
        player.CheckAllIsNormal();
    }
}

// Each arm is tried with a switch put on the same side as its proper target but closer to him, so
// choosing by distance alone would pick the switch.
TEST_CASE("arms: a lever is no target, though it is nearer than lamp and box") {
    for (const auto& [arm, target] : {std::pair(kMagnetKey, "NearLamp"), std::pair(kExchangeKey, "Box")}) {
        ArmedPlayer player;
        // The sign of the target's x decides the side: the switch goes to 1.5 for a target on the
        // right and to -1.5 for one on the left.
        const float side = player.PlaceOf(target).x > 0 ? 1.5f : -1.5f;
        Instantiate(*Resources::Load<Template>("Blueprints/Consoles/Switch"), Vector3(side, 1.2f));
        player.Hold(arm);
        player.Frames(30);
        // The two accessors return different types, so one of them is cast to the common base.
        // That gives the conditional a single type to bind the reference to.
        const ArmSkill& skill =
            arm == kMagnetKey ? static_cast<ArmSkill&>(player.Magnet()) : player.Exchange();
        CHECK(skill.Selection().GetCurSelectTrans() == &player.Find(target).GetTransform());
    }
}

// Four seconds of steering right bring him up against the wall before he aims, so the search for a
// target starts from right beside it.
TEST_CASE("arms: with his nose to a wall he sees the lamp above it") {
    Player player(100701);
    player.Steer(kRight);
    player.Wait(4);
    PullTo(player, "FirstLamp");
}

// The ledge is 4 by 2 around (2.5, 1), so it reaches from x = 0.5 to 4.5 and its top is at y = 2.
// The box is moved to x = 1.15, close behind the edge that he is pressed against.
TEST_CASE("arms: with his nose to a ledge he changes places with the box on its edge") {
    ArmedPlayer player;
    SceneObject& ledge = SceneObject::Create("Ledge");
    ledge.SetLayer(Layers::Number("Walks"));
    ledge.GetTransform().SetPosition({2.5f, 1, 0});
    ledge.Add<BoxCollider>().SetSize({4, 2});
    player.Find("HighBox").GetTransform().SetPosition({1.15f, 2.65f, 0});
    player.Steer(kRight);
    player.Wait(1);
    player.Hold(kExchangeKey);
    player.Frames(30);
    player.Release(kExchangeKey);
    player.Wait(1);
    // The top of the ledge is at 2, so a height above 1.9 means that he stands on it and has not
    // slid back to the floor.
    CHECK(player.Place().y > 1.9f);
    player.CheckAllIsNormal();
}

// Both selections are switched to the other aiming mode through the type information, by the
// field's name. REQUIRE stops the case if that name is no longer found, since the rest would then
// test the ordinary aim.
TEST_CASE("arms: both work with the free aim too, and a stretched effect spans arm and aim") {
    ArmedPlayer player;
    for (Selects* selects : {&player.Magnet().Selection(), &player.Exchange().Selection()})
        REQUIRE(Selects::StaticType().FindField("AdsorbdirType")->Set(static_cast<Referable*>(selects), 1));
    AimAt(player, kMagnetKey, "NearLamp");
    const Selects& selects = player.Magnet().Selection();
    SceneObject& beam = Instantiate(*Resources::Load<Template>("Character/Arms/MagneticBeam"));
    beam.Get<MagneticLineEffectCtr>()->SetPos(selects);
    // The point (2, 0, 0) in the effect's own space must land on the aimed position. This holds
    // only if SetPos has both turned and stretched the beam correctly.
    CHECK(Distance(beam.GetTransform().FindChild("Effects")->ToWorld({2, 0, 0}), selects.SelectsPos()) <
          0.01f);
    player.Release(kMagnetKey);
    player.Wait(1);
    // The exchange that follows is meant to start from the lamp, so the case stops here if he does
    // not hang yet.
    REQUIRE(player.Magnet().state == MagneticState::HangIn);
    ExchangeWith(player, "Box");
    CHECK(player.Place().x < -3);
}

// Records the largest distance the camera covers in one frame during the swap, so a single jump is
// caught even if the camera ends in the right place.
TEST_CASE("arms: the camera sets off gently to where he has changed places") {
    ArmedPlayer player;
    const CameraRig& camera = *GameCameraManager::Instance().Rig();
    // Has to be read before the hook is set, or the first frame would be measured from the origin
    // and count as a jump.
    Vector2 place = camera.Place();
    float fastest = 0;
    player.AfterFrame = [&](double) {
        // std::exchange hands back the place of the frame before and stores the new one in the
        // same step, so each frame is compared with its predecessor.
        fastest = std::max(fastest, Distance(std::exchange(place, camera.Place()), camera.Place()));
    };
    ExchangeWith(player, "Box");
    player.Wait(1);
    CHECK(std::abs(camera.Place().x - player.Place().x) < 1.1f); // its window is 2 wide
    CHECK(fastest < 0.15f);                                      // units a frame
}

// He goes from lamp to lamp along the room. DarkLamp's collider is off until the toggle has been
// worked, and the same magnet action must succeed on it afterwards.
TEST_CASE("arms: from lamp to lamp, and a dark one only after it is switched on") {
    ArmedPlayer player;
    PullTo(player, "FarLamp");
    DropTo(player, 7.5);
    player.WalkTo({"Toggle", -0.3f});
    CHECK_FALSE(player.Find<BoxCollider>("DarkLamp").Enabled());
    player.Tap(Key::E);
    player.Wait(1.5f);
    PullTo(player, "DarkLamp");
    LetGo(player, kRight);
    PullTo(player, "ChainLamp");
}

// The lamp is told directly to stop interacting while he is still in ToHang, before he has
// arrived. The skill must notice and release him, though neither a key nor the timer ended it.
TEST_CASE("arms: a lamp that drops him on the way there sets him free") {
    ArmedPlayer player;
    AimAt(player, kMagnetKey, "NearLamp");
    player.Release(kMagnetKey);
    player.Frames(6);
    REQUIRE(player.Magnet().state == MagneticState::ToHang);
    player.Find<MagneticLampInteract>("NearLamp").StartInteract(InteractiveType::NoActivate, player.Robot());
    player.Wait(1);
    player.CheckAllIsNormal();
}

TEST_CASE("arms: a chain lamp swings away from where he came, flings him, and loses his weight again") {
    ArmedPlayer player;
    player.WalkTo(14);
    // This is the last link of the chain. It is held by reference, so the later checks read its
    // current mass and velocity.
    const RigidBody& link = *player.Find<RopeScript>("ChainLamp")._chainObjects.back()->rig;
    // Taken before he hangs on, because hanging raises the link's mass above 15 and the original
    // value is needed for the check after he lets go.
    const float mass = link.Mass();
    PullTo(player, "ChainLamp");
    CHECK(link.Mass() > 15);
    CHECK(link.Velocity().x > 1);
    SwingOn(player, kRight, 1.5f);
    player.Picture("swinging");
    LetGo(player, 0, 0);
    CHECK(player.Robot().m_Motor2D->Velocity().x > 2);
    CHECK(link.Mass() == doctest::Approx(mass));
    player.Wait(3);
    player.CheckAllIsNormal();
}

// Covers a swap on foot with the upper box, and then one that starts while he hangs from a lamp.
TEST_CASE("arms: he changes places with the box that he has chosen, also from a lamp") {
    ArmedPlayer player;
    // Read before the swap, since the box itself will be elsewhere when this place is compared
    // with his.
    const Vector2 shelf = player.PlaceOf("HighBox");
    AimAt(player, kExchangeKey, "HighBox");
    player.Frames(40);
    CHECK(Clock::TimeScale() == doctest::Approx(0.1));
    CHECK_FALSE(player.Robot().m_Motor2D->IsFacingRight());
    player.Picture("aiming");
    player.Release(kExchangeKey);
    player.Frames(3);
    CHECK(player.Exchange().state == ExchangeState::Launch);
    // Takes pictures 3, 9 and 15 frames after the release, so that the change is seen at several
    // stages.
    for (int i = 0; i < 3; ++i) {
        player.Picture("changing");
        player.Frames(6);
    }
    player.Wait(1);
    // His position lies 0.6 below the centre of a box that takes the same spot. He therefore lands
    // at the shelf minus 0.6, and the box at 0.6 above his old place at the origin.
    CHECK(Distance(player.Place(), shelf - Vector2(0, 0.6f)) < 0.1f);
    CHECK(Distance(player.PlaceOf("HighBox"), Vector2(0, 0.6f)) < 0.3f);
    player.CheckAllIsNormal();

    player.LeapTo(-1.8);
    player.Wait(1.5f);
    PullTo(player, "NearLamp");
    ExchangeWith(player, "HighBox");
    // Checked before the wait, while the box is still up where he was hanging. He has to come down
    // near x = 0, where the first swap had left the box.
    CHECK(player.PlaceOf("HighBox").y > 2);
    player.Wait(2);
    CHECK(std::abs(player.Place().x) < 0.3f);
    player.CheckAllIsNormal();
}

// Interrupts both arms while aiming and at several moments after the release. The same player goes
// through the whole table, so anything left over from one phase also disturbs the next.
TEST_CASE("arms: a death or a pause in any phase leaves nothing behind") {
    const struct {
        Key key;
        int held, after; // frames
    } phases[] = {{kMagnetKey, 4, -1},    {kMagnetKey, 30, -1},  {kMagnetKey, 30, 2},
                  {kMagnetKey, 30, 10},   {kMagnetKey, 30, 60},  {kExchangeKey, 5, -1},
                  {kExchangeKey, 30, -1}, {kExchangeKey, 30, 3}, {kExchangeKey, 30, 15}};
    for (const bool dies : {true, false}) {
        ArmedPlayer player;
        player.MayDie();
        for (const auto& phase : phases) {
            INFO(dies, " ", int(phase.key), " ", phase.held, " ", phase.after);
            player.Hold(phase.key);
            player.Frames(phase.held);
            // An after of -1 means that the key is still down when the death or pause comes.
            // Frames(-1) then ends at once, and the key is let go during the interruption.
            if (phase.after >= 0) player.Release(phase.key);
            player.Frames(phase.after);
            // Makes sure that the interruption really falls into a use of an arm. Otherwise the
            // row would pass without testing anything.
            REQUIRE((player.Magnet().IsInUse() || player.Exchange().IsInUse()));
            if (dies) {
                player.Robot().Die(DieType::Press);
                player.Release(phase.key);
                player.AwaitRevival();
                // An exchange may have moved the box, and the next phase needs it in reach again.
                player.Find("Box").GetTransform().SetPosition({-3.6f, 0.6f, 0});
            } else {
                GameSystemManager::Instance().PauseGame(true, true, true);
                player.Release(phase.key);
                player.Frames(40);
                // Letting go of the key during the pause must not set time running, which it
                // normally does at the end of aiming.
                CHECK(Clock::TimeScale() == 0);
                GameSystemManager::Instance().PauseGame(false, true, true);
                // The magnet needs longer, as the resumed hang may still last its five seconds
                // before he drops.
                player.Wait(phase.key == kMagnetKey ? 7 : 1.5f);
            }
            player.Wait(0.5f);
            player.CheckAllIsNormal();
        }
    }
}

// A level is used here because it can be quit. It does not come with the exchange, so the skill is
// granted and a box is put 9 units to the right of the start.
TEST_CASE("arms: quitting in any phase leaves time normal and nothing of them in the world") {
    for (const Key arm : {kMagnetKey, kExchangeKey})
        for (const auto& [after, isPaused] :
             {std::pair(-1, false), {-1, true}, {3, false}, {12, false}, {60, false}}) {
            Player player(100701);
            player.Robot().SetZephCom(SkillType::Exchange, true);
            Instantiate(*Resources::Load<Template>("Blueprints/ExBox_1"),
                        Vector3(player.Place() + Vector2(9, 0.6f)), {}, &player.Find("Warehouse_4"));
            player.WalkTo(27);
            player.Hold(arm);
            player.Wait(0.5f);
            // Confirms that aiming has begun, so that there is slowed time for the quit to put
            // right.
            REQUIRE(Clock::TimeScale() < 1);
            if (after >= 0) player.Release(arm);
            player.Wait(float(after) / 60);
            if (isPaused) GameSystemManager::Instance().PauseGame(true, true, true);
            LevelManager::Instance().QuitLevel(true);
            // Leaving takes a number of frames, so the world is run on until the manager reports
            // that it is done. Checking earlier would find a level half gone.
            player.World().RunUntil([] { return !LevelManager::Instance().IsLeaving(); });
            CHECK(Clock::TimeScale() == 1);
            CHECK(SceneObject::FindAll<ExchangeMoveLin>().empty());
        }
}

// Comparing checkpoint numbers gives the expectation: 100303 lies before 100701, so no magnet
// there, while 100701 and 100704 must have it, both at the start and after a revival.
TEST_CASE("arms: he has the magnet from the device on, after a start and after a death") {
    for (const int checkPoint : {100303, 100701, 100704}) {
        Player player(checkPoint);
        player.MayDie();
        CHECK(player.Robot().IsZephCom(SkillType::Magnetic) == (checkPoint >= 100701));
        player.Robot().Die(DieType::Press);
        player.AwaitRevival();
        CHECK(player.Robot().IsZephCom(SkillType::Magnetic) == (checkPoint >= 100701));
        CHECK_FALSE(player.Robot().IsZephCom(SkillType::Exchange));
        if (checkPoint != 100701) continue;
        player.WalkTo({"Device", -3}); // it is spent
        CHECK_FALSE(Util::GlobalData().IsInScenario);
    }
}

// Calls the screen effect directly, without a real hang, and shortens the limit to 2 s. The border
// is read at 1, 1.3 and 1.5 s: not red, red, and not red again, which shows a flash and not a
// lasting change.
TEST_CASE(
    "arms: the screen's border widens over a hang, flashes near its end, and gives way to the exchange") {
    ArmedPlayer player;
    SkillCameEffect& screen = SkillCameEffect::Instance();
    // Looks the effect up again each time, because it is gone from the profile after the exchange
    // effect is switched off.
    const auto border = [&] { return screen.QuickVolume().Profile()->Find<SuperComputerEffect>(); };
    player.Magnet().HangMaxTimer = 2;
    screen.HangCameEffect();
    player.Wait(1);
    CHECK(border()->Radius.value == doctest::Approx(0.9).epsilon(0.01));
    CHECK(border()->BorderColor.value.r == 0);
    player.Wait(0.3f);
    CHECK(border()->BorderColor.value == Colour(1, 0, 0, 1));
    player.Wait(0.2f);
    CHECK(border()->BorderColor.value.r == 0);
    screen.ShowExchangeCameEffect(true);
    player.Wait(1);
    CHECK(border()->BorderColor.value == Colour(1, 0, 1, 1));
    screen.ShowExchangeCameEffect(false);
    CHECK_FALSE(border());
}

// The expected numbers fit the squared length rounded up, plus one, with at least two points. For
// 1.5 that is 2.25, then 3, then 4 points; for 5 it is 25 and so 26.
TEST_CASE("arms: a crackling line has a point for each piece of its squared length") {
    const TestWorld world;
    for (const auto& [length, points] : {std::pair{0.0f, 2u}, {1.0f, 2u}, {1.5f, 4u}, {5.0f, 26u}})
        CHECK(Crackle().Points({}, {length, 0, 0}).size() == points);
}

// Eight frames after the release is early in the use, while sixty frames are a full second, by
// which time he hangs.
TEST_CASE("arms: he falls free when his lamp is destroyed") {
    for (const int frames : {8, 60}) {
        ArmedPlayer player;
        AimAt(player, kMagnetKey, "NearLamp");
        player.Release(kMagnetKey);
        player.Frames(frames);
        Destroy(player.Find("NearLamp"));
        player.Wait(2);
        CHECK(player.IsOnGround());
        player.CheckAllIsNormal();
    }
}

// The pause falls two seconds into the device's scene and lasts five. The arm must not have been
// given by then, so the scene may not run on behind the pause.
TEST_CASE("arms: a pause in the device only holds it up, and quitting in it leaves nothing behind") {
    for (const bool quits : {false, true}) {
        Player player(100303);
        player.Robot().m_Motor2D->Teleport({player.XOf(135), player.Place().y + 16, 0});
        player.Wait(3);
        player.Walk(kRight, {"the device works", [] { return Util::GlobalData().IsInScenario; }});
        player.Steer(0);
        player.Wait(2);
        GameSystemManager::Instance().PauseGame(true, true, true);
        player.Wait(5);
        CHECK_FALSE(player.Robot().IsZephCom(SkillType::Magnetic));
        if (quits) {
            LevelManager::Instance().QuitLevel(true);
            player.World().RunUntil([] { return !LevelManager::Instance().IsLeaving(); });
            // Both the flag and the module window belong to the scene that was cut short, and
            // neither may outlive the level.
            CHECK_FALSE(Util::GlobalData().IsInScenario);
            CHECK_FALSE(UIManager::Instance().GetUI<ModuleUI>());
            continue;
        }
        GameSystemManager::Instance().PauseGame(false, true, true);
        GetArmAt(player, "Device");
        player.Reach(100701);
    }
}

TEST_CASE("arms: after a pause he aims on in slow motion") {
    ArmedPlayer player;
    player.Hold(kMagnetKey);
    player.Frames(20);
    // The slowed value is read and not assumed, so the case holds whatever factor has been reached
    // after 20 frames.
    const float slow = Clock::TimeScale();
    REQUIRE(slow < 1);
    GameSystemManager::Instance().PauseGame(true, true, true);
    player.Frames(5);
    GameSystemManager::Instance().PauseGame(false, true, true);
    // No frame runs between resuming and this check, so the resume itself has to bring back the
    // earlier scale instead of setting it to 1.
    CHECK(Clock::TimeScale() == doctest::Approx(slow));
    player.Release(kMagnetKey);
    player.Frames(60);
    CHECK(Clock::TimeScale() == 1);
}

TEST_CASE("arms: the device gives its arm once, and lets him go") {
    ArmedPlayer player;
    player.LeapTo(-5.5, kTwice);
    // Taken away first, so that getting it from the device can be seen.
    player.Robot().SetZephCom(SkillType::Exchange, false);
    GetArmAt(player, "Device");
    CHECK(player.Robot().IsZephCom(SkillType::Exchange));
    // Walks from three units left of the device to three units right of it. A second scene or a
    // leftover lock on the way would stop him or show in the final check.
    player.WalkTo({"Device", -3});
    player.WalkTo({"Device", 3});
    player.CheckAllIsNormal();
}

// The scene's lock comes while he aims and at three moments after the release. It has to end the
// use of the arm without being cleared by the arm's own clean-up.
TEST_CASE("arms: a scene that locks them in any phase ends their use, and keeps its own locks") {
    constexpr Locked kOfScene = Locked::Skill | Locked::Input;
    for (const Key arm : {kMagnetKey, kExchangeKey})
        for (const int after : {-1, 4, 15, 60}) { // frames since he let go
            INFO(int(arm), " ", after);
            ArmedPlayer player;
            player.Tap(Key::Space);
            player.Hold(arm);
            player.Frames(20);
            if (after >= 0) player.Release(arm);
            player.Frames(after);
            player.Robot().Lock(kOfScene, true);
            // Lets go while input is locked. For the rows that released earlier this is just a
            // repeated release.
            player.Release(arm);
            player.Wait(2);
            CHECK(player.IsOnGround());
            // The robot's own Null value remains part of the locks, so the expected value joins it
            // to those of the scene.
            CHECK(int(player.Robot().Locks()) == int(kOfScene | Locked::Null));
            player.Robot().Lock(kOfScene, false);
            player.CheckAllIsNormal();
        }
}

// Aims at the moment when the exchange is already out of use but time is still slow. The lock must
// then restore time at once, as no frame passes before the check.
TEST_CASE("arms: a scene that locks them just as he finds nothing to change places with lets time go on") {
    ArmedPlayer player;
    player.Hold(kExchangeKey);
    player.Frames(20);
    player.Release(kExchangeKey);
    player.Do("he gives up", [&] { return !player.Exchange().IsInUse(); });
    REQUIRE(Clock::TimeScale() < 1);
    player.Robot().Lock(Locked::Skill, true);
    CHECK(Clock::TimeScale() == 1);
}

TEST_CASE("arms: their cards name their keys") {
    ArmedPlayer player;
    const Ref<ModuleUI> window = UIManager::Instance().LoadUI<ModuleUI>();
    window->DoInit(true, true);
    player.Frames(5);
    CHECK(window->GetTransform().FindChild("Magnet/Key")->Get<TextMesh>()->Text() == "[ J ]");
    CHECK(window->GetTransform().FindChild("Exchange/Key")->Get<TextMesh>()->Text() == "[ K ]");
}

// GetScreenShowPos is called for what it changes: each call moves the aim by one frame's step. The
// case therefore compares positions before and after a call.
TEST_CASE("arms: a free aim follows the stick at its own speed") {
    ArmedPlayer player;
    Selects& aim = player.Magnet().Selection();
    TextReader().Read(aim, Selects::StaticType(), R"({ "AdsorbdirType": 1 })");
    input::Feed(PadPlugInput{1, true, {}});
    player.Frames(2);
    input::Feed(PadInput{1, PadElement::LeftTrigger, 1});
    player.Frames(10);
    REQUIRE(aim.GetCurSelectTrans());
    const Vector3 onLamp = aim.SelectsPos();
    aim.GetScreenShowPos();
    // With the stick at rest, the call must leave the aim on the lamp.
    CHECK(Distance(aim.SelectsPos(), onLamp) < 0.02f);
    input::Feed(PadInput{1, PadElement::RightY, -1});
    player.Frames(1);
    aim.GetScreenShowPos(); // from where the stick left it, not from the lamp
    const Vector3 before = aim.SelectsPos();
    aim.GetScreenShowPos();
    // A stick fully down moves the aim by 5 units a second, which is 5 / 60 or about 0.083 for one
    // call.
    CHECK(before.y - aim.SelectsPos().y == doctest::Approx(5.0f / 60).epsilon(0.01));
}
