#pragma once

#include "game/characters/model/ExpressionController.h"
#include "game/characters/states/ScenarioType.h"
#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/text/ValueTables.h"
#include "game/foundation/time/PendingCall.h"

namespace game {

// The character plays its part in a scripted scene. The caller fills the fields before the switch:
// the bag has the animation as its first int, and the seconds until the end as its first float.
class ZephScenarioState final : public State {
    COMPONENT(ZephScenarioState, State)
public:
    ZephScenarioState() : State(StateType::Scenario) {}

    ScenarioType scenarioType = ScenarioType::Animators;
    ExpressionId expressionId = ExpressionId::Idle;
    Util::BagData bagData;
    Callback<void()> playFinishCallback;

    void StartState() override;
    void EndState() override;
    void Begin(ScenarioType type, const Util::BagData& data,
               Callback<void()> callback); // fills, enters, plays
    void PlayAnimation();                  // after this frame's updates; a scene that still runs never ends

protected:
    void OnLateFrame() override;

private:
    enum class Flag { Coerce, ToIdle, ToCrawl, KeepsSkillLock }; // the bag's bools; missing ones are false
    bool Has(Flag flag) const { return size_t(flag) < bagData.b.size() && bagData.b[size_t(flag)]; }

    void Play();
    void ShowScene();
    void Finish();
    void MoveOn();
    void RemoveEffect();
    void FreeSkills() const;

    bool _toPlay = false;
    Ref<SceneObject> _effect;
    PendingCall m_End;
};

} // namespace game
