#pragma once

#include <vector>

#include "engine/animation/BoneIk.h"
#include "game/characters/ModelClueInfo.h"

namespace game {

// Left and Right are the hands as the screen shows them: they swap when the character faces left.
enum class IKType { Left, Right, Body1, Body2, head };

// Puts a character's hands on things and turns its head to them, on top of what the clips show.
class IKManager final : public ModelClueInfo {
    COMPONENT(IKManager, ModelClueInfo)
public:
    using IKType = game::IKType;
    static constexpr int FrameOrder = BoneIk::FrameOrder + 1; // after the limbs took the pose of the clips

    void GetModule() override;
    void Updata(float dt) override;

    Ref<BoneIk> GetIk(IKType ikt) const; // may be empty
    void SetIkAct(IKType ikt, bool isact) { SetIkAct(GetIk(ikt), isact); }
    void SetIkAct(const Ref<BoneIk>& tf, bool isact);
    // Speed 1 takes a tenth of a second to get there; a negative one is there at once.
    void SetIkPos(IKType ikt, Vector3 pos, float IkSyncPosSpeed);
    void SetIkLocalPos(IKType ikType, Vector3 pos);
    // To be called in each step while the look fades in. A point behind the character changes nothing.
    void HeadSee(Vector3 pos, bool isact, float weight = 0.3f, float IkSyncHeadPosSpeed = -1);
    void ResetAllIks();

    Ref<Transform> LeftPalm, RightPalm;
    Ref<Transform> ikmgrRoot; // holds the points to reach; who borrows one puts it back here

protected:
    void OnLateFrame() override;

private:
    void BuildHeadPivot();
    bool TurnHeadPivot(Vector3 pos); // false when the point is behind
    void FadeIn(const Ref<BoneIk>& hand);

    Ref<BoneIk> Left, Right, Body1, Body2, head;
    std::vector<Ref<BoneIk>> Arr; // those that there are, in the order of solving
    Ref<Transform> headSeeDir;
    float IKSyncPosSpeed = 1;
};

} // namespace game
