#include "engine/picture/SortingGroup.h"

#include "engine/picture/DrawOrder.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SortingGroup) {
    FIELD(m_SortingLayer, "SortingLayer");
    FIELD(m_SortingOrder, "SortingOrder");
}

SortingGroup::SortingGroup() { DrawOrder::Current().Add(*this); }
SortingGroup::~SortingGroup() { DrawOrder::Current().Remove(*this); }

} // namespace engine
