#pragma once

#include "engine/picture/Camera.h"
#include "game/foundation/Names.h"

namespace game {

// Holds a scene's camera for its maker; the game does not ask for it.
class SceneCamera final : public Component {
    COMPONENT(SceneCamera, Component)
    Ref<Transform> DestroyObj;
    Ref<Camera> MainCamera;
};

} // namespace game
