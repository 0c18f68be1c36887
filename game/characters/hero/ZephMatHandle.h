#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Material;
class Renderer;
class Value;
} // namespace engine

namespace game {

// Changes the material of the hero's body and fades its glow. Content sends the messages: those named like
// the three Turn operations, and "ChangeBodyMaterial" with an index.
class ZephMatHandle final : public Component {
    COMPONENT(ZephMatHandle, Component)
public:
    void ChangeBodyMat(int index);
    void TurnOnEmissionIntepolate();
    void TurnOffEmissionIntepolate();
    void TurnOffEmissionImmediate() { SetGlow(0); } // a running fade goes on

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool HasMaterial(int index) const { return index >= 0 && index < int(BodyMats.size()); }
    void OnChangeBodyMaterial(const Value& argument);
    float Advance(bool& isFading, float duration);
    void SetGlow(float share);

    std::vector<Ref<Renderer>> BodyRends; // none: all below that have the first material
    std::vector<Ref<Material>> BodyMats;
    int m_curMatIndex = 0;
    Colour EmissionColor;
    float EmissionOnTime = 1, EmissionOffTime = 1; // s

    bool m_emmisionInteOn = false, m_emmisionInteOff = false;
    float m_currentTime = 0; // both fades count it up
};

} // namespace game
