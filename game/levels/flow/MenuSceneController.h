#pragma once

#include <string>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Stands in the scene "Menu": puts the backdrop of the player's chapter behind the title.
class MenuSceneController final : public Component {
    COMPONENT(MenuSceneController, Component)
protected:
    void OnCreated() override;
    void OnStart() override;

private:
    void UnloadBackdrop();
    Ref<SceneObject> GetObject() { return Object(); }

    std::string _loadedSceneId; // the chapter's digit
};

} // namespace game
