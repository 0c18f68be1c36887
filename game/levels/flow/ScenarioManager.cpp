/*
 * Scripted scenes enter themselves under their number when they start and leave when they are
 * destroyed, so that others can play or end them without knowing the object.
 */
#include "game/levels/flow/ScenarioManager.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ScenarioCtrBase) {
    FIELD(scenarioId, "scenarioId");
    CALL(Play);
    CALL(End);
}

void ScenarioCtrBase::OnStart() { Register(); }
void ScenarioCtrBase::Register() { ScenarioManager::Instance().Register(*this); }

void ScenarioCtrBase::OnDestroyed() {
    ScenarioManager& scenarios = ScenarioManager::Instance();
    // A second scene with number 4 was never entered. When it goes, it must not take the entry of
    // the first one with it.
    if (scenarios.Find(scenarioId) == this) scenarios.UnRegister(scenarioId);
}

void ScenarioManager::Register(ScenarioCtrBase& scenario) {
    // An entry whose scene no longer exists counts as free and is replaced.
    if (!Find(scenario.scenarioId)) _scenarioDict[scenario.scenarioId] = scenario;
}

Ref<ScenarioCtrBase> ScenarioManager::Find(int scenarioId) const {
    const auto found = _scenarioDict.find(scenarioId);
    return found == _scenarioDict.end() ? nullptr : found->second;
}

void ScenarioManager::PlayScenarioById(int scenarioId) const {
    if (const Ref<ScenarioCtrBase> scenario = Find(scenarioId)) scenario->Play();
}

void ScenarioManager::EndScenarioById(int scenarioId) const {
    if (const Ref<ScenarioCtrBase> scenario = Find(scenarioId)) scenario->End();
}

} // namespace game
