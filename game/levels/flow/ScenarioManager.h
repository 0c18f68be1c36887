#pragma once

#include <map>

#include "engine/object/SceneObject.h"
#include "game/foundation/Singleton.h"

namespace game {

// Runs a scripted scene that others start and end by its number. Number 0 opens a new game.
class ScenarioCtrBase : public Component {
    COMPONENT(ScenarioCtrBase, Component)
public:
    int scenarioId = 0;

    virtual void Play() {}
    virtual void End() {}
    virtual void Register();

protected:
    void OnStart() override;
    void OnDestroyed() override;
};

// The scripted scenes of the loaded rooms. Numbers that nobody has are ignored.
class ScenarioManager : public Singleton<ScenarioManager> {
public:
    void Register(ScenarioCtrBase& scenario); // of two with one number the first stays
    void UnRegister(int scenarioId) { _scenarioDict.erase(scenarioId); }
    Ref<ScenarioCtrBase> Find(int scenarioId) const;
    void PlayScenarioById(int scenarioId) const;
    void EndScenarioById(int scenarioId) const;

private:
    std::map<int, Ref<ScenarioCtrBase>> _scenarioDict;
};

} // namespace game
