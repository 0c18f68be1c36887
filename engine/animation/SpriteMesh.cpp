#include "engine/animation/SpriteMesh.h"

#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(SpriteMesh) {}

} // namespace engine
