#include "engine/animation/TimelineClip.h"

#include "engine/type/Fields.h"

namespace engine {

DESCRIBED_FIELDS(TimelineClip) {}

} // namespace engine
