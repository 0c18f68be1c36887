#pragma once

#include <vector>

#include "engine/animation/BoneIk.h"
#include "engine/base/Layers.h"
#include "game/characters/ModelClueInfo.h"
#include "game/characters/model/Skin.h"

namespace engine {
class Animator;
}

// The components on the model of the walker.
namespace game {

// Puts up to four feet on uneven ground, each as far as the animator's "weight_0" to "weight_3" say.
class DizeFootIKCtr final : public Component {
    COMPONENT(DizeFootIKCtr, Component)
public:
    bool isActive = false;

protected:
    void OnFrame() override;

private:
    LayerMask landMask;
    Ref<Animator> animator;
    std::vector<Ref<SceneObject>> footPonits;
    std::vector<Ref<BoneIk>> footIKPoints; // one a foot
};

// The side that it faces shows weapon and stinger, the other its bare arm. They follow a turn one step late.
class DizeArmAppearanceCtr final : public ModelClueInfo {
    COMPONENT(DizeArmAppearanceCtr, ModelClueInfo)
public:
    void GetModule() override;
    void Updata(float dt) override;

private:
    void ShowArms() const;

    Ref<SceneObject> rightArm, rightWeapon, rightStinger, leftArm, leftWeapon, leftStinger;
    bool _isInited = false, _isFaceRight = true;
};

class DizeSkin final : public Skin {
    COMPONENT(DizeSkin, Skin)
public:
    using Skin::SwitchSkin;
    void SwitchSkin(AnimaStateId state) override;
};

// Clips call these two.
class DizeAnimaSoundCtr final : public Component {
    COMPONENT(DizeAnimaSoundCtr, Component)
public:
    void PlayFootSound();
    void PlayFootWeakSound();
    void PlayFootFearSound();
};

class DizeVehicleAnimatorEventHandler final : public Component {
    COMPONENT(DizeVehicleAnimatorEventHandler, Component)
public:
    void SlowDownTime(); // until somebody else sets it back
};

} // namespace game
