#pragma once

#include "game/foundation/time/Timer.h"
#include "game/skills/ArmSkill.h"

namespace game {

class ExchangeSkill;

enum class MagneticState { Null, SelectsStr, SelectsIn, SelectsEnd, ToHang, Hang, HangIn, Over, Interrupt };

// The hero's magnetic arm. It chooses a lamp; the lamp pulls him up and holds him.
class MagneticSkill : public ArmSkill {
    COMPONENT(MagneticSkill, ArmSkill)
public:
    MagneticSkill() : ArmSkill(SkillType::Magnetic) {}

    MagneticState state = MagneticState::Null; // written by SetState
    Timer::ClockHandle tc;                     // the cool-down

    // For the lamp
    float MyMoverSpeed = 4; // pulls a second
    float HangMaxTimer = 5; // s; 0: for ever
    Vector2 HangPos{0, -2}; // of the lamp, seen from his feet

    void InitModule(CharacterController& character) override;
    void GetModule() override;
    void Updata(float dt) override;
    void Interrupt() override;
    bool Await() const override { return state == MagneticState::Null || state == MagneticState::HangIn; }
    bool IsInUse() const override { return state != MagneticState::Null && state != MagneticState::Over; }

    void SetState(MagneticState next) { m_UpState = std::exchange(state, next); }
    void HangIns(); // the lamp has brought him to its hang point

protected:
    bool HurriesInSlowMotion() const override;

private:
    void TryToStart(float dt);
    void BeginAiming();
    void Aim();
    void EndAiming();
    void Launch();
    void AwaitLamp(float dt);
    void JumpOff();
    void StateOver();
    bool OthersHoldHim() const;
    void LetGo(Locked locks);
    void ShowHanging(bool isHanging) const;
    Routine RollUpright();
    void PlayMagneticArmSelectSound(bool play);

    float SlowDownRate = 0.1f;
    float CdTime = 0.2f;                           // s, after a hang
    MagneticState m_UpState = MagneticState::Null; // the one before
    float m_PullTime = 0;                          // s since the lamp was asked
    Ref<ExchangeSkill> exchangeSkill;
    bool isplay = false;
};

} // namespace game
