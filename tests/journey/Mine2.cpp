/*
 * Plays the mine's second part, where a ball blasts the rocks away and carries him over a chasm,
 * from checkpoint 400301 until he reaches 400501. He is led by what the room does: the
 * walkthroughs wait until rocks have gone or the ball has come to a place, and move him in
 * between. The detour to the machine is shared by the thorough walkthrough and a test of its own.
 * The other tests look at a checkpoint that must not be missed, and at the rocks after a later
 * start.
 */
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static void WaitForRockfall(Player& player, const char* name) {
    const SceneObject& rocks = player.Find(name);
    player.Wait({"the rocks are gone", [&] { return !rocks.IsActive(); }});
}

static void SwitchOnMachine2(Player& player) {
    player.WalkTo(78);
    player.WalkTo(77);
    PullTo(player, "LowLamp");
    LetGo(player, kLeft);
    PullTo(player, "HighLamp");
    DropTo(player, 68.5);
    SolveLightLine(player, "LightLine");
    player.Walk(kLeft, {"the machine is on", [] { return game::InhibitionMachineUtil::IsMachineOn(2); }});
    // He comes back to the right, so that the walkthrough can go on from here as if he had made no
    // detour.
    player.WalkTo(73);
}

WALKTHROUGH(400301, "the ball comes out of nothing and blasts the rocks away") {
    player.WalkTo(13);
    WaitForRockfall(player, "FirstRockfall");
    player.Reach(400302);
}

WALKTHROUGH(400302, "he follows the ball, and lets it pass behind a cart") {
    const auto ballIsAt = [&](float x) {
        // x is copied into the condition, which is still asked after this call has returned.
        // Anything within 0.2 of the place counts as there.
        return Until("the ball has come",
                     [&, x] { return std::abs(player.XOf("Ball_AI_4032") - player.XOf(x)) < 0.2f; });
    };
    player.WalkTo(36);
    player.Wait(ballIsAt(41.5));
    player.Wait(ballIsAt(47));
    player.WalkTo("SecondCart");
    // The ball has been at 47 before, so at 44 it is on its way back and has passed the cart he
    // stands at.
    player.Wait(ballIsAt(44));
    player.Reach(400303);
}

WALKTHROUGH(400303, "the ball carries him over the chasm, and blows itself up") {
    if (player.IsThorough()) SwitchOnMachine2(player);
    player.WalkTo(82);
    player.Walk(kRight, Until(84));
    player.Steer(0);
    WaitForRockfall(player, "LastRockfall");
    player.Reach(400501);
}

TEST_CASE("the mine's machine stands behind the light line, up two lamps") {
    Player player(400303);
    SwitchOnMachine2(player);
    CHECK(game::InhibitionMachineUtil::IsMachineOn(2));
}

// A death beyond it would leave him without the ball that carries him over the chasm.
TEST_CASE("journey: who leaps from the mine's gallery does not miss the checkpoint below") {
    Player player(400302, 30);
    player.Robot().m_Motor2D->Teleport({player.XOf(73), 9.2f});
    player.Wait(0.1f);
    // A tenth of a second is too short for the fall, so the checkpoint has to count while he is
    // still up at the gallery's height, and not first where he lands.
    CHECK(player.Place().y > 8.5f);
    CHECK(player.CheckPoint() == 400303);
}

TEST_CASE("journey: a later start finds the rocks behind him blasted") {
    for (const auto& [checkPoint, rocks] : {std::pair{400302, "FirstRockfall"}, {400501, "LastRockfall"}}) {
        Player player(checkPoint, 30);
        CHECK(!player.Find(rocks).IsActive());
        if (checkPoint != 400302) continue;
        // At 400302 the last rocks still lie ahead. He then goes back past the first ones, waits,
        // and returns, to show that the way stays open in both directions.
        CHECK(player.Find("LastRockfall").IsActive());
        player.WalkTo(10);
        player.Wait(5);
        player.WalkTo(30);
    }
}
