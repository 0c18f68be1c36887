/*
 * Turns an outline into Box2D fixtures on a body. Fit has ShapesOf build the wanted shapes and
 * tries to copy them into the fixtures that exist; where their number, type or chain length
 * differs, it destroys the old ones and creates new ones. A circle or block becomes one shape of a
 * least thickness. Paths are cleaned first, then become loops on a fixed body and triangles on one
 * that moves by itself.
 */
#include "engine/physics/Fixtures.h"

#include <box2d/b2_body.h>
#include <box2d/b2_chain_shape.h>
#include <box2d/b2_circle_shape.h>
#include <box2d/b2_fixture.h>
#include <box2d/b2_polygon_shape.h>

#include <algorithm>
#include <memory>
#include <span>

#include "engine/geometry/Geometry.h"
#include "engine/physics/Convert.h"

namespace engine::physics {

namespace {

constexpr float kThinnest = 0.01f; // thinner shapes count as this thick in contacts

using Shapes = std::vector<std::unique_ptr<b2Shape>>;

// By hand, as b2PolygonShape::Set ends the program when it finds corners too close. Counter-clockwise.
std::unique_ptr<b2Shape> Convex(std::span<const Vector2> corners) {
    auto shape = std::make_unique<b2PolygonShape>();
    // The corners go into Box2D's fixed arrays, so there may be at most b2_maxPolygonVertices of
    // them.
    shape->m_count = int(corners.size());
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vector2 edge = (corners[(i + 1) % corners.size()] - corners[i]).Normalised();
        shape->m_vertices[i] = ToBox(corners[i]);
        // The edge turned a quarter clockwise points outwards: a bottom edge (1, 0) gives the
        // normal (0, -1).
        shape->m_normals[i] = {edge.y, -edge.x};
        // The mean of the corners. For a triangle that is also its centre of area.
        shape->m_centroid += (1.0f / corners.size()) * shape->m_vertices[i];
    }
    return shape;
}

std::unique_ptr<b2Shape> Thick(Block block) {
    Vector2 &wide = block.u, &thin = block.v;
    if (wide.LengthSquared() < thin.LengthSquared()) std::swap(wide, thin);
    const float half = kThinnest / 2;
    // A side of almost no length has no usable direction, and dividing by its length would give
    // huge or undefined numbers.
    const Vector2 along = wide.Length() > 1e-5f ? wide / wide.Length() : Vector2::Right;
    if (wide.Length() < half) wide = along * half;
    // How far the thin side rises at right angles to the wide one. Only this part is raised to the
    // least half thickness, so a slant along the wide side stays. With along (1, 0) and thin (0,
    // 0.001) the height is 0.001, 0.004 is added, and thin becomes (0, 0.005). A negative height
    // grows downwards, which keeps a mirrored block mirrored.
    const float height = Cross(along, thin);
    if (std::abs(height) < half) thin += Vector2(-along.y, along.x) * ((height < 0 ? -half : half) - height);
    std::vector<Vector2> corners;
    Outline::Box(block).ForEachEdge([&](Vector2 corner, Vector2) { corners.push_back(corner); });
    return Convex(corners);
}

void AddLoop(Shapes& shapes, const Outline::Path& path) {
    const Outline::Path clean = geometry::Clean(path);
    if (clean.empty()) return;
    std::vector<b2Vec2> corners;
    for (Vector2 corner : clean) corners.push_back(ToBox(corner));
    auto loop = std::make_unique<b2ChainShape>();
    // The chain makes its own copy of the corners, so the local vector may go.
    loop->CreateLoop(corners.data(), int(corners.size()));
    shapes.push_back(std::move(loop));
}

void AddTriangles(Shapes& shapes, const std::vector<Outline::Path>& paths) {
    // An outline with its holes at a time; holes run clockwise.
    for (const Outline::Path& path : paths) {
        const Outline::Path clean = geometry::Clean(path);
        // Clockwise paths are holes. They are skipped here and picked up below by the outline
        // around them.
        if (clean.empty() || geometry::Area(clean) < 0) continue;
        std::vector<Outline::Path> holes;
        // A hole belongs to this outline when its first corner lies inside; the other corners are
        // not tested.
        for (const Outline::Path& other : paths)
            if (geometry::Area(other) < 0 && Outline::Polygon({path}).Contains(other.front()))
                holes.push_back(geometry::Clean(other));
        std::erase_if(holes, [](const auto& hole) { return hole.empty(); });
        // The cross product is twice the triangle's area, so slivers of up to 0.000005 square
        // units are dropped. Clockwise triangles give a negative value and go too, as Convex needs
        // counter-clockwise corners.
        for (const geometry::Triangle& triangle : geometry::Triangulate(clean, holes))
            if (Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]) > 1e-5f)
                shapes.push_back(Convex(triangle));
    }
}

