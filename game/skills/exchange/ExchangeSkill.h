#pragma once

#include "game/foundation/time/PendingCall.h"
#include "game/foundation/time/Timer.h"
#include "game/skills/ArmSkill.h"

namespace game {

enum class ExchangeState {
    Null,
    SelectsIn,
    SelectsStr,
    SelectsEnd,
    Launch,
    ExchangeStr,
    ExchangeIn,
    ExchangeEnd,
    Over,
};

// The hero's exchange arm: he and its target change places. The target does that; the effect tells when.
class ExchangeSkill : public ArmSkill {
    COMPONENT(ExchangeSkill, ArmSkill)
public:
    ExchangeSkill() : ArmSkill(SkillType::Exchange) {}

    ExchangeState state = ExchangeState::Null;
    Timer::ClockHandle Tc; // the cool-down

    void InitModule(CharacterController& character) override;
    void GetModule() override;
    void Updata(float dt) override;
    void Interrupt() override;
    bool Await() const override { return state == ExchangeState::Null; }
    bool IsInState() const { return _IsInState; } // from the start of a use until the two change places
    bool IsInUse() const override { return state != ExchangeState::Null && state != ExchangeState::Over; }

    // From the effect, whose sequence runs on after an interrupt; the skill no longer follows it then.
    void OnBallArrived();
    void OnEffectClosed();

protected:
    bool HurriesInSlowMotion() const override { return !Await(); }

private:
    void TryToStart(float dt);
    void BeginAiming();
    void Aim();
    void EndAiming();
    void ChangePlaces();
    void Over();
    void EndUse(Locked alsoFreed);
    void PlaySwapArmSound(bool isAudio);
    void PlaySwapArmSelect(bool isAudio);

    float m_SlowDownRate = 0.1f;
    float m_CdTime = 0.2f; // s, after an exchange
    bool _IsInState = false;
    bool m_HoldsInput = false; // this use has locked it
    bool isSwapArmSelect = false, isPlaySwapArmSound = false;
    PendingCall InTc; // slows time
};

} // namespace game
