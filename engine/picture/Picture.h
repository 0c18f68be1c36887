#pragma once

#include <functional>

namespace engine {
class Camera;
class Painter;
} // namespace engine

namespace engine::picture {

void Draw(); // called by the frame. Draws the frame.

// How engine/ui draws. Called for each camera, before its effects, to paint the canvases that lie in its
// picture, and last with null for those over everything. Positions are screen pixels; for Capture they are
// scaled with the picture's height. The one function holds until the run ends.
void SetCanvasPainter(std::function<void(const Camera* camera, Painter& painter)> paint);

} // namespace engine::picture
