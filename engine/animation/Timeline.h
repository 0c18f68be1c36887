#pragma once

#include <string>
#include <vector>

#include "engine/object/Component.h"

namespace engine {

class TimelineTrack {
public:
    enum class Kind { Animation, Sound, Clips };

    const std::string& Name() const { return m_Name; }
    Kind GetKind() const { return m_Kind; }
    Ref<SceneObject> Bound() const { return m_Bound; }   // from content
    Ref<SceneObject> Target() const { return m_Target; } // at first what is bound
    // Also while it plays. Empty mutes: the track runs and drives nothing.
    void SetTarget(Ref<SceneObject> target) { m_Target = std::move(target); }

private:
    std::string m_Name;
    Kind m_Kind = Kind::Animation;
    Ref<SceneObject> m_Bound, m_Target;
};

// A scripted scene. It runs after the animators and wins over them; at its end, what it wrote stays.
class Timeline : public Component {
    COMPONENT(Timeline, Component)
public:
    void Play(); // from the time that was set, else from 0; goes on when paused; nothing while it plays
    void Pause();
    void Resume(); // nothing unless paused
    void Stop();   // shows the frame of time 0 and ends

    double Time() const { return m_Time; } // seconds, exactly as it was set, also below 0
    void SetTime(double time) { m_Time = time; }
    double Duration() const { return m_Duration; }
    void Evaluate();                       // writes the values of the present time; no calls, no hooks
    bool IsBuilt() const { return false; } // from Play to the end, also paused
    std::vector<TimelineTrack>& Tracks() { return m_Tracks; } // in order

private:
    double m_Time = 0;
    double m_Duration = 0;
    std::vector<TimelineTrack> m_Tracks;
};

} // namespace engine
