/*
 * Plays the mech's hall from 300301 to 300401 and tests the ways to lose the mech, a huge box or
 * the plug. The helpers hold the timing: AwaitDeck, AwaitStroke and AwaitClosedHammers watch
 * positions through LocalPlace, and the moves on foot or in the mech follow straight after them.
 * BoardUnlessSeated lets a walkthrough begin alone or after another one. Many tests put a box, the
 * robot or the mech straight into a bad place and play on from there, some by running the normal
 * walkthrough again to show that the way is still open.
 */
#include "game/characters/CharacterData.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/arms/MagneticLampInteract.h"
#include "game/interactives/powered/Plug.h"
#include "game/vehicles/mecha/MechaPoint.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInMech.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/PlayerWithPlug.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static Vector3 LocalPlace(const Player& player, const std::string& part) {
    // Measured from the part's parent: ThrowBox gives its place in the room, ChannelBridge/Deck
    // its height above ChannelBridge. The bounds that are compared with it therefore hold wherever
    // the room lies.
    return player.Find("/Factory_3/" + part).GetTransform().LocalPosition();
}

static void BoardUnlessSeated(Player& player) {
    // At a fresh start he is on foot, but after the walkthrough before he may still sit in the
    // mech.
    if (!Mech().Rider()) BoardMech(player);
}

static void AwaitDeck(Player& player, const char* deck, float height) {
    player.Wait({std::string(deck) + " has come",
                 [&] { return std::abs(LocalPlace(player, deck).y - height) < 0.01f; }});
}

static void AwaitStroke(Player& player, const char* press) {
    const auto height = [&] { return LocalPlace(player, std::string(press) + "/Hammer").y; };
    // The strike has to be seen first: a hammer that is up already may be about to fall, but one
    // that has just risen leaves him the longest time.
    player.Wait({"it strikes", [&] { return height() < 1; }});
    player.Wait({"it has risen", [&] { return height() > 3; }});
}

static void PassPress(Player& player, const char* press) {
    DriveTo(player, {press, -2.6f});
    AwaitStroke(player, press);
    DriveTo(player, {press, 2.6f});
}

static void PassPressOnFoot(Player& player, const char* press, Direction direction) {
    // The sign turns the way round: for kLeft he waits 2.6 to the right of the press and ends 2.6
    // to the left.
    player.WalkTo({press, -2.6f * float(direction)});
    AwaitStroke(player, press);
    player.WalkTo({press, 2.6f * float(direction)});
}

static void AwaitClosedHammers(Player& player) {
    // Waiting for the open state first catches the moment when they meet, so the whole closed time
    // is still ahead.
    player.Wait({"they are apart", [&] { return LocalPlace(player, "Hammers/Right").x > 2.9f; }});
    player.Wait({"they have met", [&] { return LocalPlace(player, "Hammers/Right").x < 0.6f; }});
}

static void PassHammersOnFoot(Player& player, Direction direction) {
    player.WalkTo({"Hammers", -4.5f * float(direction)});
    AwaitClosedHammers(player);
    // With kRight he runs from 4.5 before the middle, leaps at 2.5 before it, and then walks on to
    // 4.5 behind it.
    player.Walk(direction, Until({"Hammers", -2.5f * float(direction)}));
    player.Leap(direction);
    player.WalkTo({"Hammers", 4.5f * float(direction)});
}

WALKTHROUGH(300301, "the arm hands the mech over") {
    // A grip below 5.3 shows that the arm has begun to move; the five seconds after it are for the
    // rest of its way.
    Operate(player, "ArmButton", kDownKey,
            {"the arm stirs", [&] { return LocalPlace(player, "Arm/Grip").y < 5.3f; }});
    player.Wait(5);
    BoardMech(player);
    player.Reach(300302);
}

WALKTHROUGH(300302, "the jet takes one wall, and the next from a huge box") {
    BoardUnlessSeated(player);
    DriveTo(player, 27.6);
    MechJumpTo(player, 30.5, kTwice);
    Lift(player, "StepBox");
    // He sets the box down before the second wall, backs off a little, and uses it as a step for
    // the jump to 45.2.
    DriveTo(player, 40.6);
    SetDown(player);
    DriveTo(player, 39.8);
    MechJumpTo(player, "StepBox", kTwice);
    MechJumpTo(player, 45.2, kTwice);
    player.Reach(300303);
}

