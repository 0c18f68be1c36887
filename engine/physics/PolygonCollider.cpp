#include "engine/physics/PolygonCollider.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(PolygonCollider) { PROPERTY(Paths); }

void PolygonCollider::SetPaths(std::vector<Path> paths) { m_Paths = std::move(paths); }

} // namespace engine
