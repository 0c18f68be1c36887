#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/dize/DizeState.h"

// For scenes in which the Dize carries the robot, or a limp copy of him; and its death.
namespace game {

class DizeGripState : public DizeState {
    COMPONENT(DizeGripState, DizeState)
protected:
    using DizeState::DizeState;

    Transform& HoldPos() const;
};

// It seizes him at its clip's event "Catch", wherever he is.
class DizeCatchState final : public DizeGripState {
    COMPONENT(DizeCatchState, DizeGripState)
public:
    DizeCatchState() : DizeGripState(StateType::Hold) {}

    void StartState() override;
    void Reason(float dt) override;

private:
    void OnCatch();

    Ref<AnimationTransferEvents> animationEvents;
    bool _hasCatched = false;
};

// It puts him down where it stops.
class DizeCatchWalkState final : public DizeState {
    COMPONENT(DizeCatchWalkState, DizeState)
public:
    DizeCatchWalkState() : DizeState(StateType::HoldWalk) {}

    void StartState() override;
    void Reason(float dt) override;
};

class DizeDropState : public DizeGripState {
    COMPONENT(DizeDropState, DizeGripState)
public:
    explicit DizeDropState(StateType type = StateType::Put) : DizeGripState(type) {}

    void StartState() override;
    void Reason(float dt) override;
    void Updata(float dt) override;

private:
    virtual void Drop();

    float _putTime = 0.6f; // s; stateDuration has to be longer
    bool _hasDrop = false;
};

class DizeCatchRagdollState final : public DizeGripState {
    COMPONENT(DizeCatchRagdollState, DizeGripState)
public:
    DizeCatchRagdollState() : DizeGripState(StateType::CatchRagdoll) {}

    bool dontSetAudioListener = false; // else the player hears from where the copy is

    void StartState() override;
    void Reason(float dt) override;
    void Updata(float dt) override;

private:
    void Catch();

    float _catchTime = 2; // s
    bool _hasCatched = false;
};

class DizeCatchRagdollWalkState final : public DizeState {
    COMPONENT(DizeCatchRagdollWalkState, DizeState)
public:
    DizeCatchRagdollWalkState() : DizeState(StateType::CatchRagdollWalk) {}

    void StartState() override;
};

class DizeDropRagdollState final : public DizeDropState {
    COMPONENT(DizeDropRagdollState, DizeDropState)
public:
    DizeDropRagdollState() : DizeDropState(StateType::DropRagdoll) {}

private:
    void Drop() override;
};

// Its tree and its lights stay off afterwards.
class DizeDieState final : public DizeState {
    COMPONENT(DizeDieState, DizeState)
public:
    DizeDieState() : DizeState(StateType::Die) {}

    void InitModule(CharacterController& character) override;
    void StartState() override;
    void EndState() override { LieStill(false); }

private:
    void LieStill(bool isDead);

    Ref<Transform> DieColl; // the wreck's collider
    Ref<SceneObject> dieEffect;
};

} // namespace game