WALKTHROUGH(300303, "a box thrown over the iron weighs the bridge down") {
    BoardUnlessSeated(player);
    Lift(player, "ThrowBox");
    DriveTo(player, 60.2);
    Throw(player);
    // The box has to weigh the scale down first: the deck stands at 5.8 until then and at 0 after
    // it.
    AwaitDeck(player, "ChannelBridge/Deck", 0);
    DriveTo(player, {"ThrowBox", -2.8f});
    MechJumpTo(player, "ThrowBox", kTwice);
    MechJumpTo(player, 74.8, kTwice);
    player.Reach(300304);
}

WALKTHROUGH(300304, "over the hammers while they are closed, and under the presses") {
    BoardUnlessSeated(player);
    DriveTo(player, 82);
    AwaitClosedHammers(player);
    // PassPress starts with the drive to FirstPress, which is also the drive over the closed
    // hammers. Nothing slow may come between the wait and this loop.
    for (const char* press : {"FirstPress", "SecondPress", "ThirdPress"}) PassPress(player, press);
    player.Reach(300305);
}

WALKTHROUGH(300305, "the plug rides up to its socket, and the mech stays behind") {
    BoardUnlessSeated(player);
    PickUpPlug(player, "Plug");
    // The mech's weight on the plate brings the deck down to 0. Once it drives off onto the lift,
    // the deck goes up to 3.4, where the plug can be put into the socket.
    DriveTo(player, "LiftPlate");
    AwaitDeck(player, "Lift/Deck", 0);
    DriveTo(player, "Lift");
    AwaitDeck(player, "Lift/Deck", 3.4f);
    PlugIn(player, "Socket");
    DriveTo(player, 134);
    LeaveMech(player);
    AwaitDeck(player, "LastBridge/Deck", 0);
    player.Reach(300401);
}

TEST_CASE("journey: after a death in the mech it waits at the checkpoint, and the way can be gone again") {
    struct Mishap {
        int checkPoint;
        const char* bay;
        void (*happen)(Player&);
    };
    const Mishap kMishaps[] = {
        {300302, "FirstBay",
         [](Player& player) {
             DriveTo(player, 27.6);
             MechJumpTo(player, 30.5, kTwice);
             Lift(player, "StepBox");
             player.Robot().Die(game::DieType::Press);
         }},
        {300303, "ThrowBay",
         [](Player& player) { // into the iron
             DriveTo(player, 51.2);
             MechJumpTo(player, "ThrowBox", kTwice);
             player.Walk(kRight, Until(62));
         }},
        {300304, "HammerBay",
         [](Player& player) {
             DriveTo(player, 82);
             AwaitClosedHammers(player);
             // Unlike in the walkthrough, he goes when they are apart, and so in between them.
             player.Wait({"they are apart", [&] { return LocalPlace(player, "Hammers/Right").x > 2.9f; }});
             player.Walk(kRight, Until("Hammers"));
         }},
        {300304, "HammerBay",
         [](Player& player) {
             DriveTo(player, 82);
             AwaitClosedHammers(player);
             player.Walk(kRight, Until("FirstPress"));
         }},
        {300305, "PlugBay",
         [](Player& player) {
             PickUpPlug(player, "Plug");
             DriveTo(player, 122.2); // it falls into the lift's pit
             player.Robot().Die(game::DieType::Press);
         }},
    };
    for (const Mishap& mishap : kMishaps) {
        // The index in the table, to tell apart the two entries for 300304.
        CAPTURE(&mishap - kMishaps);
        Player player(mishap.checkPoint, 30);
        BoardMech(player);
        player.MayDie();
        mishap.happen(player);
        player.Wait({"he dies", [&] { return player.Robot().IsDie(); }}, 15);
        player.AwaitRevival();
        player.MayDie(false);
        player.Wait(1);
        CHECK(Distance(Mech().Position(), player.Find(mishap.bay).GetTransform().Position()) < 0.3f);
        // The walkthrough begins with BoardUnlessSeated, so it also shows that he can get in
        // again.
        AllWalkthroughs().at(mishap.checkPoint)(player);
    }
}

