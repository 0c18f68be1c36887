#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace engine {
class BoxCollider;
}

// What level makers note in a room, for themselves.
namespace game {

class SceneObjectRoot final : public Component {
    COMPONENT(SceneObjectRoot, Component)
};

class SubSceneController final : public Component {
    COMPONENT(SubSceneController, Component)
public:
    int parentSceneId = 0;
};

// The outline of a room.
class TrimBox final : public Component {
    COMPONENT(TrimBox, Component)
public:
    void init(); // takes the bounds from the own box collider

    std::string sceneName;
    Ref<BoxCollider> box;
    float miniX = 0, miniY = 0, maxX = 0, maxY = 0;
};

} // namespace game
