#pragma once

#include "game/characters/items/ItemController.h"
#include "game/characters/senses/BoxDetection.h"
#include "game/frame/resources/ReuseableObjectPool.h"

namespace game {

// The character of a huge box.
class HugeBoxController final : public ItemController, public IReuseable {
    COMPONENT(HugeBoxController, ItemController)
public:
    using ItemController::Lock;
    // Collide switches its colliders off, Move takes its body out of the world.
    void Lock(Locked locked, bool set) override;

    void OnEnterPool() override { ResetState(); }
    void OnOutPool() override {}
    void OnCleanPool() override {}

protected:
    void GetComs() override;
};

// To a huge box, other boxes are as good as the ground: IsBoxGround tells of both.
class HugeBoxDetection final : public BoxDetection {
    COMPONENT(HugeBoxDetection, BoxDetection)
public:
    HugeBoxDetection() { m_StackReach = 0.2f; }

    bool IsGround() override { return IsBoxGround = isGround = BoxDetection::IsGround(); }
};

} // namespace game
