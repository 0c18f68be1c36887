/*
 * Stores each triangle under its three directed edges, so the neighbours at an edge are found as
 * {a, b} and {b, a}. Add and Remove keep the three entries together. Even swaps the shared edge of
 * such pairs, and Triangles reads the map back into a list.
 */
#include "engine/geometry/Mesh.h"

namespace engine::geometry {

void Mesh::Add(int a, int b, int c) {
    m_Across[{a, b}] = c;
    m_Across[{b, c}] = a;
    m_Across[{c, a}] = b;
}

void Mesh::Remove(int a, int b, int c) {
    m_Across.erase({a, b});
    m_Across.erase({b, c});
    m_Across.erase({c, a});
}

void Mesh::Even() {
    std::vector<Edge> open;
    for (const auto& [edge, corner] : m_Across)
        if (edge.first < edge.second) open.push_back(edge);
    while (!open.empty()) {
        const auto [a, b] = open.back();
        open.pop_back();
        const auto left = m_Across.find({a, b}), right = m_Across.find({b, a});
        // An edge of the outline has one side only, and a waiting edge may have been turned away
        // since.
        if (left == m_Across.end() || right == m_Across.end()) continue;
        const int c = left->second, d = right->second;
        if (!InCircle(m_Points[a], m_Points[b], m_Points[c], m_Points[d])) continue;
        Remove(a, b, c);
        Remove(b, a, d);
        Add(a, d, c);
        Add(d, b, c);
        // The new triangles have other circles, so the four edges around them are asked again.
        open.insert(open.end(), {{a, d}, {d, b}, {b, c}, {c, a}});
    }
}

std::vector<std::array<int, 3>> Mesh::Triangles() const {
    std::vector<std::array<int, 3>> triangles;
    // Listed once, from its lowest corner: of the triangle 0, 1, 2 only the edge {0, 1} passes.
    for (const auto& [edge, corner] : m_Across)
        if (edge.first < edge.second && edge.first < corner)
            triangles.push_back({edge.first, edge.second, corner});
    return triangles;
}

} // namespace engine::geometry
