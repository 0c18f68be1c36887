#pragma once

#include "game/characters/model/Ragdoll.h"
#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephState.h"

namespace game {

// The hero's death, from its first moment until he stands at the checkpoint again. Others hear of both by
// "MSG_PLAYER_DIE": true, and false at the revival.
class ZephDieState : public ZephState {
    COMPONENT(ZephDieState, ZephState)
public:
    ZephDieState() : ZephState(StateType::Die) {}

    void GetModule() override;
    void StartState() override;
    bool GivesWayTo(StateType type) const override;
    void ClearRagdoll(); // and shows the model

protected:
    void OnDestroyed() override;

    // What the hero and his copy have in common.
    void Collapse();
    void Perform(Routine death);
    void StopPerforming() { m_Death.Stop(); }
    Routine DieEffect();
    void FallApart(Ref<Ragdoll> ragdoll, Ragdoll::ExplodeType how, Vector2 force);
    void ClearWind() const;
    void HideEffects() const;

    virtual void Over();
    virtual void UltrasonicDieHandler();
    virtual Ref<Ragdoll> MakeRagdoll() const { return Ragdoll::ZephCreate(); }

private:
    void StopMoving();
    Routine DieAndComeBack();
    Routine DrowningDieHandle();
    Routine BurningDieHandle();
    float StartDieEffect();
    void ShowDeadFilter() const;
    void Burst(Ragdoll::ExplodeType how, Vector2 force);
    void Revive();
    void PutAtCheckPoint();

    Ref<SceneObject> explosionEffect, electrifiedEffect, fireEffect; // each may be missing
    bool playAudio = true;

    Ref<Ragdoll> _ragdoll;
    RoutineHandle m_Death; // goes on when a scripted scene takes the hero over
    bool m_IsComingBack = false;
};

// The hostile copy lies where it fell until its controller revives it.
class ZephEnemyDieState final : public ZephDieState {
    COMPONENT(ZephEnemyDieState, ZephDieState)
public:
    void StartState() override;
    void EndState() override;

protected:
    void Over() override;
    void UltrasonicDieHandler() override;
    Ref<Ragdoll> MakeRagdoll() const override;

private:
    Routine DieForGood();

    Ragdoll::RagdollType rogdollType = Ragdoll::RagdollType::Player_AI_Mid; // of a death by sound
};

} // namespace game
