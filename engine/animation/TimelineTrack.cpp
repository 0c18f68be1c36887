/*
 * Reads a track's parts from content, runs their hooks and poses the track's target. Start copies
 * the parts into m_Running, and Run takes these copies through their hooks by the stretch of time
 * just passed, then delivers the track's calls. WritePose goes another way: it reads the parts
 * from content, needs only a time and calls no hooks. Both ask Target anew, since SetTarget may
 * replace or empty it during play.
 */
#include "engine/animation/TimelineTrack.h"

#include <algorithm>

#include "engine/animation/TimelineParts.h"
#include "engine/base/Maths.h"
#include "engine/object/World.h"
#include "engine/type/Fields.h"

namespace engine {

// Parts with "Clip" or "Event" need no type.
template <>
struct FieldKind<TimelinePartList> : ClosedKind<TimelinePartList> {
    using List = TimelinePartList;
    static std::string Name() { return "a list of clips"; }
    static void Read(List& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() != Content::Kind::List) return detail::WrongKind(Name(), content, reader);
        field.all.clear();
        for (const Content& item : content.Items()) {
            ContentReader::Place place(reader, "[" + std::to_string(field.all.size()) + "]");
            std::unique_ptr<TimelineClip> part = ReadPart(item, reader);
            if (item.IsNull()) reader.Error("is null");
            if (part) field.all.push_back(std::move(part));
        }
    }
    static std::unique_ptr<TimelineClip> ReadPart(const Content& item, ContentReader& reader) {
        std::unique_ptr<TimelineClip> part;
        // An item with both fields becomes a ClipPart, because "Clip" is asked for first.
        if (item.Has("Clip"))
            part = std::make_unique<ClipPart>();
        else if (item.Has("Event"))
            part = std::make_unique<SoundPart>();
        else
            return FieldKind<std::unique_ptr<TimelineClip>>::Read(part, item, reader), std::move(part);
        part->DynamicType().ReadFields(static_cast<Referable*>(part.get()), item, reader);
        return part;
    }
    static void Copy(const List& from, List& to, const RefMap& map) {
        FieldKind<std::vector<std::unique_ptr<TimelineClip>>>::Copy(from.all, to.all, map);
    }
};

} // namespace engine

ENUM_NAMES(engine::TimelineTrack::Kind, 0, 2);

