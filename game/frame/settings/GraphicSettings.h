#pragma once

namespace game {
enum class FrameRate;
enum class GraphicQuality;
} // namespace game

namespace game::Util::ExtendTool {

// Both take effect at once and are saved.
void SetQuality(GraphicQuality q); // sends "MSG_QUALITY_CHANGE"
void SetFrameRate(FrameRate f);

// The picture has the display's shape, but is never so wide that a room's sky would end in it.
int PictureWidth(int height);

// Of what cameras show, at every quality: 0 to 2, and 1 changes nothing. Takes effect at once, but is not
// saved.
void SetBrightness(float value);

} // namespace game::Util::ExtendTool
