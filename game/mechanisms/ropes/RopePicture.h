#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Lays copies of a picture along the line on its object: the twists of a rope, the rings of a chain.
class RopePicture final : public Component {
    COMPONENT(RopePicture, Component)
public:
    static constexpr int FrameOrder = 1; // after the line is drawn

protected:
    void OnLateFrame() override;

private:
    void Lay(size_t index, Vector3 from, Vector3 to);

    Ref<SceneObject> m_Piece; // inactive, upright, with its pivot in its middle
    float m_Spacing = 0.2f;   // units
    std::vector<Ref<SceneObject>> m_Laid;
};

} // namespace game
