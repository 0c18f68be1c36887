#pragma once

#include <vector>

#include "engine/base/Layers.h"
#include "engine/object/Component.h"

namespace engine {

// Where flyers of one size find ways: a rectangle around its object, scanned for walls at the first request.
class NavArea : public Component {
    COMPONENT(NavArea, Component)
public:
    void Rescan(); // after walls moved

private:
    Vector2 m_Size{10, 10};
    float m_CellSize = 0.5f;
    float m_Radius = 0.5f; // of the flyer
    LayerMask m_Blocking = Layers::kDefaultQuery;
};

} // namespace engine
