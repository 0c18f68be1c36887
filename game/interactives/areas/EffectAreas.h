#pragma once

#include "game/characters/CharacterController.h"
#include "game/interactives/areas/EffectArea.h"

// The effect areas that others ask. The rest are known to content only: see EffectAreas.cpp for those that
// act on things, and EffectAreasForCharacters.cpp.
namespace game {

// Tells scripts whether a block lies in it.
class BlockDetectArea final : public EffectArea<Collider> {
    COMPONENT(BlockDetectArea, Component)
public:
    bool hasBlock = false;

protected:
    Ref<Collider> VisitorOf(Collider& other) const override;
    void Enter(Collider&) override { hasBlock = true; }
    void Leave(Collider&) override { hasBlock = false; }
};

// Kills the robot, stops boxes, and may break dolls.
class DirArea final : public EffectArea<Collider> {
    COMPONENT(DirArea, Component)
public:
    DieType dieType = DieType::DirArea;
    Vector2 dir;            // in which the pieces fly
    bool CaptureBox = true; // else a box only loses its speed

    bool isDismember() const { return dieType == DieType::Dismember; }

protected:
    Ref<Collider> VisitorOf(Collider& other) const override { return other; }
    void Enter(Collider& other) override;

private:
    void Kill(CharacterController& robot) const;
    void StopBox(CharacterController& box) const;
};

} // namespace game
