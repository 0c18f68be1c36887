#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/object/Component.h"
#include "game/foundation/Singleton.h"

namespace game {

class AIComponent;
class Scenes;

// Spawns the enemies of a room, and knows those of the level.
class AiMgr : public Singleton<AiMgr> {
public:
    void DoLoad(Scenes& scene);                                     // rooms behind the player get none
    void AlertAiByBoxInRange(Vector3 center, float range, float t); // a box has landed; t: s of alertness
    void ClearAiList();                                             // destroys them

    void Register(AIComponent& ai);
    void Unregister(AIComponent& ai);

private:
    std::vector<Ref<AIComponent>> _aiList;
};

} // namespace game
