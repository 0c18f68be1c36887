#pragma once

#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

enum class LengthenStae { Static, Lengthen, Shorten };

// The rope of a derrick. It keeps its links, and changes its length by their spacing.
class CraneRope final : public RopeScript {
    COMPONENT(CraneRope, RopeScript)
public:
    float LengthenSpeed = 1; // of the spacing, a second
    LengthenStae stae = LengthenStae::Static;
    float DensityMax = 0, DensityMini = 0;

    using RopeScript::Init;
    void Init(float length, float density, float curDensity); // the first two at full length
    void SetLengthenStae(LengthenStae _stae);                 // one step; Static at a limit
    void UpDataNodeLength();

protected:
    void OnStep() override;
};

// Swings an arm about the vertical axis, as far as "MSG_ROTATE_SWITCH" says: 0 to 1.
class Crane : public Component {
    COMPONENT(Crane, Component)
public:
    virtual void SetPos(float v) { m_v = v; }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Ref<Transform> m_Crane;
    float m_v = 0;
    float m_angle = -180; // degrees, at 1
};

} // namespace game
