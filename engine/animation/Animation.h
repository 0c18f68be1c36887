#pragma once

namespace engine::animation {

void Advance(); // called by the frame. Moves animators and timelines on, with their events.

} // namespace engine::animation
