#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Matrix4.h"
#include "engine/picture/Sprite.h"
#include "engine/type/Describe.h"

namespace engine {

class ContentReader;

// A picture whose triangles hang on bones. Places are units around the sprite's pivot:
//     { "type": "SpriteMesh", "Sprite": "Hero/Leg", "Bones": [ { "Name": "Leg", "Position": [0, 1],
//     "Rotation": -90 } ],
//       "Vertices": [[-0.2, 1], [0.2, 1], [0, 0]], "Triangles": [[0, 1, 2]], "Weights": [[[0, 1]], [[0, 1]],
//       [[0, 1]]] }
// Without vertices it is the sprite's rectangle and follows its first bone.
class SpriteMesh final : public Asset {
    ASSET(SpriteMesh, Asset)
public:
    struct BoneName { // and where the bone stands when the picture is as it was drawn
        RECORD(BoneName)
        std::string m_Name;
        Vector2 m_Position;
        float m_Rotation = 0; // degrees

        Matrix4 FromPicture() const; // into the bone's own coordinates
    };
    using Weights = std::vector<std::pair<int, float>>; // bone and share, 1 in all

    const Ref<Sprite>& GetSprite() const { return m_Sprite; }
    const std::vector<BoneName>& Bones() const { return m_Bones; }
    std::vector<Vector2> Vertices() const;
    std::vector<uint32_t> Triangles() const; // three indices each
    Weights WeightsOf(size_t vertex) const;  // empty without bones

    void CheckFields(ContentReader& reader) const;

private:
    Ref<Sprite> m_Sprite;
    std::vector<BoneName> m_Bones;
    std::vector<Vector2> m_Vertices;
    std::vector<std::vector<int>> m_Triangles;
    std::vector<Weights> m_Weights; // one for each vertex
};

} // namespace engine
