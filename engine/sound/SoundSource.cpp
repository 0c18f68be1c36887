/*
 * Posts its event by itself when it is enabled or started, and remembers in m_Started which
 * playing that was. On being disabled it stops that playing if it loops, and m_GoesOn then makes
 * the next OnEnabled post it again.
 */
#include "engine/sound/SoundSource.h"

#include "engine/sound/Player.h"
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
    if (m_PlayWhenEnabled || m_GoesOn) m_Started = Play();
}

void SoundSource::OnStart() {
    if (m_PlayOnStart && !m_PlayWhenEnabled) m_Started = Play(); // else it has begun already
}

// What does not loop rings out.
void SoundSource::OnDisabled() {
    const sound::PlayingId own = std::exchange(m_Started, 0);
    m_GoesOn = false;
    sound::Player::Current().Stop([&](const sound::Voice& voice) {
        // A loop that a call of Play began has another id and goes on; one that already fades out
        // is not to come back.
        const bool isOwnLoop = voice.id == own && voice.What().loop && !voice.IsStopping();
        m_GoesOn |= isOwnLoop;
        return isOwnLoop;
    });
}

} // namespace engine
