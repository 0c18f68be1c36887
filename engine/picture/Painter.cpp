/*
 * Ignores changes of material and clip, and splits a quad into two triangles that share the
 * diagonal from corner 0 to 2.
 */
#include "engine/picture/Painter.h"

#include "engine/base/Log.h"

namespace engine {

void Painter::Use(const Material*, const Texture*) {}
void Painter::SetClip(const Rect*) {}
void Painter::Triangles(std::span<const Vertex>, std::span<const uint32_t>) {
    NotBuilt("Painter::Triangles");
}

void Painter::Quad(const Vertex (&corners)[4]) {
    static constexpr uint32_t kHalves[] = {0, 1, 2, 0, 2, 3};
    Triangles(corners, kHalves);
}

} // namespace engine
