#pragma once

#include "engine/run/Stream.h"
#include "engine/run/Tween.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/consoles/Console.h"

namespace game {

// A handle with two positions. When it arrives at one, the targets hear "MSG_ACTIVATE" with it.
class SwitchConsole : public HandleConsole {
    COMPONENT(SwitchConsole, HandleConsole)
public:
    bool isActivate = true; // can be chosen
    bool isSwitch = false;  // the position: on
    bool isOnce = false;
    Util::SendEvent send;

    void GetModule() override; // overrides call it
    void ResetState() override;
    Ways SteeredBy() override { return isSwitch ? Ways::Up : Ways::Down; }

protected:
    void OnLateFrame() override;
    virtual void SetLiht() = 0;
    virtual void IKSync() = 0;
    void IkSwitch(bool on);
    void HoldHandle(Vector3 lookedAt) const;
    bool IsFlipping() const { return isMove; }
    bool MayFlip() const { return !isMove && !isOver; }
    void Flip();
    void Arrive();
    void Over(float restTime); // he lets go, and it cannot be chosen for so long

    Ref<Transform> light_A, light_B;
    bool isOver = false;     // one that works once has been used
    bool isIkSwitch = false; // his hands are on it
    Tween m_Travel;

private:
    bool isMove = false; // from a flip to a second after its arrival
    bool baseisActivate = true, baseisSwitch = false;
    std::shared_ptr<TimerProc> NoInteractTp;
};

// A bar that swings between two angles, once in each use. Its lamp tells whether it can be used.
class BarConsoleIndicator final : public SwitchConsole {
    COMPONENT(BarConsoleIndicator, SwitchConsole)
public:
    void InitModule(CharacterController& character) override;
    void GetModule() override;
    using SwitchConsole::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    void OnEventActivate(bool isACTIVATE) override;
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    void ResetState() override;

    void BrOnClick(); // flips it without anybody at it
    void OnInformRestBarSwitch(bool isOn);

protected:
    bool StandsRight(const CharacterController& character) const override;
    void TakeHold() override;
    void LetGo() override;
    void SetLiht() override { ShowLamp(isActivate && EventActivate, light_B, light_A); }
    void IKSync() override;

private:
    Quaternion Rotation() const; // of its position
    void Swing();
    void Settle();
    void InformRestBarSwitch();

    bool EventActivate = true; // switched on by the level
    bool ResetOnInactiviate = false, dontSendMsgReset = false;
    bool affectedByWind = true;
    bool isFollow = false; // he goes along with the grip
    bool isMecha = false;  // the mech may use it
    float rotateDuration = 0.5f;
    float StrAngle = 0, EndAngle = -45;                  // off and on
    std::vector<Ref<BarConsoleIndicator>> RestBarSwitch; // these take its position over

    bool baseEventActivate = true;
    float zephOffect = 0; // from him to the grip
    SubscriptionGroup m_Settling;
};

// A slider: down is on. Its lamp tells its position.
class VerticalConsolIndicator final : public SwitchConsole, public IRestoreBase {
    COMPONENT(VerticalConsolIndicator, SwitchConsole)
public:
    void GetModule() override;
    using SwitchConsole::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return isActivate; }
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

protected:
    void TakeHold() override;
    void LetGo() override;
    void SetLiht() override { ShowLamp(isSwitch, light_B, light_A); }
    void IKSync() override;

private:
    Tween Slide();

    float dis = 0.28f; // from the middle to either end
};

} // namespace game
