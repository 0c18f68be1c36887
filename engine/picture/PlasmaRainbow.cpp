/*
 * Lists Alpha as the one named property of the component.
 */
#include "engine/picture/PlasmaRainbow.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(PlasmaRainbow) { PROPERTY(Alpha); }

void PlasmaRainbow::OnLateFrame() { NotBuilt("PlasmaRainbow::OnLateFrame"); }

} // namespace engine
