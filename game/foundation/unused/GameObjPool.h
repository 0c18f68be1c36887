#pragma once

#include <deque>

#include "game/foundation/Singleton.h"

namespace game::Util {

// Plain objects that are parked below one lasting root instead of being destroyed.
class GameObjPool final : public Component, public SingletonScene<GameObjPool> {
    COMPONENT(GameObjPool, Component)
public:
    SceneObject& Create();         // the one that was parked first, as it is there; else a new one
    void Destroy(SceneObject& go); // parks it; once, or it is handed out twice

private:
    std::deque<Ref<SceneObject>> pool;
};

} // namespace game::Util
