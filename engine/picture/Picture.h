#pragma once

namespace engine::picture {

void Draw(); // called by the frame. Draws the frame.

} // namespace engine::picture
