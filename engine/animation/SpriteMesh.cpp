/*
 * Describes a picture cut into triangles whose vertices follow bones, and fills in what content
 * leaves out. Without vertices the sprite's area serves as two triangles; without weights every
 * vertex hangs on the first bone, if there is one.
 */
#include "engine/animation/SpriteMesh.h"

#include <algorithm>

#include "engine/type/Fields.h"

namespace engine {

RECORD_FIELDS(SpriteMesh::BoneName) {
    FIELD(m_Name, "Name");
    FIELD(m_Position, "Position");
    FIELD(m_Rotation, "Rotation");
}

ASSET_FIELDS(SpriteMesh) {
    FIELD(m_Sprite, "Sprite");
    FIELD(m_Bones, "Bones");
    FIELD(m_Vertices, "Vertices");
    FIELD(m_Triangles, "Triangles");
    FIELD(m_Weights, "Weights");
}

Matrix4 SpriteMesh::BoneName::FromPicture() const {
    // The fields place the bone in the picture, and the inverse leads from the picture to the
    // bone: for an unturned bone at (2, 0), the point (3, 0) becomes (1, 0).
    return Matrix4::Trs(m_Position, Quaternion::Euler(0, 0, m_Rotation), Vector3::One).Inverse();
}

std::vector<Vector2> SpriteMesh::Vertices() const {
    if (!m_Vertices.empty() || !m_Sprite) return m_Vertices;
    const Rect area = m_Sprite->Area();
    const Vector2 min = area.min, max = area.Max();
    // The order has to fit the fixed indices in Triangles, whose two halves share the diagonal
    // from corner 0 to corner 2.
    return {min, {max.x, min.y}, max, {min.x, max.y}};
}

std::vector<uint32_t> SpriteMesh::Triangles() const {
    if (m_Vertices.empty()) return {0, 1, 2, 0, 2, 3};
    std::vector<uint32_t> indices;
    for (const std::vector<int>& triangle : m_Triangles)
        indices.insert(indices.end(), triangle.begin(), triangle.end());
    return indices;
}

SpriteMesh::Weights SpriteMesh::WeightsOf(size_t vertex) const {
    if (vertex < m_Weights.size()) return m_Weights[vertex];
    return m_Bones.empty() ? Weights() : Weights{{0, 1.0f}};
}

void SpriteMesh::CheckFields(ContentReader& reader) const {
    // The sign is tested first, because a negative index would turn into a huge size_t.
    const auto isIn = [](int index, size_t count) { return index >= 0 && size_t(index) < count; };
    // Indices are checked against the written vertices only, so triangles without Vertices are
    // errors.
    for (const std::vector<int>& triangle : m_Triangles)
        if (triangle.size() != 3 ||
            !std::ranges::all_of(triangle, [&](int i) { return isIn(i, m_Vertices.size()); }))
            reader.Error("a triangle wants the numbers of three vertices");
    if (!m_Weights.empty() && m_Weights.size() != m_Vertices.size())
        reader.Error("there have to be as many Weights as Vertices");
    for (const Weights& weights : m_Weights)
        for (const auto& [bone, share] : weights)
            if (!isIn(bone, m_Bones.size())) reader.Error("there is no bone number " + std::to_string(bone));
}

} // namespace engine
