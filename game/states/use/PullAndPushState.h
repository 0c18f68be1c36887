#pragma once

#include "game/characters/states/StateType.h"
#include "game/interactives/core/PullAndPushType.h"
#include "game/states/FootState.h"

namespace game {

class PushedObj;

// A character grips something that can be moved. It moves itself and places him; he only decides when.
class PullAndPushState : public FootState {
    COMPONENT(PullAndPushState, FootState)
public:
    PullAndPushState() : FootState(StateType::PullAndPush) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    bool IsUseSkill(SkillType skillType) const override;

protected:
    virtual void BeginToStepUp() = 0; // sets the phase to Ready when he is there
    // Each runs its phase and gives the next.
    virtual PullAndPushType StateReady() = 0;
    virtual PullAndPushType StateExecute() = 0;
    virtual PullAndPushType StateOver();
    virtual void LetGo() const;
    virtual Vector3 PlaceAfterwards() const { return Character().Position(); }
    virtual bool MayStay() const { return true; } // at the object

    PullAndPushType Halt() const; // the object does not move any further
    void PutAt(Vector3 place) const;

    PullAndPushType executeType = PullAndPushType::Idle;
    Ref<PushedObj> inter;

private:
    void ActionLovk(bool isact) const;
    bool IsJump() const;
    PullAndPushType RunPhase();
    PullAndPushType StateMoveReadyPos();
};

} // namespace game
