/*
 * Moves him on foot by holding keys and asking again and again whether a goal has come. Walk
 * steers until its condition holds, and Fly carries a jump from take-off to landing. The leaps run
 * to an edge first and go into Fly with the direction still held. Deaths on purpose borrow the
 * permission to die and give it back.
 */
#include <cmath>

#include "engine/physics/Physics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/ui/credits/CreditsUI.h"
#include "game/ui/credits/EndUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/Player.h"

namespace journey {

constexpr float kNearEnough = 0.15f; // to a spot
constexpr float kBrakingTime = 0.1f; // s of his speed before a spot at which the key is let go
// A person jumps a little early: this far before an edge, and before a wall.
constexpr float kEdgeDistance = 0.25f, kWallDistance = 1;
constexpr float kKneeHeight = 0.7f; // ground that is this much higher or lower is a slope or a step
constexpr float kTakeOffTime = 2;   // s, for the end of a hard landing too

static std::string Side(Direction direction) { return direction == kLeft ? "left" : "right"; }

// The key that brings him there: -1, 0 or 1.
static int Towards(const Player& player, const Spot& spot) {
    // At a speed of 5 he is reckoned to coast 0.5, so the key is let go 0.575 before the spot. If
    // he slides past it, the sign turns and he is steered back.
    const float coasting = player.Velocity().x * kBrakingTime;
    const float way = player.XOf(spot) - player.Place().x - coasting;
    return std::abs(way) < kNearEnough / 2 ? 0 : way < 0 ? kLeft : kRight;
}

// The direction is still held on return, which gives a leap its run-up; Reach steers 0 itself to
// stop him.
void Player::Walk(Direction direction, const Until& until) {
    Steer(direction);
    Do("walk " + Side(direction) + " until " + until.what,
       [&] { return HasCome(until, Place(), direction); });
}

void Player::WalkTo(const Spot& spot) {
    Do("walk to " + spot.Text(), [&] {
        const bool isThere = std::abs(XOf(spot) - Place().x) < kNearEnough;
        Steer(isThere ? 0 : Towards(*this, spot));
        return isThere && IsOnGround() && std::abs(Velocity().x) < 0.01f;
    });
}

void Player::Reach(int checkPoint, Direction direction) {
    Walk(direction, {std::to_string(checkPoint) + " is reached", [&] { return CheckPoint() == checkPoint; }});
    Steer(0);
}

bool Player::IsAtTheEnd() const {
    game::UIManager& ui = game::UIManager::Instance();
    return ui.GetUI<game::EndUI>() || ui.GetUI<game::CreditsUI>();
}

void Player::Fly(const std::string& what, Jumps jumps, const std::function<int()>& steering) {
    // After a hard landing he is on the ground but still in Grounding, so both are asked.
    const auto isFree = [this] { return IsOnGround() && !IsIn(game::StateType::Grounding); };
    if (!isFree()) Do("get up", isFree, kTakeOffTime);
    Hold(Key::Space);
    Do(
        what + ": take off", [&] { return Steer(steering()), !IsOnGround(); }, kTakeOffTime);
    if (jumps == kTwice) {
        // The second press waits for the top of the first jump. One frame must run with the key
        // up, or both presses would be one.
        Do(what + ": rise", [&] { return Steer(steering()), Velocity().y <= 0; });
        Release(Key::Space);
        RunFrame();
        Hold(Key::Space);
    }
    Do(what, [&] { return Steer(steering()), IsOnGround(); });
    Release(Key::Space);
    Steer(0);
    RunFrame();
}

void Player::Jump(Jumps jumps) {
    Fly("jump", jumps, [] { return 0; });
}

void Player::JumpTo(const Spot& spot, Jumps jumps) {
    Fly("jump to " + spot.Text(), jumps, [&] { return Towards(*this, spot); });
}

void Player::RunToEdge(Direction direction) {
    const auto isAtEdge = [&] {
        const LayerMask ground = game::LayerMgr::GroundMask() | game::LayerMgr::BoxMask();
        const Vector2 knee = Place() + Vector2::Up * kKneeHeight, ahead{float(direction), 0};
        const CastHit wall = Physics::RayCast(knee, ahead, kWallDistance, ground);
        // A slope of up to 60 degrees has a normal.y of at least 0.5 and is no wall.
        if (wall && wall.normal.y < 0.5f) return true;
        // The ray starts 0.7 above his feet and ends 0.7 below them: ground 0.5 lower is a step,
        // ground 1 lower is an edge.
        return !Physics::RayCast(knee + ahead * kEdgeDistance, Vector2::Down, 2 * kKneeHeight, ground);
    };
    Walk(direction, {"an edge or a wall comes", [&] { return IsOnGround() && isAtEdge(); }});
}

void Player::Leap(Direction direction, Jumps jumps) {
    RunToEdge(direction);
    Fly("leap " + Side(direction), jumps, [&] { return direction; });
}

void Player::LeapTo(const Spot& spot, Jumps jumps) {
    RunToEdge(XOf(spot) < Place().x ? kLeft : kRight);
    JumpTo(spot, jumps);
}

void Player::WalkToDeath(Direction direction) {
    const bool mightDie = std::exchange(m_MayDie, true);
    Walk(direction, {"he dies", [this] { return Robot().IsDie(); }});
    m_MayDie = mightDie;
    AwaitRevival();
}

void Player::AwaitRevival() {
    const bool mightDie = std::exchange(m_MayDie, true);
    // Without this wait the next one could be over before he has died.
    Wait({"he is dead", [this] { return Robot().IsDie(); }});
    Wait({"he is back", [this] { return !Robot().IsDie() && !game::Util::GlobalData().ShowingMask; }});
    m_MayDie = mightDie;
}

} // namespace journey
