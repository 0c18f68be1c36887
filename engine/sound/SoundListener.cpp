#include "engine/sound/SoundListener.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SoundListener) { PROPERTY(Default); }

void SoundListener::SetDefault(bool isDefault) { m_Default = isDefault; }

} // namespace engine
