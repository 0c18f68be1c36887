#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "engine/type/Describe.h"

namespace engine {

class SceneObject;

// Own code on a track of kind "Clips": { "At": 1, "Length": 0.5, "type": "ScenarioEventPB", ... }. Each Play
// from a stop makes fresh ones with the fields from content.
class TimelineClip : public Referable {
    DESCRIBED_ROOT(TimelineClip)
public:
    virtual void OnTimelineStart() {}
    virtual void OnTimelineStop() {} // ended, stopped or switched off
    virtual void OnClipStart() {}    // once per entering, also when play starts inside the clip
    virtual void OnClipPause() {}    // left or paused
    virtual void OnFrame() {}        // each frame inside the clip
    virtual void OnMuted() {}        // the track has lost its target, also outside the clip

    virtual float Length() const { return m_Length; } // s

protected:
    Ref<SceneObject> Target() const { return m_Target; } // of the track; empty when it is muted

private:
    friend class TimelineTrack;
    float m_At = 0, m_Length = 0; // s
    Ref<SceneObject> m_Target;
    bool m_Inside = false;
    bool m_Running = false; // inside and not paused
};

} // namespace engine

// TIMELINE_CLIP(ScenarioEventPB, TimelineClip) stands first in the class; the fields follow in the .cpp.
#define TIMELINE_CLIP(Class, Base) DESCRIBED(Class, Base)
#define TIMELINE_CLIP_FIELDS(Class) DESCRIBED_FIELDS(Class)
