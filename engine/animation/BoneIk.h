#pragma once

#include "engine/animation/Bone.h"

namespace engine {

// Turns bones so that the target bone's end reaches this object, or stretches towards it.
class BoneIk : public Component {
    COMPONENT(BoneIk, Component)
public:
    Ref<Bone> Target() const { return m_Target; }
    void SetTarget(Ref<Bone> target) { m_Target = std::move(target); }
    int Bones() const { return m_Bones; } // how many turn, from the target up: 1 looks, 2 is a limb
    void SetBones(int bones) { m_Bones = bones; }
    bool Flip() const { return m_Flip; } // a limb bends the other way
    void SetFlip(bool flip) { m_Flip = flip; }
    float Weight() const { return m_Weight; } // 0 to 1
    void SetWeight(float weight) { m_Weight = weight; }
    bool Auto() const { return m_Auto; } // solves itself in the late step; else code calls the two below
    void SetAuto(bool automatic) { m_Auto = automatic; }

    void UpdateIk(); // takes up changed settings, moves nothing
    void SolveIk();

private:
    Ref<Bone> m_Target;
    int m_Bones = 2;
    bool m_Flip = false;
    float m_Weight = 1;
    bool m_Auto = true;
};

} // namespace engine
