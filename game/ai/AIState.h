#pragma once

namespace game {

// What an enemy thinks of the robot.
enum class AIState { Idle, Alerted, Spotted, Attacking, LostTarget, TargetOutOfView };

} // namespace game