TEST_CASE("journey: who has left the mech before hammers and presses can go back for it") {
    Player player(300304, 30);
    PassHammersOnFoot(player, kRight);
    for (const char* press : {"FirstPress", "SecondPress", "ThirdPress"})
        PassPressOnFoot(player, press, kRight);
    player.Reach(300305);
    for (const char* press : {"ThirdPress", "SecondPress", "FirstPress"})
        PassPressOnFoot(player, press, kLeft);
    PassHammersOnFoot(player, kLeft);
    // Back at the mech he plays the same stretch again, this time in it.
    Walk300304(player);
    Walk300305(player);
}

TEST_CASE("journey: a box that sinks in the iron comes down the chute again, also onto the mech") {
    for (const double from : {54.0, 57.0}) {
        Player player(300303, 30);
        BoardMech(player);
        Lift(player, "ThrowBox");
        DriveTo(player, from);
        Throw(player);
        player.Wait({"it is back", [&] { return LocalPlace(player, "ThrowBox").x < 55; }}, 10);
        player.Wait(2);
        player.Picture("box is back");
        if (from < 55) DriveTo(player, 50);
        // From 57 he has to get back past the returned box, so he uses it as a step; from 54 he
        // just backs away to 50.
        if (from > 55) {
            MechJumpTo(player, "ThrowBox", kTwice);
            DriveTo(player, 51);
        }
        player.Wait(2);
        Walk300303(player);
    }
}

TEST_CASE("journey: a huge box that lies out of reach comes down its chute again where it is needed") {
    struct Loss {
        int checkPoint;
        const char *box, *chute;
        Vector2 lost, needed; // in the room
    };
    const Loss kLosses[] = {
        {300302, "StepBox", "StepChute", {46, 7.1f}, {33, 2.2f}}, // thrown up from a jump
        {300302, "StepBox", "StepChute", {26, 0.9f}, {33, 2.2f}},
        {300303, "ThrowBox", "Chute", {40, 3.1f}, {50, 6.2f}},
        {300303, "ThrowBox", "Chute", {76, 8.3f}, {50, 6.2f}},
        {300304, "/Factory_3/OnTheScale/Box", "Chute", {64, 2.4f}, {73, 6.2f}},    // in the iron
        {300304, "/Factory_3/OnTheScale/Box", "Chute", {98.3f, 8.3f}, {92, 7.4f}}, // thrown over the hammers
    };
    for (const Loss& loss : kLosses) {
        CAPTURE(&loss - kLosses);
        Player player(loss.checkPoint, 30);
        // The table is in room coordinates; adding the room's origin makes world positions of
        // them.
        const Vector2 origin(player.Find("/Factory_3").GetTransform().Position());
        player.Find(loss.box).GetTransform().SetPosition(origin + loss.lost);
        player.Robot().m_Motor2D->Teleport(origin + loss.needed);
        player.Wait(3);
        // In doctest epsilon is relative: at x = 50 it allows 0.001 * (1 + 50), about 0.05.
        CHECK(player.XOf(loss.box) == doctest::Approx(player.XOf(loss.chute)).epsilon(0.001));
    }
}

TEST_CASE("journey: who falls between a huge box and the wall behind it gets out by the lamp") {
    constexpr float kGap = 0.45f, kHalfBox = 0.9f; // he is 0.4 wide
    for (const auto& [wall, lamp] : {std::pair(Vector2(29, 0), "LowLamp"), {Vector2(44, 2.2f), "HighLamp"}}) {
        Player player(300302, 30);
        const Vector2 foot = Vector2(player.Find("/Factory_3").GetTransform().Position()) + wall;
        // For the wall at 29 the box's centre comes to 29 - 0.45 - 0.9 = 27.65, so its right side
        // ends 0.45 before the wall. He is put in the middle of that gap, with 0.025 to spare on
        // both sides.
        player.Find("StepBox").GetTransform().SetPosition(foot + Vector2(-kGap - kHalfBox, kHalfBox));
        player.Robot().m_Motor2D->Teleport(foot + Vector2(-kGap / 2, 0.1f));
        player.Wait(1);
        PullTo(player, lamp);
        DropTo(player, wall.x + 1);
    }
}

