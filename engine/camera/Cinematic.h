#pragma once

#include <vector>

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

    void Toggle();                               // starts it, or ends it early
    void Next();                                 // after the last target: ends it
    bool IsPlaying() const { return m_Playing; } // false as soon as it is toggled off

private:
    std::vector<Stop> m_Stops;
    bool m_Playing = false;
};

} // namespace engine
