#pragma once

#include "engine/object/Component.h"

namespace engine {

// Turns the sprite on its object into rainbow clouds.
class PlasmaRainbow final : public Component {
    COMPONENT(PlasmaRainbow, Component)
public:
    float Alpha() const { return m_Alpha; } // 0: nothing is seen
    void SetAlpha(float alpha) { m_Alpha = alpha; }

protected:
    void OnLateFrame() override;

private:
    float m_Alpha = 1;
};

} // namespace engine
