/*
 * Drives the mech with the keys that move the player, reading the mech's own place and states to
 * know when to go on. BoardMech comes first and LeaveMech last. DriveTo, MechJumpTo, SetDown and
 * Throw end when MechStands holds, and Lift when the load is up, so that the next verb meets a
 * mech that obeys. SetDown and Throw need a load that Lift has taken up.
 */
#include "tests/journey/PlayerInMech.h"

#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/states/mecha/MechaHoldStates.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

using game::StateType;

constexpr float kMechAim = 0.2f;
constexpr float kAtTheMech = 0.5f;

game::MechaController& Mech() { return *game::MechaController::ins; }
bool MechIsIn(StateType state) { return Mech().m_StateManager->IsIn(state); }

static bool MechStands() {
    // Holding or gripping a load counts as free too, so that driving or jumping with one can come
    // to an end.
    const bool isFree = MechIsIn(StateType::Idle) || MechIsIn(StateType::Hold) ||
                        MechIsIn(StateType::PrepareInteract) || MechIsIn(StateType::PullAndPush);
    return isFree && Mech().m_Motor2D->IsGrounded();
}

// Gives whether it is there.
static bool SteerMech(Player& player, const Spot& spot) {
    const float way = player.XOf(spot) - Mech().Position().x;
    player.Steer(std::abs(way) < kMechAim ? 0 : way > 0 ? kRight : kLeft);
    return std::abs(way) < kMechAim;
}

static void UseUntil(Player& player, const Until& until) {
    player.Hold(kUseKey);
    player.Wait(until, 5);
    player.Release(kUseKey);
}

void BoardMech(Player& player) {
    player.Wait({"the mech waits", [] { return MechIsIn(StateType::Activated); }}, 10);
    const auto way = [&] { return Mech().Position().x - player.Place().x; };
    if (std::abs(way()) > kAtTheMech)
        player.Walk(way() > 0 ? kRight : kLeft,
                    {"he is at the mech", [&] { return std::abs(way()) < kAtTheMech; }});
    player.Steer(0);
    UseUntil(player, {"he gets in", [&] { return player.IsIn(StateType::Steer); }});
    player.Wait({"it obeys", MechStands}, 5);
}

void LeaveMech(Player& player) {
    player.Wait(0.1f);
    UseUntil(player, {"it opens", [] { return MechIsIn(StateType::Steer); }});
    player.Wait({"he is out", [&] { return !player.IsIn(StateType::Steer) && player.IsOnGround(); }}, 5);
}

void DriveTo(Player& player, const Spot& spot) {
    player.Do("drive to " + spot.Text(), [&] { return SteerMech(player, spot); });
    player.Wait({"it stands", MechStands}, 5);
}

void MechJumpTo(Player& player, const Spot& spot, Jumps jumps) {
    const game::CharacterMotor2D& motor = *Mech().m_Motor2D;
    // The comma steers at each poll and drops SteerMech's answer: isOver alone ends this part of
    // the flight, and the mech goes on correcting its way in the air, even back to a spot that it
    // has passed.
    const auto fly = [&](const char* what, const std::function<bool()>& isOver) {
        player.Do(
            "jump to " + spot.Text() + what, [&] { return SteerMech(player, spot), isOver(); }, 10);
    };
    player.Hold(Key::Space);
    player.Do(
        "take off", [&] { return !motor.IsGrounded(); }, 1);
    // Space has to come up during the rise, so that holding it again at the top, where the upward
    // speed is 0 or less, is a new press.
    player.Release(Key::Space);
    fly(": rise", [&] { return motor.Velocity().y <= 0; });
    if (jumps == kTwice) player.Hold(Key::Space);
    fly(": land", [&] { return motor.IsGrounded(); });
    player.Release(Key::Space);
    player.Steer(0);
    player.Wait({"it stands", MechStands}, 5);
}

void Lift(Player& player, const char* box) {
    const auto holdsIt = [] { return MechIsIn(StateType::PullAndPush); };
    if (!holdsIt())
        player.Walk(player.XOf(box) > Mech().Position().x ? kRight : kLeft,
                    {std::string("it holds ") + box, holdsIt});
    player.Steer(0);
    // The use key is let go as soon as the mech bends down; the lift then runs on to Hold without
    // it.
    UseUntil(player, {"it bends down", [] { return MechIsIn(StateType::Take); }});
    player.Wait({"it has lifted it", [] { return MechIsIn(StateType::Hold); }}, 5);
}

// How long the key stays down is the one difference between the two ways to part with a load:
// SetDown presses for 0.1 s, Throw for 0.5 s. Both wait first until the hold state allows it.
static void LetGoOfLoad(Player& player, float pressSeconds) {
    const auto hold = Mech().m_StateManager->FinState<game::MechaHoldDefaultState>(StateType::Hold);
    player.Wait({"it may let go", [&] { return hold->tc.IsOver(); }}, 5);
    player.Hold(kUseKey);
    player.Wait(pressSeconds);
    player.Release(kUseKey);
    player.Wait({"its hands are empty", [] { return !Mech().Data->iHoldObject && MechStands(); }}, 5);
}

void SetDown(Player& player) { LetGoOfLoad(player, 0.1f); }
void Throw(Player& player) { LetGoOfLoad(player, 0.5f); }

} // namespace journey
