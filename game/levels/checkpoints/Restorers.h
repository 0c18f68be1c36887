#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

// When a room initialises, these put what the player has finished into its finished state.
namespace game {

class Scenes;

// What one step changes.
struct RestorePart {
    RECORD(RestorePart)
    std::vector<Ref<SceneObject>> Restores;
    std::vector<int> CheckPoints; // starting at one of them, this is the last step that is restored
    int CarStoneNum = 0;          // weights on the car after it
};

// The steps of a room, from the first to the one that the save and the checkpoint allow.
class SceneStepRestorer final : public Component {
    COMPONENT(SceneStepRestorer, Component)
public:
    void DoRestore(Scenes& scene);
    int GetLastSavedStep();
    void DoAllSavedRestore();

private:
    int StepAtCheckPoint(int saved) const;

    std::vector<RestorePart> RestoreSteps;
    bool FormerSceneRestore = true; // also when the player is in a later room
    float InitDelay = 0.2f;         // s, in developer mode
    Ref<Scenes> m_scene;
    int m_lastSavedStep = 0;
};

// Objects with a flag of their own in "Temp.sav".
class SceneSelfRestorer final : public Component {
    COMPONENT(SceneSelfRestorer, Component)
public:
    void DoRestore(); // when the flag is set and the current checkpoint is listed
    void Restore();

private:
    int Id = 0;
    std::vector<int> CheckPoints;
    std::vector<Ref<SceneObject>> Restores;
    bool CarStone = false; // one more weight on the car
};

// The steps of an area, whatever the checkpoint is.
class SceneAreaRestorer final : public Component {
    COMPONENT(SceneAreaRestorer, Component)
public:
    void DoRestore(Scenes& scene);

private:
    int areaId = 0; // from 1
    std::vector<RestorePart> restores;
};

} // namespace game
