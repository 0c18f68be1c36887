#pragma once

#include <array>
#include <map>
#include <vector>

#include "engine/geometry/Grid.h"

namespace engine::geometry {

// Triangles that share edges, over numbered points.
class Mesh {
public:
    explicit Mesh(const std::vector<GridPoint>& points) : m_Points(points) {}

    void Add(int a, int b, int c); // counter-clockwise
    // Turns shared edges until no point lies inside another triangle's circle: the triangles get as even as
    // the outline allows. The outline's edges stay.
    void Even();
    std::vector<std::array<int, 3>> Triangles() const;

private:
    using Edge = std::pair<int, int>;
    void Remove(int a, int b, int c);

    const std::vector<GridPoint>& m_Points;
    std::map<Edge, int> m_Across; // the third corner of the triangle on the left of each edge
};

} // namespace engine::geometry
