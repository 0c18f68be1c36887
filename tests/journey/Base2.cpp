/*
 * Plays the arena in the walker from checkpoint 700201 to 700401: the copy is stomped on until the
 * phase index is 3, then a scene takes over the input for the duel, and at last the walker throws
 * him out. The chase decides anew in every frame from the places of walker and copy, as no fixed
 * row of keys would fit. A separate case lets him die while a scene leads the walker.
 */
#include "engine/message/Messages.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/levels/scenes/SceneBaseLogic.h"
#include "tests/journey/PlayerInWalker.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// He runs after the copy, and jumps at walls and when it is a leap away.
static void StompOnTheCopy(Player& player) {
    const auto& arena = player.Find<game::SceneBaseLogic>("Arena");
    // Read before the chase, because the wait at its end needs a phase later than this one.
    const int phase = arena.PhaseIndex();
    const game::CharacterController& copy = *game::CharacterMgr::Instance().Find(700203);
    bool isPressed = false;
    player.Do("stomp on the copy", [&] {
        const game::CharacterMotor2D& motor = *Walker().m_Motor2D;
        const Vector3 way = copy.Position() - Walker().Position();
        player.Steer(way.x > 0 ? kRight : kLeft);
        // A copy 5 away and half a unit higher is near; one 5 away and 2 higher is not, and then
        // only a wall makes him jump.
        const bool isNear = std::abs(way.x) < 6 && std::abs(way.y) < 1;
        // A key that is already down never asks for a jump, so the press ends after one frame and
        // a new one can follow: held, released, held again while the copy stays near.
        const bool jumps = !isPressed && (isNear || motor.IsAgainstLeftWall() || motor.IsAgainstRightWall());
        // The exchange stores the new state and returns the old one, so the key is touched only
        // when the two differ.
        if (std::exchange(isPressed, jumps) != jumps)
            jumps ? player.Hold(Key::Space) : player.Release(Key::Space);
        return copy.IsDie();
    });
    player.Release(Key::Space);
    player.Steer(0);
    player.Wait({"the next phase has come", [&] { return arena.PhaseIndex() > phase; }});
    AwaitWalker(player);
}

WALKTHROUGH(700201, "three times he runs his copy down, and the ball's end is the walker's too") {
    const auto& arena = player.Find<game::SceneBaseLogic>("Arena");
    while (arena.PhaseIndex() < 3) StompOnTheCopy(player);
    // He steers only until the scene takes the input; the duel then runs by itself while the waits
    // below watch it.
    player.Walk(kRight, {"the duel begins", [] { return Walker().m_Input->IsAI(); }});
    player.Wait(4);
    player.Picture("under the bolts");
    player.Wait({"the stinger has struck", [] {
                     return game::CharacterMgr::Instance().Find(700201)->m_StateManager->IsIn(
                         game::StateType::Die);
                 }});
    AwaitWalker(player);
    player.Expect(Walker().isInjured, "the counter-attack has hurt the walker");
    StrideIntoScene(player);
    player.Walk(kRight, {"he is thrown out", [&] { return player.Robot().isInjured; }});
    player.Reach(700401);
}

TEST_CASE("journey 700201: who dies while a scene leads the walker has his buttons again") {
    Player player(700201, 30, Device::Arrows);
    AwaitWalker(player);
    Messages::Send("MSG_DIZE_VEHICLE_AI_START", 7002041);
    // Half a second lets the scene get hold of the walker, so the death falls in the middle of it.
    player.Wait(0.5f);
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    // Death is allowed only for the one that is meant.
    player.MayDie(false);
    AwaitWalker(player);
    // Reaching 28 is the real check, since the walker gets there only if it obeys the player's
    // buttons again.
    StrideTo(player, 28);
}