namespace engine {

RECORD_FIELDS(TimelineTrack) {
    FIELD(m_Name, "Name");
    FIELD(m_Kind, "Kind");
    FIELD(m_Bound, "Target");
    FIELD(m_Parts, "Clips");
    FIELD(m_Calls, "Calls");
}

// Hooks of the parts

static void Call(const Component& timeline, TimelineClip& part, const char* where,
                 void (TimelineClip::*hook)()) {
    const std::string place = part.DynamicType().Name() + "::" + where;
    World::Guard(timeline, place.c_str(), [&] { (part.*hook)(); });
}

void TimelineTrack::Start(const Component& timeline) {
    // A target given during the last play does not carry over; each start begins with the one from
    // content.
    m_Given.reset();
    FieldKind<Parts>::Copy(m_Parts.all, m_Running, RefMap());
    for (const auto& part : m_Running)
        Call(timeline, *part, "OnTimelineStart", &TimelineClip::OnTimelineStart);
}

void TimelineTrack::Stop(const Component& timeline) {
    // Parts that still run get OnClipPause before OnTimelineStop.
    Pause(timeline);
    for (const auto& part : m_Running) Call(timeline, *part, "OnTimelineStop", &TimelineClip::OnTimelineStop);
}

void TimelineTrack::Pause(const Component& timeline) {
    for (const auto& part : m_Running)
        if (std::exchange(part->m_Running, false))
            Call(timeline, *part, "OnClipPause", &TimelineClip::OnClipPause);
}

void TimelineTrack::Run(const Component& timeline, const Stretch& way, const std::function<bool()>& goesOn) {
    // Asked before each part, since a hook may have stopped the timeline or moved its time, and
    // the stretch no longer holds.
    for (size_t i = 0; i < m_Running.size() && goesOn(); ++i) Enter(timeline, *m_Running[i], way);
    if (const Ref<SceneObject> target = Target(); target && goesOn())
        DeliverCalls(timeline, *target, m_Calls, {way}, goesOn);
}

// A part that lies between two frames is entered and left in one.
void TimelineTrack::Enter(const Component& timeline, TimelineClip& part, const Stretch& way) {
    const double end = double(part.m_At) + part.Length();
    // The end is left out: a part at 1 with length 0.5 is no longer inside at 1.5, where the next
    // may begin.
    const bool isInside = way.to >= part.m_At - kSlack && way.to < end - kSlack;
    // A frame from 0.9 to 1.6 passes that same part: it gets OnClipStart and OnClipPause, but no
    // OnFrame.
    const bool isPassed = way.Covers(part.m_At);
    // True only in the pass where the target is lost; a part that never had one gets no OnMuted.
    const bool isMuted = std::exchange(part.m_Target, Target()) && !part.m_Target;
    if (isMuted) Call(timeline, part, "OnMuted", &TimelineClip::OnMuted);
    // After a pause this sets the part running again, while m_Inside is still true and holds back
    // a second OnClipStart.
    if (isInside || isPassed) part.m_Running = true;
    if ((isInside || isPassed) && !std::exchange(part.m_Inside, true))
        Call(timeline, part, "OnClipStart", &TimelineClip::OnClipStart);
    // OnClipStart may have paused or ended the timeline, so m_Running is asked again.
    if (isInside && part.m_Running) return Call(timeline, part, "OnFrame", &TimelineClip::OnFrame);
    part.m_Inside = false;
    if (std::exchange(part.m_Running, false)) Call(timeline, part, "OnClipPause", &TimelineClip::OnClipPause);
}

// Fields

// Each field shows the last clip that has begun, held at its end, or else the first frame of the next one.
void TimelineTrack::WritePose(double time) {
    const Ref<SceneObject> target = Target();
    if (!target) return;
    // The slots hold owners found below the old target.
    if (target != m_PosedOn) m_Slots.clear();
    m_PosedOn = target;

    std::vector<const ClipPart*> parts;
    for (const auto& part : m_Parts.all)
        if (const auto* clip = dynamic_cast<const ClipPart*>(part.get()); clip && clip->GetClip())
            parts.push_back(clip);
    // Stable, so of two begun parts with the same start the later one in content wins.
    std::ranges::stable_sort(parts, {}, &ClipPart::m_At);
    const auto begun = std::ranges::upper_bound(parts, time, {}, &ClipPart::m_At);
    // A later Put overwrites an earlier one. With clips at 0, 2 and 5 and time 3, the order is 5,
    // 0, 2, so a field in all three shows the clip at 2, 1 s in.
    for (auto part = parts.end(); part != begun;) Put(**--part, 0);
    for (auto part = parts.begin(); part != begun; ++part) Put(**part, time - (*part)->m_At);

    for (size_t i = 0; i < m_Slots.size(); ++i) { // setters may do anything
        // A copy, and the size is asked each round, because a setter may lead back here and clear
        // the slots.
        const Slot slot = m_Slots[i];
        if (slot.owner) slot.field->Set(*slot.owner, slot.next);
    }
}

void TimelineTrack::Put(const ClipPart& part, double time) {
    const Clip& clip = *part.GetClip();
    time = std::min(time, double(part.Length()));
    // Wraps only past the end: a looping clip of 2 s shows 0.5 at 2.5, but its last moment at
    // exactly 2.
    if (clip.Loops() && time > clip.Length()) time = std::fmod(time, clip.Length());
    for (const ClipTrack& track : clip.Tracks()) {
        auto slot = std::ranges::find(m_Slots, track.Name(), &Slot::name);
        // The owner is searched once for each name and target; later passes only replace the
        // value.
        if (slot == m_Slots.end())
            slot = m_Slots.insert(slot, {track.Name(), track.GetField(), track.OwnerBelow(*m_PosedOn), {}});
        slot->next = track.At(float(time));
    }
}

} // namespace engine