TEST_CASE("journey: a box that lands on the edge of the scale brings the bridge down for good") {
    Player player(300303, 30);
    Transform& box = player.Find("ThrowBox").GetTransform();
    box.SetPosition({player.XOf(67.9), box.Position().y});
    player.Wait(8);
    CHECK(LocalPlace(player, "ChannelBridge/Deck").y == doctest::Approx(0));
}

TEST_CASE("journey: a huge box that hangs over the iron sinks and comes back, and the bridge stays up") {
    Player player(300303, 30);
    Transform& box = player.Find("ThrowBox").GetTransform();
    box.SetPosition({player.XOf(61.7), box.Position().y}); // 0.2 of it lie on the edge
    player.Wait({"it is back", [&] { return box.Position().x < player.XOf(55.0); }}, 10);
    // 5.8 is the height of the raised deck, so the sinking box hasn't set it off.
    CHECK(LocalPlace(player, "ChannelBridge/Deck").y == doctest::Approx(5.8));
}

TEST_CASE("journey: no huge box is pushed into the low door, where only the robot can follow") {
    Player player(300305, 30);
    BoardMech(player);
    Transform& box = player.Find("/Factory_3/OnTheScale/Box").GetTransform();
    const Vector3 socket = player.Find("Socket").GetTransform().Position();
    box.SetPosition(socket + Vector3(3, 0.95f));
    Mech().m_Motor2D->Teleport(socket);
    // The stick stays to the right through the whole wait, so the mech keeps pushing the box
    // towards the door.
    player.Steer(kRight);
    player.Wait(8);
    CHECK(box.Position().x < player.XOf("LowDoor") + 136);
}

TEST_CASE("journey: the bridge does not carry off the mech that takes the box from the scale, and jumps") {
    Player player(300303, 30);
    BoardMech(player);
    Lift(player, "ThrowBox");
    DriveTo(player, 59);
    Throw(player);
    AwaitDeck(player, "ChannelBridge/Deck", 0);
    // This takes the weight off the scale again, and the bridge must stay down nonetheless while
    // the mech drives onto it and jumps.
    Lift(player, "ThrowBox");
    DriveTo(player, "ChannelBridge");
    Throw(player); // back to where it began
    MechJumpTo(player, {"ChannelBridge", 1.5f}, kTwice);
    player.Wait(2);
    CHECK(LocalPlace(player, "ChannelBridge/Deck").y == doctest::Approx(0));
}

TEST_CASE("journey: on foot he gets over a huge box wherever it parts him from the mech, and back") {
    struct Parted {
        int checkPoint;
        const char* box;
        Vector2 boxFoot; // in the room
        float left, right;
    };
    const Parted kParted[] = {
        {300302, "StepBox", {27.65f, 0}, 26, 28.8f}, // the last one stands 0.45 before a wall
        {300302, "StepBox", {36, 2.2f}, 34, 38},
        {300302, "StepBox", {42.65f, 2.2f}, 41, 43.8f},
        {300303, "ThrowBox", {45.4f, 6.2f}, 44.2f, 47},
        {300303, "ThrowBox", {58.6f, 6.2f}, 57, 60.2f},
        {300304, "/Factory_3/OnTheScale/Box", {69.6f, 6.2f}, 67, 71.5f},
        {300304, "/Factory_3/OnTheScale/Box", {72.65f, 6.2f}, 71, 73.8f},
    };
    for (const Parted& parted : kParted) {
        CAPTURE(&parted - kParted);
        Player player(parted.checkPoint, 30);
        const Vector2 origin(player.Find("/Factory_3").GetTransform().Position());
        // boxFoot is the middle of the underside; 0.9 is half the box, so this sets its centre.
        player.Find(parted.box).GetTransform().SetPosition(origin + parted.boxFoot + Vector2(0, 0.9f));
        player.Wait(1);
        player.Robot().m_Motor2D->Teleport(origin + Vector2(parted.right, parted.boxFoot.y + 0.1f));
        player.Wait(0.5f);
        // He starts on the right, so the first round takes him over to the left and the second one
        // back.
        for (const float side : {parted.left, parted.right}) {
            ClimbOnto(player, parted.box);
            player.WalkTo(side);
        }
    }
}

