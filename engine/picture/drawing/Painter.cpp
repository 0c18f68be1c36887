/*
 * Passes each call unchanged to Batches and keeps no state of its own: painters over the same
 * Batches share material, clip and disguise, which must be set before the triangles they are meant
 * for.
 */
#include "engine/picture/drawing/Painter.h"

#include "engine/picture/drawing/Batches.h"

namespace engine {

void Painter::Use(const Material* material, const Texture* texture) { m_Batches.Use(material, texture); }
void Painter::SetClip(const Rect* screenPixels) { m_Batches.SetClip(screenPixels); }
void Painter::SetDisguise(const Material* material, Vector3 offset) {
    m_Batches.SetDisguise(material, offset);
}
void Painter::Triangles(std::span<const Vertex> vertices, std::span<const uint32_t> indices) {
    m_Batches.Add(vertices, indices);
}
void Painter::Quad(const Vertex (&corners)[4]) { m_Batches.AddQuad(corners); }

} // namespace engine
