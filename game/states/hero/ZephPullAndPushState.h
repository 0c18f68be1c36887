#pragma once

#include "game/interactives/core/PullAndPushType.h"
#include "game/states/hero/ZephFootState.h"

namespace game {

class PullAndPushObj;

// He grips something that can be moved. The object moves itself and places him; he only decides when.
class ZephPullAndPushState final : public ZephFootState {
    COMPONENT(ZephPullAndPushState, ZephFootState)
public:
    ZephPullAndPushState() : ZephFootState(StateType::PullAndPush) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    bool IsUseSkill(SkillType skillType) const override;

private:
    void ActionLovk(bool isact) const;
    bool IsJump() const;
    void LetGo() const;

    // Each runs its phase and gives the next.
    PullAndPushType RunPhase();
    PullAndPushType StateMoveReadyPos();
    PullAndPushType StateReady() const;
    PullAndPushType StateExecute() const;
    PullAndPushType StateOver() const;
    PullAndPushType StandReady() const;
    PullAndPushType Halt() const;
    void StepUp();
    void PutAt(Vector3 place) const;

    PullAndPushType executeType = PullAndPushType::Idle;
    Ref<PullAndPushObj> inter;
    int m_StepsUp = 0; // that are left
};

} // namespace game
