#pragma once

#include <memory>
#include <vector>

#include "engine/base/Layers.h"
#include "engine/navigation/NavGrid.h"
#include "engine/object/Component.h"

namespace engine {

// Where flyers of one size find ways: a rectangle around its object, scanned for walls at the first request.
class NavArea : public Component {
    COMPONENT(NavArea, Component)
public:
    static std::vector<Ref<NavArea>> Around(Vector2 point); // the active ones, in the order of switching on

    void Rescan() { m_Grid.reset(); }                       // after walls moved
    std::vector<Vector2> FindWay(Vector2 from, Vector2 to); // corners; empty when there is none

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Rect Bounds() const;

    Vector2 m_Size{10, 10};
    float m_CellSize = 0.5f;
    float m_Radius = 0.5f;                        // of the flyer
    LayerMask m_Blocking = Layers::kDefaultQuery; // triggers never block
    std::unique_ptr<NavGrid> m_Grid;              // null until it is scanned
};

} // namespace engine
