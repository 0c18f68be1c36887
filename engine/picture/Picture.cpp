#include "engine/picture/Picture.h"

#include "engine/resource/MadeAssets.h"

namespace engine::picture {

void Draw() { MadeAssets::EndFrame(); }

void SetCanvasPainter(std::function<void(const Camera* camera, Painter& painter)>) {}

} // namespace engine::picture
