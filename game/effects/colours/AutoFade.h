#pragma once

#include <optional>
#include <vector>

#include "engine/object/Component.h"
#include "engine/run/Subscription.h"
#include "game/foundation/Names.h"

namespace game {

enum class AutoFadeType { Sprite, Light2D, LightBeam, Image };

// One endless pulse. Pictures go down to the opacity "fadeFactor" and up to 1, lights down to that part of
// their first intensity and back.
struct AutoFadeObject {
    RECORD(AutoFadeObject)
    AutoFadeType objectType = AutoFadeType::Sprite;
    bool autoStart = false; // a second after the start
    float fadeFactor = 0;
    float timeDelta = 0; // s of each half

    void Start(Component& fader); // what pulses lies on its object
    void DoFade();
    void Reset(); // stays as it is now
    void Stop();  // the same, and for lights for good

private:
    std::optional<float> Shown() const; // empty when there is nothing to pulse
    void Show(float value) const;

    Ref<Component> m_Fader;
    std::optional<float> beginValue; // of a light
    Subscription m_Running;          // the wait for the start, or the pulse
};

class AutoFade final : public Component {
    COMPONENT(AutoFade, Component)
public:
    std::vector<AutoFadeObject> Objects; // as many as at the start

protected:
    void OnStart() override;
};

} // namespace game
