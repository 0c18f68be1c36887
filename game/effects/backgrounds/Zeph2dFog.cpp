/*
 * Adds up an offset by speed and frame time, and writes it to the material each frame together
 * with size and colour, so changed fields show in the next frame.
 */
#include <cmath>

#include "engine/object/Component.h"
#include "engine/picture/Material.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"

namespace game {

// Lets the fog of a material drift.
class Zeph2dFog final : public Component {
    COMPONENT(Zeph2dFog, Component)
protected:
    void OnFrame() override {
        _offset += Speed * Clock::FrameTime();
        // Adding to an infinite or undefined sum never makes it finite again, so the drift begins
        // anew.
        if (!std::isfinite(_offset)) _offset = 0;
        mat->SetFloat("_OffsetX", _offset);
        mat->SetFloat("_Size", Size);
        mat->SetColour("_Color", fogColor);
    }

private:
    Ref<Material> mat;
    float Speed = 0.1f, Size = 10;
    Colour fogColor{0.5f, 0.5f, 0.5f, 1};
    float _offset = 0;
};

COMPONENT_FIELDS(Zeph2dFog) {
    FIELD(mat, "mat");
    FIELD(Speed, "Speed");
    FIELD(Size, "Size");
    FIELD(fogColor, "fogColor");
}

} // namespace game
