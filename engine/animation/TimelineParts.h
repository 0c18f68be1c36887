#pragma once

#include "engine/animation/Clip.h"
#include "engine/animation/TimelineClip.h"
#include "engine/sound/Sound.h"

namespace engine {

// A clip of fields on a track: { "At": 0, "Clip": "Arm/Lower" }
class ClipPart final : public TimelineClip {
    TIMELINE_CLIP(ClipPart, TimelineClip)
public:
    const Clip* GetClip() const { return m_Clip.Get(); }
    float Length() const override { // the clip's own, unless content says how long it shows
        const float said = TimelineClip::Length();
        return said > 0 || !m_Clip ? said : m_Clip->Length();
    }

private:
    Ref<Clip> m_Clip;
};

// A sound on a track: { "At": 0, "Length": 3, "Event": "Play_event_hookMove" }. Without a length it plays to
// its own end.
class SoundPart final : public TimelineClip {
    TIMELINE_CLIP(SoundPart, TimelineClip)
public:
    void OnClipStart() override { OnFrame(); }
    void OnFrame() override; // a target that is given back gets the sound again
    void OnClipPause() override;
    void OnMuted() override { sound::Stop(m_Playing); }

private:
    std::string m_Event;
    Ref<SceneObject> m_PlaysOn;
    sound::PlayingId m_Playing = 0;
};

} // namespace engine
