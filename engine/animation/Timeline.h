#pragma once

#include <vector>

#include "engine/animation/Animation.h"
#include "engine/animation/TimelineTrack.h"
#include "engine/object/Component.h"

namespace engine {

// A scripted scene. It runs after the animators and wins over them; at its end, what it wrote stays.
class Timeline : public Component {
    COMPONENT(Timeline, Component)
public:
    void Play(); // from the time that was set, else from 0; goes on when paused; nothing while it plays
    void Pause();
    void Resume(); // nothing unless paused
    void Stop();   // shows the frame of time 0 and ends

    double Time() const { return m_Time; } // seconds, exactly as it was set, also below 0
    void SetTime(double time);             // skips the calls between
    double Duration() const { return m_Duration; }
    void Evaluate(); // writes the values of the present time; no calls, no hooks
    bool IsBuilt() const { return m_State != PlayState::Stopped; } // from Play to the end, also paused
    std::vector<TimelineTrack>& Tracks() { return m_Tracks; }      // in order

    void CheckFields(ContentReader& reader) const;

protected:
    void OnDisabled() override { End(); }

private:
    friend void animation::Advance();
    enum class PlayState { Stopped, Playing, Paused };

    void Advance();
    void End();

    double m_Duration = 0; // s
    std::vector<TimelineTrack> m_Tracks;

    double m_Time = 0;
    bool m_TimeSet = false; // since the last play ended
    PlayState m_State = PlayState::Stopped;
    bool m_IsNew = false; // the next pass shows the present time instead of going on
    int m_Changes = 0;    // whatever ends a pass
};

} // namespace engine
