#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/ClipCall.h"
#include "engine/animation/TimelineClip.h"
#include "engine/object/SceneObject.h"

namespace engine {

class ClipPart;
class ClipField;

struct TimelinePartList {
    std::vector<std::unique_ptr<TimelineClip>> all;
};

// What a timeline does with one object.
class TimelineTrack {
public:
    RECORD(TimelineTrack)
    enum class Kind { Animation, Sound, Clips };

    const std::string& Name() const { return m_Name; }
    Kind GetKind() const { return m_Kind; }
    Ref<SceneObject> Bound() const { return m_Bound; } // from content
    Ref<SceneObject> Target() const { return m_Given ? *m_Given : m_Bound; }
    // While the timeline plays. Empty mutes: the track runs and drives nothing.
    void SetTarget(Ref<SceneObject> target) { m_Given = std::move(target); }

private:
    friend class Timeline;
    using Parts = std::vector<std::unique_ptr<TimelineClip>>;
    struct Slot {
        std::string name;
        std::shared_ptr<const ClipField> field;
        Ref<Referable> owner;
        Value next;
    };

    void Start(const Component& timeline);
    void Stop(const Component& timeline);
    void Pause(const Component& timeline);
    void Run(const Component& timeline, const Stretch& way, const std::function<bool()>& goesOn);
    void Enter(const Component& timeline, TimelineClip& part, const Stretch& way);
    void WritePose(double time);
    void Put(const ClipPart& part, double time);

    std::string m_Name;
    Kind m_Kind = Kind::Animation;
    Ref<SceneObject> m_Bound;
    TimelinePartList m_Parts;
    std::vector<ClipCall> m_Calls;

    std::optional<Ref<SceneObject>> m_Given; // by SetTarget
    Parts m_Running;                         // fresh for each play
    Ref<SceneObject> m_PosedOn;
    std::vector<Slot> m_Slots; // the fields that its clips write there
};

} // namespace engine