TEST_CASE("journey: who is parted from the mech by the iron gets back over it by the lamps") {
    Player player(300303, 30);
    CHECK(!player.Find<game::MagneticLampInteract>("BackLamp").IsOn()); // no way round the bridge
    player.Robot().m_Motor2D->Teleport(Vector2(player.Find("/Factory_3").GetTransform().Position()) +
                                       Vector2(70, 6.3f));
    player.WalkTo(68.2f);
    // First back over the iron to 59 by one lamp, then across again to 70 by the other, which was
    // off at the start.
    PullTo(player, "EdgeLamp");
    DropTo(player, 59);
    player.WalkTo(60.5f);
    PullTo(player, "BackLamp");
    DropTo(player, 70);
}

TEST_CASE("journey: a load that a jump drives into a ledge comes out of it again") {
    Player player(300302, 30);
    BoardMech(player);
    DriveTo(player, 27.6);
    MechJumpTo(player, 30.5, kTwice);
    Lift(player, "StepBox");
    DriveTo(player, 24);
    DriveTo(player, 26);
    MechJumpTo(player, 30.5, kTwice);
    player.Wait(2);
    // The box's front side: its centre plus half of its width. With the wall at 29 the centre may
    // be at 28.3 at most.
    const float front = Mech().Data->iHoldObject->GetCharacterInfo()->Position().x + 0.9f;
    CHECK(front < player.XOf(29.0) + 0.2f);
}

TEST_CASE("journey: a start behind the channel finds the bridge weighed down") {
    Player player(300304, 30);
    AwaitDeck(player, "ChannelBridge/Deck", 0);
    // Starts at 300303 and 300304 have different box objects active, so a test has to name the one
    // that fits its checkpoint.
    CHECK(!player.Find("ThrowBox").IsActive());
    CHECK(player.Find("/Factory_3/AtTheWall/Box").IsActive());
}

TEST_CASE("journey: the mech hangs in its arm wherever its room lies, and goes with that room") {
    Player player(300401);
    player.Wait(2);
    CHECK(Distance(Mech().Position(), player.Find("Grip").GetTransform().Position()) < 3);
    for (const int checkPoint : {300401, 300402}) AllWalkthroughs().at(checkPoint)(player);
    // Two walkthroughs on, the mech's room has been left behind, and ins has to be empty with it.
    CHECK(!game::MechaController::ins);
}

TEST_CASE("journey: the mech whose pilot dies far back in the room before waits under its arm again") {
    Player player(300303, 30);
    BoardMech(player);
    // Copied, because the room it is read from goes away before it is needed again.
    const Vector3 origin = player.Find("/Factory_3").GetTransform().Position();
    const auto put = [&](game::CharacterController& who, std::initializer_list<float> way) {
        // Goes in steps with a second at each, so that he or the mech stops at places on the way
        // instead of leaping over them.
        for (const float x : way) who.m_Motor2D->Teleport(origin + Vector3(x, 0.1f)), player.Wait(1);
    };
    put(Mech(), {20, 10, -10, -14, -16, -17, -18, -20, -40, -50, -60, -68, -70, -73});
    player.Wait({"its room has gone", [] { return !SceneObject::FindFirst<game::MechaPoint>(); }});
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    put(player.Robot(), {-30, -17, -14, -10, -2});
    player.Wait({"it waits", [&] { return Distance(Mech().Position(), origin + Vector3(16, 0)) < 0.5f; }},
                10);
}

