#pragma once

#include <vector>

#include "engine/base/Rect.h"

namespace engine {

class Transform;

namespace physics {

// False for what is not finite, or so large that its square would not be.
inline bool IsInReach(Vector2 v) { return v.LengthSquared() < 1e21f; }

// Where a body stands. The angle, in radians, counts on over full turns.
struct Pose {
    Pose() = default;
    Pose(Vector2 position, float angle);

    Vector2 Direction(Vector2 local) const {
        return {cos * local.x - sin * local.y, sin * local.x + cos * local.y};
    }
    Vector2 ToWorld(Vector2 local) const { return position + Direction(local); }

    Vector2 position;
    float angle = 0, cos = 1, sin = 0;
};

// How an object's coordinates map into the plane of a pose: turned, scaled, mirrored, slanted.
struct Mapping {
    static Mapping ToWorld(const Transform& transform);
    Mapping SeenFrom(const Pose& pose) const;

    Vector2 Direction(Vector2 p) const { return x * p.x + y * p.y; }
    Vector2 Point(Vector2 p) const { return Direction(p) + origin; }

    Vector2 x{1, 0}, y{0, 1}, origin;
    float scale = 1; // the larger of the two, for circles
};

// A parallelogram by its centre and half sides: a box, or the edge of an outline when v is zero.
struct Block {
    static Block Edge(Vector2 a, Vector2 b) { return {(a + b) * 0.5f, (b - a) * 0.5f, {}}; }

    Vector2 centre, u, v;
};

// For the mass of a body: area, its centre and its moment about that centre.
struct Moments {
    float area = 0;
    Vector2 centre;
    float moment = 0;
};

// The exact shape of a collider.
struct Outline {
    using Path = std::vector<Vector2>;
    enum class Kind { Nothing, Circle, Block, Paths };

    static Outline Circle(Vector2 centre, float radius) {
        return {Kind::Circle, {centre, {}, {}}, radius, {}};
    }
    static Outline Box(const Block& block) { return {Kind::Block, block, 0, {}}; }
    // Solid lies left of the paths.
    static Outline Polygon(std::vector<Path> paths) { return {Kind::Paths, {}, 0, std::move(paths)}; }

    Outline Placed(const Pose& pose) const;
    Rect Bounds() const;
    bool Contains(Vector2 point) const;
    Moments AreaMoments() const;
    // Calls for every edge with solid on its left; not for circles.
    template <class Call>
    void ForEachEdge(const Call& call) const;

    Kind kind = Kind::Nothing;
    Block block; // a circle uses its centre
    float radius = 0;
    std::vector<Path> paths;
};

template <class Call>
void Outline::ForEachEdge(const Call& call) const {
    if (kind == Kind::Block) {
        const auto& [centre, u, v] = block;
        const Vector2 w = Cross(u, v) < 0 ? -v : v; // a mirrored one runs the other way
        const Vector2 corners[] = {centre - u - w, centre + u - w, centre + u + w, centre - u + w};
        for (int i = 0; i < 4; ++i) call(corners[i], corners[(i + 1) % 4]);
    }
    for (const Path& path : paths)
        for (size_t i = 0; i < path.size(); ++i) call(path[i], path[i + 1 == path.size() ? 0 : i + 1]);
}

} // namespace physics
} // namespace engine
