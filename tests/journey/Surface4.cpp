/*
 * Plays the stretch from checkpoint 200601 to 300101, where he crosses gaps by claws, lamps, a
 * rope, sinking decks and a carrier. The routes hand over to one another by checkpoint number, and
 * the swing from a claw to a lamp is one helper used for both claws. The test cases after them
 * deal with what goes wrong: a box that is dropped or carried off has to come back to its place,
 * and falls into the gorge have to kill. Where a box has returned, the route from its checkpoint
 * is usually played again as proof that it can still be solved.
 */
#include "game/characters/states/StateType.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "tests/journey/PlayerOnRopes.h"
#include "tests/journey/PlayerOutdoors.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// In the place of the claw's box he hangs on the claw, and has no arm free until he jumps off.
static void SwingToLamp(Player& player, const char* claw, const char* lamp) {
    player.Wait({"he hangs on the claw", [&] { return player.IsIn(game::StateType::OnChain); }}, 1);
    SwingUp(player, claw, kRight, 1.5f);
    // Steering and jumping take him off the claw, and he flies for 0.2 s before the arm pulls him
    // to the lamp.
    player.Steer(kRight);
    player.Tap(Key::Space);
    player.Wait(0.2f);
    PullTo(player, lamp);
}

// The head wind blows its end towards the shelter.
static void CatchRope(Player& player) {
    // The last link is the free end of the rope. It is held by reference, so the condition below
    // reads its present place whenever it is asked. He must already stand at the lee, since
    // nothing here walks him there.
    const auto& end = *player.Find<game::RopeScript>("Rope")._chainObjects.back();
    player.Wait({"the rope is near", [&] { return end.Position().x < player.XOf("Lee") + 2; }});
    Grab(player, "Rope");
}

WALKTHROUGH(200601, "from the place of the claw's box he reaches the lamp") {
    player.WalkTo(13.6);
    ExchangeWith(player, "FirstBox");
    SwingToLamp(player, "FirstClaw", "WallLamp");
    DropTo(player, 27);
    player.Reach(200602);
}

WALKTHROUGH(200602, "two decks on air pipes sag under him") {
    player.LeapTo("NearPipe", kTwice);
    // The pause lets the deck sink under him, so the next double jump is made from the lowered
    // deck.
    player.Wait(1);
    player.LeapTo("FarPipe", kTwice);
    player.Wait(1);
    player.LeapTo(45.3, kTwice);
    player.Reach(200603);
}

WALKTHROUGH(200603, "from the lamp he drops a box on the deck, and the two sink to the tunnel") {
    player.WalkTo(54.5);
    PullTo(player, "ShaftLamp");
    // He trades while he is up at the lamp, so the box appears there and falls, and he stands
    // where the box was. From there he goes down to the deck after it.
    ExchangeWith(player, "BinBox");
    player.Wait(1);
    player.JumpTo(53, kTwice);
    player.LeapTo(58.6, kTwice);
    player.Reach(200604);
}

WALKTHROUGH(200604, "the rope and the wind at his back take him over the gorge") {
    player.WalkTo("Lee");
    CatchRope(player);
    // The order matters: the head wind has to bring him the rope first, and only then does he wait
    // for the wind to the right that helps the swing.
    AwaitStorm(player, "Storm", kRight);
    SwingUp(player, "Rope", kRight, 3);
    JumpOff(player, kRight);
    player.Reach(200605);
}

WALKTHROUGH(200605, "the box takes his place on the plate, and the lamp stays alight") {
    player.WalkTo("Plate");
    // The box must stay on the plate while he swings, because the dark lamp is lit only as long as
    // the plate is weighed down.
    ExchangeWith(player, "LastBox");
    SwingToLamp(player, "LastClaw", "DarkLamp");
    DropTo(player, 118.6);
    player.Reach(200606);
}

WALKTHROUGH(200606, "the carrier takes him over the canyon to the works") {
    RideCarrier(player, "Carrier");
    PullTo(player, "DockLamp");
    DropTo(player, 169);
    player.Reach(300101);
}

// He lets go and trades back, so that the box falls.
static void DropBoxOfClaw(Player& player, const char* box, const char*) {
    player.Tap(Key::Space);
    // The first trade left the box on the bank, in his old place. Trading again in mid-fall
    // returns him to the bank and puts the box in the air under the claw.
    ExchangeWith(player, box);
    const Transform& lost = player.Find(box).GetTransform();
    // The height at the start of the wait is copied into the lambda, while the box is read live. A
    // box that starts at 10 counts as falling once it is below 5.
    player.Wait({"it falls", [&, top = lost.Position().y] { return lost.Position().y < top - 5; }});
}

// It takes the same parameters as DropBoxOfClaw, and leaves the box's name unused, so that both
// fit into one list of function pointers.
static void SwingBack(Player& player, const char*, const char* claw) {
    SwingUp(player, claw, kLeft, 3);
    player.Steer(kLeft);
    player.Tap(Key::Space);
    player.Wait(0.3f);
    JumpOff(player, kLeft);
    player.WalkTo({claw, -9});
}

