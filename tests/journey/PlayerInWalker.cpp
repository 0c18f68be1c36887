/*
 * Steers the walker with the player's keys and waits on its states. AwaitWalker stops the steering
 * and holds on until the walker is idle, on the ground, not led by AI and no mask shows;
 * WalkerLeap and StrideIntoScene end in it.
 */
#include "tests/journey/PlayerInWalker.h"

#include "game/characters/CharacterBrain.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"

namespace journey {

using game::DizeVehicleController;
using game::StateType;

DizeVehicleController& Walker() { return *DizeVehicleController::Instance(); }
bool WalkerIsIn(StateType state) { return Walker().m_StateManager->IsIn(state); }

void AwaitWalker(Player& player) {
    player.Steer(0);
    player.Wait({"the walker obeys", [] {
                     // Instance is asked first, as Walker() dereferences it.
                     return DizeVehicleController::Instance() && WalkerIsIn(StateType::Idle) &&
                            Walker().m_Motor2D->IsGrounded() && !Walker().m_Input->IsAI() &&
                            !game::Util::GlobalData().ShowingMask;
                 }});
}

void StrideTo(Player& player, const Spot& spot) {
    const Direction direction = player.XOf(spot) < Walker().Position().x ? kLeft : kRight;
    player.Walk(direction, {"the walker is at " + spot.Text(), [&] {
                                // Passing the spot counts as arriving: going left past 10 to 9.8
                                // gives -0.2 * -1 = 0.2, which is enough.
                                return (Walker().Position().x - player.XOf(spot)) * float(direction) >= 0;
                            }});
}

void WalkerLeap(Player& player, Direction direction) {
    // Space is tapped once it moves, and the steering stays on through the leap until AwaitWalker
    // ends it.
    player.Walk(direction, {"it walks", [] { return WalkerIsIn(StateType::Move); }});
    player.Tap(Key::Space);
    player.Do("leap", [] { return WalkerIsIn(StateType::JumpGrounding); });
    AwaitWalker(player);
}

void StrideIntoScene(Player& player) {
    player.Walk(kRight, {"a scene begins", [] { return Walker().m_Input->IsAI(); }});
    AwaitWalker(player);
}

} // namespace journey
