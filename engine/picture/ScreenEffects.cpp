/*
 * Hands the picture back unchanged, so the caller keeps the same target.
 */
#include "engine/picture/ScreenEffects.h"

namespace engine {

gpu::Target& ScreenEffects::Apply(const Camera&, gpu::Target& picture) { return picture; }

} // namespace engine
