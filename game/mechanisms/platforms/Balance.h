#pragma once

#include <vector>

#include "game/interactives/core/InteractiveComponent.h"

namespace engine {
class BoxCollider;
class LineRenderer;
} // namespace engine

namespace game {

class Balance;

// One side of a pair of scales. It weighs who stands on it, and travels to where the scales send it.
class BalanceTray final : public InteractiveComponent {
    COMPONENT(BalanceTray, InteractiveComponent)
public:
    Ref<Transform> strpos, middlepos, endpos; // high, level, low
    Ref<Transform> curpos;                    // one of them
    int alllv = 0;                            // its load

    void Init(Balance& scales);
    void ChangeNum();
    void StartTrigger(InteractiveType contact, Sender sender) override;
    // It is stood on, not used: nothing would end such a use.
    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }

protected:
    void OnStep() override;

private:
    int LoadOnHugeBox(const CharacterController& hugeBox) const;
    bool IsHeldUp() const;
    void StepToTarget() const;
    void CarryCables() const;
    void DrawLine() const;

    Ref<LineRenderer> line; // from its parent to linpos
    Ref<Transform> linpos;
    float speed = 1; // units a second

    std::vector<Ref<CharacterController>> abilities; // on it
    Ref<Balance> balance;
    Ref<BoxCollider> box;
    Vector3 uppos; // its place after the last step
};

// The heavier tray sinks. Until somebody has stepped on one, the right one is low.
class Balance final : public InteractiveComponent {
    COMPONENT(Balance, InteractiveComponent)
public:
    void ChangeNum() const;

protected:
    void OnStart() override;

private:
    Ref<BalanceTray> L, R;
};

} // namespace game
