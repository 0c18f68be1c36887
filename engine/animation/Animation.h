#pragma once

namespace engine {

class Animator;
class Timeline;

namespace animation {

void Advance(); // called by the frame. Moves animators and timelines on, with their events.

void Join(Animator& animator); // switched on
void Join(Timeline& timeline); // playing

} // namespace animation
} // namespace engine
