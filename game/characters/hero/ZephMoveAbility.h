#pragma once

#include "game/characters/Ability.h"
#include "game/characters/motor/MovementProfiles.h"

namespace game {

// What the hero's walk and his jump share: inside a movement area another profile counts.
class ZephMoveAbility : public Ability {
    COMPONENT(ZephMoveAbility, Ability)
public:
    using Ability::Ability;

    CharacterAbilityEvent OnEnterMovementArea, OnExitMovementArea;
    bool isAffectedByMovementAreas = true;

    virtual void SetMovementParameters(const MovementArea& area) = 0;
    virtual void RevertMovementParameters() = 0;

protected:
    void ProcessMovementArea();

private:
    Ref<SceneObject> m_Trigger; // the one that was last looked at
};

} // namespace game
