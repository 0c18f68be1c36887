#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/type/Asset.h"

namespace engine {

// Triangles made in code, or a rectangle that shows all of its texture: { "type": "Mesh", "Rectangle": [2, 1]
// }
class Mesh final : public Asset {
    ASSET(Mesh, Asset)
public:
    struct Shape {
        std::vector<Vector3> vertices;
        std::vector<Vector2> places;     // in the texture, 0..1; missing ones are 0
        std::vector<uint32_t> triangles; // three indices each
    };

    static Mesh& Make(Shape shape = {});
    // An index out of range: Error, and the mesh stays as it was.
    void Set(Shape shape);
    const Shape& Get() const { return m_Shape; }
    const Bounds& LocalBounds() const { return m_Bounds; }

private:
    Vector2 Rectangle() const { return Vector2(m_Bounds.Size()); }
    void SetRectangle(Vector2 size); // around the origin

    Shape m_Shape;
    Bounds m_Bounds;
};

} // namespace engine
