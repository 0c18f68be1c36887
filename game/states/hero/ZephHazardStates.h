#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephFootState.h"

// Something else holds the hero. Most of these last until whoever began them switches his state.
namespace game {

// In an enemy's grip.
class ZephCatchedState final : public ZephFootState {
    COMPONENT(ZephCatchedState, ZephFootState)
public:
    ZephCatchedState() : ZephFootState(StateType::Catched) {}

    void StartState() override;
    void EndState() override;
    static void DoLock(CharacterController& controller, bool isLock);
};

// Flees with his head down.
class ZephDownFlee final : public ZephFootState {
    COMPONENT(ZephDownFlee, ZephFootState)
public:
    ZephDownFlee() : ZephFootState(StateType::DownFlee) {}

    void StartState() override;
    void EndState() override { Unlock(Locked::Rotate); }
};

// Cowers until the player moves him.
class ZephHideState final : public ZephFootState {
    COMPONENT(ZephHideState, ZephFootState)
public:
    ZephHideState() : ZephFootState(StateType::Hide) {}

    void StartState() override;
    void Reason(float dt) override;
    void StateUpdate(float dt) override;
    bool IsUseSkill(SkillType skillType) const override { return skillType == SkillType::Magnetic; }

private:
    float _startDuration = 1.3f; // s
};

// Trembles in an electric field.
class ZephShockState final : public ZephFootState {
    COMPONENT(ZephShockState, ZephFootState)
public:
    ZephShockState() : ZephFootState(StateType::Shock) {}

    void StartState() override;
    void Reason(float dt) override;
    void Updata(float dt) override;

private:
    float _takenTime = 0; // s of all shocks: only the first one startles him
};

// Sleeps in his capsule, until "MSG_PlAYER_IN_CABIN_ACTIVE" wakes him.
class ZephInBirthCabinState final : public ZephFootState {
    COMPONENT(ZephInBirthCabinState, ZephFootState)
public:
    ZephInBirthCabinState() : ZephFootState(StateType::PlayerInBirthCabin) {}

    void GetModule() override;
    void StartState() override;
    void EndState() override;
    void Lock(bool isLock) const;
    void ActiveMsgHandle();
};

} // namespace game
