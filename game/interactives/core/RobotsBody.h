#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

class CharacterController;

// Nothing holds the robot's body back: it would shove the heaviest thing. His motor keeps him out anyway.
// For all colliders on and below the thing. He may come later than it does: call it in each step, or as he
// enters its trigger.
void IgnoreRobotsBody(const Component& thing);
void IgnoreBody(const Component& thing, const Ref<CharacterController>& whose); // the same for a copy of him

} // namespace game
