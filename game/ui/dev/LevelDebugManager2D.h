#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// Makes a room playable that is the first one to be loaded: starts the game's services and puts the player at
// the nearest checkpoint. The saves stay in memory. In a game that runs already it does nothing.
class LevelDebugManager2D final : public Component {
    COMPONENT(LevelDebugManager2D, Component)
public:
    static Routine BeginAnew(); // behind the mask: reads the room again, and starts at the last checkpoint

protected:
    void OnCreated() override;

private:
    void InitDebugGame();
    void GetClosestCkp();
    void OnLoadPlayer(Ref<CharacterController> player);
    void OnLoadEnemy(Ref<CharacterController> enemy);
    void StartPlayer();
    Vector3 StartPlace() const { return (initPos ? *initPos : GetTransform()).Position(); }

    Ref<Transform> initPos; // picks the checkpoint; without one, the own object does
    float gravityPercent = 1;
    bool loadHumanPlayer = false;
    float cameraOffsetY = 1.5f;
    int scenarioToPlay = 0;
    bool autoStartScenario = false; // the scenario then moves the camera
    bool isPad = false;
    bool loadPlayerEnemy = false;
    Ref<SceneObject> loadPlayerEnemyPoint;

    Ref<CharacterController> _player;
    bool ckpFound = false; // else the current checkpoint is a made one, without a row
};

} // namespace game
