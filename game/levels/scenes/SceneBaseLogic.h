#pragma once

#include <vector>

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// The phases of the walker's arena, of which one is active at a time. The copy's death brings the mask and
// tells the phase's script "main"; that posts "MSG_NEXT_PHASE" when it is done.
class SceneBaseLogic final : public Component {
    COMPONENT(SceneBaseLogic, Component)
public:
    int PhaseIndex() const { return curPhaseIndex; }

protected:
    void OnStart() override;

private:
    void PlayerAIDieHandler(bool isDie, int aiId);
    Routine EndPhaseShow(int aiId);
    void LogEnd(int aiId) const;
    void GoToNextPhase();
    Routine StartNextPhase();
    void PutEnemiesBack() const;
    void BreakOff();

    Ref<Transform> vehicleResetPos, ballAIResetPos, alertBotResetPos;
    Ref<Transform> aiHidePos; // where the copy is revived, out of sight
    std::vector<Ref<SceneObject>> phases;
    int curPhaseIndex = 0; // the first active one, if there is one at the start
    RoutineHandle m_Ending, m_Starting;
};

} // namespace game
