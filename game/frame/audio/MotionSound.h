#pragma once

#include "engine/object/Component.h"
#include "engine/sound/SoundEvent.h"
#include "game/foundation/Names.h"

namespace game {

// Gives a voice to what moves without one: it listens to its own object's speed.
class MotionSound final : public Component {
    COMPONENT(MotionSound, Component)
protected:
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Hear(bool isFast);

    SoundEvent m_Moving;       // from when it sets off; cut short when it stops
    SoundEvent m_Stopped;      // may be empty, as may the other
    float m_LeastSpeed = 0.1f; // units a second: what is slower stands

    Vector3 m_LastPlace;
    float m_SinceLook = 0; // s
    int m_FastLooks = 0;   // in a row
    sound::PlayingId m_Playing = 0;
};

} // namespace game
