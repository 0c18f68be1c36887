#pragma once

#include <vector>

#include "game/characters/CharacterController.h"
#include "game/foundation/Singleton.h"

namespace game {

namespace Util {
enum class SceneId { Menu = 1, Loading = 2, End = 3 }; // scenes beside the rooms, by these names
}

// Leads from the menu into a level and back.
class LevelManager : public Singleton<LevelManager> {
public:
    virtual ~LevelManager() = default;

    bool MenuSceneLoaded = false; // from GoToMenuScene until a level begins to load
    Ref<CharacterController> Player;

    void GoToMenuScene();
    void GoToEndScene();
    void EnterLevel(bool isContinue); // at the saved checkpoint; a temporary one counts when it continues
    void LoadLevelByCheckpointId(int id);
    void QuitLevel(bool notEnd); // to the menu, else to the end scene
};

} // namespace game