TEST_CASE("journey: the lift does not pin a cable that was dragged below it") {
    Player player(300305, 30);
    BoardUnlessSeated(player);
    PickUpPlug(player, "Plug");
    // Over to the lift and back to the plate, so that the cable trails across the lift before its
    // deck comes down.
    for (const char* spot : {"LiftPlate", "Lift", "LiftPlate"}) DriveTo(player, spot);
    AwaitDeck(player, "Lift/Deck", 0);
    DriveTo(player, "Lift");
    AwaitDeck(player, "Lift/Deck", 3.4f);
    PlugIn(player, "Socket");
}

TEST_CASE("journey: a mech left on the lift's plate stays there and holds the lift down") {
    // In the middle of the plate, and 1.1 beside it, where the mech must hold the lift down just
    // as well.
    for (const float beside : {0.0f, 1.1f}) {
        Player player(300305, 30);
        BoardUnlessSeated(player);
        DriveTo(player, {"LiftPlate", beside});
        LeaveMech(player);
        player.Wait(6);
        CHECK(Mech().Position().y ==
              doctest::Approx(player.Find("LiftPlate").GetTransform().Position().y).epsilon(0.05));
        CHECK(LocalPlace(player, "Lift/Deck").y == doctest::Approx(0));
    }
}

TEST_CASE("journey: the pilot who leaves the mech on a huge box climbs back to it") {
    Player player(300302, 30);
    BoardMech(player);
    DriveTo(player, 27.6);
    MechJumpTo(player, 30.5, kTwice);
    DriveTo(player, 33);
    MechJumpTo(player, "StepBox", kTwice);
    LeaveMech(player);
    // He comes down on the right first and then on the left, so the climb is tried from both
    // sides.
    for (const float side : {39.0f, 33.0f}) {
        player.WalkTo(side);
        ClimbOnto(player, "StepBox");
    }
    BoardMech(player);
}

TEST_CASE("journey 300305: no press buries the plug that the mech holds below it") {
    Player player(300305, 30);
    BoardMech(player);
    PickUpPlug(player, "Plug");
    player.Wait(1);
    // The mech comes from the right, so with its hand 2 ahead the plug is about 0.5 to the left of
    // the press's middle, under the hammer.
    DriveTo(player, {"ThirdPress", 1.5f});
    AwaitStroke(player, "ThirdPress");
    // A second stroke, because the first wait may have begun in the middle of one.
    AwaitStroke(player, "ThirdPress");
    player.Expect(player.Find("Plug").GetTransform().Position().y > Mech().Position().y - 0.1f,
                  "it is in reach");
}

TEST_CASE(
    "journey 300305: the pilot rides up with the mech, and gets in again where the lift has raised it") {
    Player player(300305, 30);
    BoardMech(player);
    DriveTo(player, "Lift");
    LeaveMech(player);
    // On foot he is heavy enough for the plate: the deck comes down while he stands there, and
    // rises again once he has jumped over to it.
    player.WalkTo("LiftPlate"); // the deck comes down through the mech
    AwaitDeck(player, "Lift/Deck", 0);
    player.JumpTo({"Lift", -1.2f}, kTwice);
    AwaitDeck(player, "Lift/Deck", 3.4f);
    BoardMech(player);
    DriveTo(player, 130);
    LeaveMech(player);
}

TEST_CASE("journey 300305: the mech that takes the plug as it turns round does not fling it away") {
    Player player(300305, 50);
    BoardMech(player);
    auto& plug = player.Find<game::PlugInteract>("Plug");
    Mech().m_Motor2D->Teleport(plug.GetTransform().Position() + Vector3(-3.6f, 0)); // its hand is 2 ahead
    player.Wait(0.2f);
    // Puts the plug into its hand directly, without PickUpPlug, so that the hold begins at this
    // distance and not after a walk up to it.
    Mech().Data->AddHoldObj(plug, game::InteractiveType::Pickup);
    Mech().m_StateManager->SwitchState(game::StateType::Hold);
    player.Wait(0.5f);
    CHECK(Mech().Data->iHoldObject.As<game::PlugInteract>());
}
