#pragma once

#include "engine/object/Component.h"
#include "engine/object/Listed.h"
#include "engine/picture/SortingLayers.h"

namespace engine {

// While enabled, it takes one place by its own layer and order for all renderers on and below its object,
// which sort among themselves. Groups nest.
class SortingGroup final : public Component {
    COMPONENT(SortingGroup, Component)
public:
    int SortingLayer() const { return m_SortingLayer; }
    void SetSortingLayer(int number) { m_SortingLayer = number; }
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }

private:
    SortingLayerNumber m_SortingLayer;
    int m_SortingOrder = 0;

    Listed<SortingGroup> m_Listed{*this};
};

} // namespace engine
