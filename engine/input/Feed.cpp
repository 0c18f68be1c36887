/*
 * Here feeding and playing input only pass their own names to NotBuilt.
 */
#include "engine/input/Feed.h"

#include "engine/base/Log.h"

namespace engine {

void input::Feed(InputEvent) { NotBuilt("input::Feed"); }
void Recording::Play() const { NotBuilt("Recording::Play"); }

} // namespace engine
