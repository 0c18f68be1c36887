#include "engine/animation/AnimatorAsset.h"

#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(AnimatorAsset) {}

} // namespace engine
