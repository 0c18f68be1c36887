#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/object/Component.h"

namespace engine {

// Leads the current camera rig over its targets, then back to the rig's own.
class Cinematic final : public Component {
    COMPONENT(Cinematic, Component)
public:
    struct Stop {
        RECORD(Stop)
        Ref<Transform> m_Target;
        float m_TravelTime = 1; // seconds
        float m_HoldTime = 0;   // seconds; below 0: waits for Next
        float m_Zoom = 1;       // 2 shows things twice as large
    };

    void Toggle(); // starts it, or ends it early
    void AddStop(Stop stop) { m_Stops.push_back(std::move(stop)); }
    void Next();                                   // after the last target: ends it
    bool IsPlaying() const { return m_Stop >= 0; } // false as soon as it is toggled off

protected:
    void OnFrame() override;
    void OnDisabled() override;

private:
    void GoTo(int stop);
    void End();

    std::vector<Stop> m_Stops;
    int m_Stop = -1;        // the present one, below 0 when it does not play
    float m_Time = 0;       // seconds since the way to it began
    Vector2 m_From;         // where that way began
    float m_HalfHeight = 0; // of the view before the first stop
};

} // namespace engine
