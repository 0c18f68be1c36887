#pragma once

#include "engine/object/Component.h"
#include "engine/sound/SoundEvent.h"

namespace engine {

// A sound that a level maker places: an event with the object on which it plays. A loop that began by itself
// is silent while this is switched off.
class SoundSource : public Component {
    COMPONENT(SoundSource, Component)
public:
    const SoundEvent& Event() const { return m_Event; }
    Ref<SceneObject> Emitter() const; // the own object unless content names another; empty when that is gone

    void SetPlayOnStart(bool plays) { m_PlayOnStart = plays; }
    sound::PlayingId Play() { return m_Event.Post(Emitter()); }
    void Stop() { m_Event.Stop(Emitter()); }

protected:
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;

private:
    SoundEvent m_Event;
    Ref<SceneObject> m_Emitter;
    bool m_PlayOnStart = true;
    bool m_PlayWhenEnabled = false; // each time: for effects that are switched on and off

    sound::PlayingId m_Started = 0; // by itself, not by a call of Play
    bool m_GoesOn = false;          // its loop, when this is enabled again
};

} // namespace engine
