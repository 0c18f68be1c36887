/*
 * Gives the white texture for every sorting layer; Draw calls NotBuilt when there are lights, and
 * otherwise does nothing.
 */
#include "engine/picture/LightMaps.h"

#include "engine/base/Log.h"
#include "engine/picture/Light2D.h"
#include "engine/picture/Textures.h"

namespace engine {

void LightMaps::Draw(const Camera&, const Matrix4&, int, int) {
    if (!Light2D::All().empty()) NotBuilt("LightMaps::Draw");
}
gpu::TextureId LightMaps::Of(int) { return Textures::White(); }

} // namespace engine
