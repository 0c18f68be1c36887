#pragma once

#include "engine/base/Vector.h"
#include "engine/object/Component.h"

namespace engine {

// Gives the rectangle the size of what it holds: a grid, a text or a picture.
class FitContent final : public Component {
    COMPONENT(FitContent, Component)
public:
    Vector2 Wanted(Vector2 size) const; // for a rectangle of this size

protected:
    void OnEnabled() override;

private:
    bool m_Width = true, m_Height = true; // with only the height, texts are wrapped to the width
};

} // namespace engine
