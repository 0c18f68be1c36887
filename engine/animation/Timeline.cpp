/*
 * Plays tracks along one clock: Play starts them, Advance moves the time, writes the pose and then
 * runs the hooks and calls, and End stops them. Hooks may stop the timeline or set its time in the
 * middle of a pass; m_Changes then differs from the count that Advance took, and the rest of the
 * pass is dropped.
 */
#include "engine/animation/Timeline.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Timeline) {
    FIELD(m_Duration, "Duration");
    FIELD(m_Tracks, "Tracks");
    CALL(Play);
    CALL(Pause);
    CALL(Resume);
    CALL(Stop);
}

void Timeline::CheckFields(ContentReader& reader) const {
    // Written as a negation so that NaN is reported too.
    if (!(m_Duration > 0)) reader.Error("the Duration has to be above 0 seconds");
}

void Timeline::Play() {
    if (m_State != PlayState::Stopped) return Resume();
    if (!m_TimeSet) m_Time = 0;
    m_State = PlayState::Playing;
    m_IsNew = true;
    ++m_Changes;
    animation::Join(*this);
    for (TimelineTrack& track : m_Tracks) track.Start(*this);
}

void Timeline::Pause() {
    if (m_State != PlayState::Playing) return;
    m_State = PlayState::Paused;
    for (TimelineTrack& track : m_Tracks) track.Pause(*this);
}

void Timeline::Resume() {
    if (m_State == PlayState::Paused) m_State = PlayState::Playing;
}

void Timeline::Stop() {
    m_Time = 0;
    Evaluate();
    End();
}

void Timeline::SetTime(double time) {
    m_Time = time;
    m_TimeSet = true;
    m_IsNew = true;
    ++m_Changes;
}

void Timeline::Evaluate() {
    for (TimelineTrack& track : m_Tracks) track.WritePose(m_Time);
}

void Timeline::End() {
    // The state changes before the stop hooks run, so a hook that calls Stop does not end the
    // tracks twice.
    if (std::exchange(m_State, PlayState::Stopped) == PlayState::Stopped) return;
    m_TimeSet = false;
    ++m_Changes;
    for (TimelineTrack& track : m_Tracks) track.Stop(*this);
}

void Timeline::Advance() {
    if (m_State == PlayState::Paused) return Evaluate();
    const bool isNew = std::exchange(m_IsNew, false);
    // A new pass moves by 0 but counts its start, so a part exactly there is entered. Without
    // looping there is just one piece.
    const Stretch way = RunOn(m_Time, isNew ? 0 : Clock::FrameTime(), m_Duration, false, isNew).front();
    const int changes = m_Changes;
    const auto goesOn = [&] { return m_Changes == changes && IsActive(); };
    Evaluate();
    for (size_t i = 0; i < m_Tracks.size() && goesOn(); ++i) m_Tracks[i].Run(*this, way, goesOn);
    if (goesOn() && m_Time >= m_Duration) End();
}

} // namespace engine
