#pragma once

#include <vector>

#include "engine/animation/Bone.h"
#include "engine/base/Quaternion.h"

namespace engine {

// Turns bones so that the end of the target bone reaches this object, or stretches towards it. Each solve
// starts from the pose that somebody else wrote, and switching off gives that back.
class BoneIk : public Component {
    COMPONENT(BoneIk, Component)
public:
    static constexpr int FrameOrder = 100; // after those who move the points to reach

    Ref<Bone> Target() const { return m_Target; }
    void SetTarget(Ref<Bone> target) { m_Target = std::move(target); }
    int Bones() const {
        return m_Bones;
    } // how many turn, from the target up: 1 looks at the point, 2 is a limb
    void SetBones(int bones) { m_Bones = bones; }
    bool Flip() const { return m_Flip; } // a limb bends to the right of the way to the point, not to the left
    void SetFlip(bool flip) { m_Flip = flip; }
    float Weight() const { return m_Weight; } // 0 to 1
    void SetWeight(float weight) { m_Weight = weight; }
    bool Auto() const { return m_Auto; } // solves itself in the late step; else code calls the two below
    void SetAuto(bool automatic) { m_Auto = automatic; }

    void UpdateIk(); // takes up changed settings, moves nothing
    void SolveIk();  // nothing while switched off

protected:
    void OnLateFrame() override;
    void OnDisabled() override { Release(); }

private:
    struct Link {
        Ref<Bone> bone;
        Quaternion posed, solved; // as somebody else wrote it, and as the last solve left it
        bool isSolved = false;
    };

    void Release();
    std::vector<Vector3> Joints() const; // in the world, with the end

    Ref<Bone> m_Target;
    int m_Bones = 2;
    bool m_Flip = false;
    float m_Weight = 1;
    bool m_Auto = true;
    std::vector<Ref<Bone>> m_Chain; // as the settings say, from the upmost
    std::vector<Link> m_Links;      // that the last solve moved
};

} // namespace engine
