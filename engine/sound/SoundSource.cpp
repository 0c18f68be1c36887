#include "engine/sound/SoundSource.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SoundSource) {
    FIELD(m_Event, "Event");
    FIELD(m_Emitter, "Emitter");
    FIELD(m_PlayOnStart, "PlayOnStart");
    FIELD(m_PlayWhenEnabled, "PlayWhenEnabled");
    CALL(Play);
    CALL(Stop);
}

Ref<SceneObject> SoundSource::Emitter() const {
    return m_Emitter.WasSet() ? m_Emitter : Ref<SceneObject>(Object());
}

void SoundSource::OnEnabled() {
    if (m_PlayWhenEnabled) Play();
}

void SoundSource::OnStart() {
    if (m_PlayOnStart) Play();
}

} // namespace engine
