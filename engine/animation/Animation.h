#pragma once

namespace engine {

class Animator;

namespace animation {

void Advance(); // called by the frame. Moves animators and timelines on, with their events.

// For animators that were switched on: from now on they move on until they are switched off.
void Join(Animator& animator);

} // namespace animation
} // namespace engine
