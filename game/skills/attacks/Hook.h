#pragma once

#include <string>
#include <vector>

#include "game/skills/attacks/ChainedHead.h"

namespace engine {
class LineRenderer;
class SpriteRenderer;
} // namespace engine

namespace game {

namespace Util {
class BezierTransCurve;
}

// The claw of a HookSkill. It flies through enemies.
class Hook final : public ChainedHead {
    COMPONENT(Hook, ChainedHead)
public:
    using HookHitState = HitState;

    void Open();
    void Close();
    void SetHookSpeed(float speed) { Speed = speed; }
    void SetSortingLayer(const std::string& layerName);
    bool CanLaunch() const; // nothing but the robot is just above it

    // One step each. The first is true once it is there.
    bool DrawBack();
    void BendChain(bool windsUp);

private:
    HitState Strike(SceneObject& object) override;
    void Straighten() override { GetTransform().SetRotation({}); }

    // Two points that bend the chain, with their places at rest and in the wind-up.
    Ref<Transform> c3, c3Original, c3Pre, c2, c2Original, c2Pre;
    std::vector<Ref<SpriteRenderer>> spriteRenderers;
};

// Draws the first part of a curve.
class HookChain final : public Component {
    COMPONENT(HookChain, Component)
public:
    static constexpr int FrameOrder = 200; // after the limbs have their pose

    Ref<Util::BezierTransCurve> bezier;
    float percent = 1; // 0 to 1

    void ApplyCurve();
    void EndAt(Transform& end);
    void SetSortingLayer(const std::string& layerName);

protected:
    void OnLateFrame() override { ApplyCurve(); }

private:
    Ref<LineRenderer> lineRenderer;
};

} // namespace game
