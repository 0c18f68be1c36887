#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

// Small things on the land boss's body.
namespace game {

// A trigger that kills the robot who comes in while an attack has armed it.
class BossFist final : public Component {
    COMPONENT(BossFist, Component)
public:
    bool isEnable = false;

protected:
    void OnTriggerEnter(Collider& other) override;
};

// What its clips call.
class BossLandEffectController final : public Component {
    COMPONENT(BossLandEffectController, Component)
public:
    void PlayClawHitEffect();
    void DestructFlowerBed();

private:
    Ref<Transform> handEffectPos;
};

} // namespace game