TEST_CASE("journey: who comes back from the claw to its box's bank finds the box on it again") {
    const struct {
        // He begins at start, and the route of checkPoint is played at the end. The two differ
        // where he comes from the far bank: at 200602 he trades from 26.8, swings back, and then
        // plays 200601.
        int start, checkPoint;
        Spot stand;
        const char *box, *claw;
        std::vector<void (*)(Player&, const char*, const char*)> waysBack;
    } cases[] = {{200601, 200601, 13.6, "FirstBox", "FirstClaw", {DropBoxOfClaw, SwingBack}},
                 {200602, 200601, 26.8, "FirstBox", "FirstClaw", {SwingBack}},
                 {200605, 200605, "Plate", "LastBox", "LastClaw", {DropBoxOfClaw, SwingBack}},
                 {200606, 200605, 118, "LastBox", "LastClaw", {SwingBack}}};
    for (const auto& [start, checkPoint, stand, box, claw, waysBack] : cases)
        for (const auto comeBack : waysBack) {
            CAPTURE(start);
            // A new player for each way back keeps one run from leaving its box or claw in a state
            // that the next would start with.
            Player player(start);
            const Transform& lost = player.Find(box).GetTransform();
            // The place is a copy and the box a reference, so the later distance compares where it
            // is now with where it lay before the trade.
            const Vector3 place = lost.Position();
            player.WalkTo(stand);
            ExchangeWith(player, box);
            player.Wait({"he hangs on the claw", [&] { return player.IsIn(game::StateType::OnChain); }}, 1);
            comeBack(player, box, claw);
            player.Wait({"it is back", [&] { return Distance(lost.Position(), place) < 1; }});
            player.Wait(2);
            AllWalkthroughs().at(checkPoint)(player);
        }
}

TEST_CASE("journey 200605: however wide he swings on the claw, he needs the lamp, and the plate for it") {
    Player player(200605);
    // Death is the outcome wanted here, so it has to be allowed before he sets out.
    player.MayDie();
    player.WalkTo("Plate");
    ExchangeWith(player, "LastBox");
    player.Wait({"he hangs on the claw", [&] { return player.IsIn(game::StateType::OnChain); }}, 1);
    SwingUp(player, "LastClaw", kRight, 3.5f);
    player.Steer(kRight);
    player.Tap(Key::Space);
    // Landing ends the walk as well as dying. If he did get across, the check below would fail
    // instead of the walk going on.
    player.Walk(kRight, {"he is down", [&] { return player.Robot().IsDie() || player.IsOnGround(); }});
    player.Expect(player.Robot().IsDie(), "he is dead");
}

TEST_CASE("journey: who falls into the gorge dies, also when he changes places with a box down there") {
    Player player(200603);
    player.MayDie();
    const float edge = player.Place().y;
    const auto isBelow = [&](float depth) {
        // The depth is copied because the parameter is gone by the time the condition runs. Death
        // also counts, so that a wait does not hang on a body that has stopped falling.
        return [&, depth] { return player.Place().y < edge - depth || player.Robot().IsDie(); };
    };
    player.Walk(kLeft, {"he falls", isBelow(1)});
    // He is about 1 below the edge and the box is set 21 below it, 3 to his left. The key goes
    // down when he is 14 below, some 7 above where the box was put.
    player.Find("BinBox").GetTransform().SetPosition({player.Place().x - 3, edge - 21, 0});
    player.Walk(kLeft, {"it is near", isBelow(14)});
    player.Hold(kExchangeKey);
    player.Wait(0.3f);
    player.Release(kExchangeKey);
    player.Wait({"he is dead", [&] { return player.Robot().IsDie(); }}, 5);
}

TEST_CASE("journey: a box to trade places with that fell into a gorge or the lake lies up there again") {
    const struct {
        int checkPoint;
        const char* box;
        float x; // of the deep
    } cases[] = {{200603, "BinBox", 43}, {200504, "StepBox", 115}, {200504, "FerryBox", 102}};
    for (const auto& [checkPoint, box, x] : cases) {
        CAPTURE(checkPoint);
        Player player(checkPoint);
        Transform& lost = player.Find(box).GetTransform();
        const Vector3 place = lost.Position();
        lost.SetPosition({player.XOf(x), place.y, 0});
        // The box starts at its own height, so waiting for its return alone would succeed at once.
        // It has to be seen 3 lower first.
        player.Wait({"it falls", [&] { return lost.Position().y < place.y - 3; }});
        player.Wait({"it is back", [&] { return std::abs(lost.Position().y - place.y) < 0.1f; }});
        AllWalkthroughs().at(checkPoint)(player);
    }
}

TEST_CASE(
    "journey 200603: the tower's box comes back from the deck before the bank, beside which it can jam") {
    Player player(200603, 30);
    Transform& box = player.Find("BinBox").GetTransform();
    const Vector3 tower = box.Position();
    // This sets the box 8.8 to the left of its place on the tower and 3.6 lower. Four seconds
    // later it has to be back within 0.2.
    box.SetPosition(tower + Vector3(-8.8f, -3.6f));
    player.Wait(4);
    CHECK(Distance(box.Position(), tower) < 0.2f);
}
