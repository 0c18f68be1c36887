/*
 * Lists the group's sorting layer and order as named fields.
 */
#include "engine/picture/SortingGroup.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SortingGroup) {
    FIELD(m_SortingLayer, "SortingLayer");
    FIELD(m_SortingOrder, "SortingOrder");
}

} // namespace engine
