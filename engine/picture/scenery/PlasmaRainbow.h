#pragma once

#include "engine/object/Component.h"

namespace engine {

// Rainbow clouds that run over the sprite on its object.
class PlasmaRainbow final : public Component {
    COMPONENT(PlasmaRainbow, Component)
public:
    float Alpha() const { return m_Alpha; } // 0: the sprite as it is
    void SetAlpha(float alpha) { m_Alpha = alpha; }

protected:
    void OnLateFrame() override;

private:
    float m_Alpha = 1;
};

} // namespace engine
