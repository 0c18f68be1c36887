#pragma once

#include "game/characters/senses/PushDetection.h"

namespace game {

// Senses of the walking machine's size. What it moves are huge boxes.
class MechaDetection : public PushDetection {
    COMPONENT(MechaDetection, PushDetection)
public:
    void GetModule() override;
    bool IsGround() override;
    bool FrontInteract() override;
    bool FrontRayCast(float dis, LayerMask layerMask, Ref<IInteractive>& current) override;
    bool FrontRayCast(float dis, LayerMask layerMask, Ref<IInteractive>& current, const CharacterTypes& plug);
    bool IsInPrepareInteractState(bool needCheckGround) override;
    bool IsInPullAndPushState() override { return !IsLock(Locked::Interact) && WantsToMove(); }

    // Whether its load touches a wall. Meanwhile it holds Locked::Move, and backs off when the load is deep
    // inside.
    bool IsHoldMoveWall();

private:
    Vector2 BelowBody(float drop) const;
    Hits Ahead(Vector2 origin, float dis, LayerMask layerMask) const;
    CastHit WallAtLoad(float share) const;

    float HoldMoveWallSpeed = 1; // of backing off
};

} // namespace game
