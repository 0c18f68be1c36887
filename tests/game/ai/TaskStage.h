/*
 * Gives an enemy a piece of behaviour tree as text and reads back how it ended. Start wraps the
 * tasks in a tree that writes an action state when they end; Run starts them and lets game time
 * pass until that state appears or the time is up. The stage owns the trees, so an earlier one
 * outlives the next Start.
 */
#pragma once

#include <fmt/format.h>

#include "engine/message/Messages.h"
#include "engine/script/BehaviourTree.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/states/StateType.h"
#include "tests/engine/script/FromText.h"
#include "tests/journey/Player.h"

namespace game {

// The tree in Start writes 1 or 2 and Run casts that number, so the order counts.
enum Result { kRuns, kSucceeds, kFails };

// A room with an "Enemy" that runs the tasks that a test gives it.
struct TaskStage : journey::Player {
    explicit TaskStage(const char* room, const char* name = "Enemy")
        : Player(room, 50), enemy(Find<CharacterAIController>(name)) {}

    void PutAt(Vector3 place) {
        ai.SetAIState(place, StateType::Idle, 0, false);
        ai.LockPhysics(false);
        Wait(0.1f);
    }

    // Runs these tasks one after the other; the action state tells how they ended.
    void Start(const std::string& tasks) {
        // A failing task ends the Sequence before it writes 1, and the Selector then goes on to
        // write 2. Doubled braces are fmt's escape for single ones; the lone pair takes the tasks.
        trees.push_back(FromText<TreeAsset>(fmt::format(R"({{
            "Variables": {{ "bool": {{ "yes": true, "no": false }} }},
            "Root": {{ "type": "Selector", "Children": [
                {{ "type": "Sequence", "Children": [{}, {{ "type": "SetAiSelfActionState", "actionStateId": 1 }}] }},
                {{ "type": "SetAiSelfActionState", "actionStateId": 2 }} ] }} }})",
                                                        tasks)));
        ai.exBehaviors = {*trees.back()};
        Messages::Send("MSG_AI_ACTIVATE", ai.aiId, true, 0);
    }
    Result Run(const std::string& tasks, float seconds = 8) {
        Start(tasks);
        // Running out of time gives kRuns, so a test can also ask for a task that is still going.
        for (float time = 0; time < seconds && ai.ActionStateId == kRuns; time += 0.02f) Wait(0.02f);
        return Result(ai.ActionStateId);
    }

    float DistanceTo(Vector2 place) const { return Distance(Vector2(enemy.Position()), place); }

    CharacterAIController& enemy;
    // Read from enemy, so it has to be declared after it.
    AIComponent& ai = *enemy.m_aiComp;
    ZephAIBrain& brain = *enemy._aiBrain;
    std::vector<std::unique_ptr<TreeAsset>> trees;
};

} // namespace game
