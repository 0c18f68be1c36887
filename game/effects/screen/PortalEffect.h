#pragma once

#include "engine/object/Component.h"
#include "engine/picture/effects/EffectSettings.h"
#include "game/foundation/Names.h"

namespace engine {
class Volume;
}

namespace game {

// The way through a portal: the picture bends, blurs and turns white, and comes back in the reverse order.
class PortalEffect final : public Component {
    COMPONENT(PortalEffect, Component)
public:
    void Show();
    void End();

protected:
    void OnDestroyed() override;

private:
    // One parameter of the volume's profile, and its value inside the portal.
    struct Knob {
        Ref<EffectSettings> settings;
        FloatParameter* parameter = nullptr; // of those
        float full = 0;
    };

    template <class Settings>
    Knob Find(FloatParameter Settings::*parameter, float full, float start);
    void Prepare(bool enter);
    void Ramp(const Knob& knob, bool up);
    void Whiten(bool show);
    Routine Enter();
    Routine Leave();

    float LerpTime = 1; // s, of each ramp
    Ref<Volume> m_Volume;
    Knob len, chr, cs, blu, rad;
    bool m_IsWhite = false;
};

} // namespace game
