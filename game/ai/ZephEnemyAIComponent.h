#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Drives the hero's hostile copy.
class ZephEnemyAIComponent : public Component {
    COMPONENT(ZephEnemyAIComponent, Component)
public:
    int aiId = 0; // also its id in CharacterMgr

protected:
    void OnStart() override;
};

} // namespace game
