#pragma once

#include "engine/object/Ref.h"
#include "engine/type/Describe.h"

namespace engine {

// Own code on a track of kind "Clips". Each Play from a stop makes fresh ones with the fields from content.
class TimelineClip : public Referable {
    DESCRIBED_ROOT(TimelineClip)
public:
    virtual void OnTimelineStart() {}
    virtual void OnTimelineStop() {} // ended, stopped or switched off
    virtual void OnClipStart() {}    // once per entering, also when play starts inside the clip
    virtual void OnClipPause() {}    // left or paused
    virtual void OnFrame() {}        // each frame inside the clip
};

} // namespace engine

// TIMELINE_CLIP(ScenarioEventPB, TimelineClip) stands first in the class; the fields follow in the .cpp.
#define TIMELINE_CLIP(Class, Base) DESCRIBED(Class, Base)
#define TIMELINE_CLIP_FIELDS(Class) DESCRIBED_FIELDS(Class)
