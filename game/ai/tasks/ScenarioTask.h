#pragma once

#include <string>

#include "game/ai/tasks/AITask.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/foundation/text/ValueTables.h"

namespace game {

// An enemy or the walker plays an animation for a time, with a sound.
class ScenarioTask : public AITask {
    TREE_TASK(ScenarioTask, AITask)
protected:
    ScenarioTask() = default;

    virtual void Play(const Util::BagData& scene, Callback<void()> atEnd) = 0;

private:
    void Start() final;

    AnimaStateId animaStateId{};
    bool isForce = false, toIdleOnEnd = false;
    float animationTime = 0;
    std::string soundEvent;
    bool stopSoundAfterTime = false;
};

} // namespace game
