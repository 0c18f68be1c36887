/*
 * Adapts the hero's controller to an enemy that can be hidden and revived at a given place.
 */
#pragma once

#include "game/characters/hero/ZephrinCharacterController.h"

namespace game {

class ZephEnemyAIComponent;

// The hero's hostile copy.
class ZephrinEnemyController final : public ZephrinCharacterController {
    COMPONENT(ZephrinEnemyController, ZephrinCharacterController)
public:
    void Revive(Vector3 position);
    void Hide(Vector3 position);
    int GetAiId() const;

    // Unlike the hero, it can be hit in the FallDown state too, and SetAttackable has no say.
    bool beAttackable() const override { return isInit && !IsHelpless(); }
    void SetParent(Ref<Transform> parent) override { CharacterController::SetParent(parent); }

protected:
    void ModuleAddInit() override;
    void Announce() override {}

private:
    void PutAt(Vector3 position);

    Ref<ZephEnemyAIComponent> _aiComponent;
};

} // namespace game
