#include "engine/animation/Timeline.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Timeline) { FIELD(m_Duration, "Duration"); }

void Timeline::Play() { NotBuilt("Timeline::Play"); }
void Timeline::Pause() { NotBuilt("Timeline::Pause"); }
void Timeline::Resume() { NotBuilt("Timeline::Resume"); }
void Timeline::Stop() { NotBuilt("Timeline::Stop"); }
void Timeline::Evaluate() { NotBuilt("Timeline::Evaluate"); }

} // namespace engine
