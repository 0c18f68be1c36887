#pragma once

#include <cstdint>
#include <span>

#include "engine/base/Colour.h"
#include "engine/base/Matrix4.h"
#include "engine/base/Rect.h"

namespace engine {

class Batches;
class Material;
class Texture;

// A corner of a triangle.
struct Vertex {
    Vector3 position; // in the world; on a canvas in screen pixels
    Vector2 place;    // in the texture: 0..1 from its lower left corner
    Colour32 colour;
};

// Takes triangles in the order in which they shall cover each other. What shares material, texture and clip
// rectangle becomes one draw call. Both sides of a triangle show.
class Painter {
public:
    Painter(Batches& batches, const Matrix4& viewerToWorld)
        : m_Batches(batches), m_ViewerToWorld(viewerToWorld) {}

    // Holds for what follows. Null material: the plain sprite shader. Null texture: the material's
    // "_MainTex", white without one.
    void Use(const Material* material, const Texture* texture);
    void SetClip(const Rect* screenPixels); // null: none

    // Indices count from the first of these vertices.
    void Triangles(std::span<const Vertex> vertices, std::span<const uint32_t> indices);
    void Quad(const Vertex (&corners)[4]); // around

    // Until it is null again, everything is drawn with this material instead, moved by "offset".
    void SetDisguise(const Material* material, Vector3 offset = {});

    // The camera's place and axes, for what turns towards the viewer. On a canvas: the identity.
    const Matrix4& ViewerToWorld() const { return m_ViewerToWorld; }

private:
    Batches& m_Batches;
    Matrix4 m_ViewerToWorld;
};

} // namespace engine