// One outline carries things without a stumble. But it has no inside, so what moves by itself needs
// triangles.
Shapes ShapesOf(const Outline& outline, bool fixed) {
    Shapes shapes;
    if (outline.kind == Outline::Kind::Circle) {
        auto circle = std::make_unique<b2CircleShape>();
        circle->m_p = ToBox(outline.block.centre);
        circle->m_radius = std::max(outline.radius, kThinnest / 2);
        shapes.push_back(std::move(circle));
    } else if (outline.kind == Outline::Kind::Block) {
        shapes.push_back(Thick(outline.block));
    } else if (fixed) {
        for (const Outline::Path& path : outline.paths) AddLoop(shapes, path);
    } else {
        AddTriangles(shapes, outline.paths);
    }
    return shapes;
}

template <class Shape>
bool Assign(b2Shape& to, const b2Shape& from) {
    // Both must really be of the type Shape; Replace compares the types before it calls this.
    static_cast<Shape&>(to) = static_cast<const Shape&>(from);
    return true;
}

bool Replace(b2Shape& to, const b2Shape& from) {
    if (to.GetType() != from.GetType()) return false;
    if (to.GetType() == b2Shape::e_circle) return Assign<b2CircleShape>(to, from);
    if (to.GetType() == b2Shape::e_polygon) return Assign<b2PolygonShape>(to, from);
    // A chain owns its array of corners. Assigning the whole object would leave two chains freeing
    // the same memory, so the corners are copied over, which needs arrays of equal length.
    auto& loop = static_cast<b2ChainShape&>(to);
    const auto& other = static_cast<const b2ChainShape&>(from);
    if (loop.m_count != other.m_count) return false;
    std::copy_n(other.m_vertices, other.m_count, loop.m_vertices);
    loop.m_prevVertex = other.m_prevVertex;
    loop.m_nextVertex = other.m_nextVertex;
    return true;
}

} // namespace

void Fit(std::vector<b2Fixture*>& fixtures, b2Body& body, const Outline& outline, bool fixed, void* owner) {
    const Shapes shapes = ShapesOf(outline, fixed);
    const auto replace = [](b2Fixture* fixture, const auto& shape) {
        return Replace(*fixture->GetShape(), *shape);
    };
    // The comparison does the copying. Different counts end it before anything is written. If a
    // later shape does not fit, the earlier fixtures are already changed, which does no harm as
    // they are all destroyed below.
    if (!shapes.empty() && std::ranges::equal(fixtures, shapes, replace))
        return body.SetTransform(body.GetPosition(), body.GetAngle()); // tells Box2D of the new bounds
    for (b2Fixture* fixture : fixtures) body.DestroyFixture(fixture);
    fixtures.clear();
    for (const auto& shape : shapes) {
        b2FixtureDef definition;
        // CreateFixture clones the shape, so the local ones may go at the end. The density stays
        // at Box2D's default of 0: fixtures add no mass, and LiveBody sets it.
        definition.shape = shape.get();
        definition.userData.pointer = reinterpret_cast<uintptr_t>(owner);
        fixtures.push_back(body.CreateFixture(&definition));
    }
}

} // namespace engine::physics
