#pragma once

#include <vector>

#include "game/foundation/time/Cooldown.h"
#include "game/foundation/time/TimedCalls.h"
#include "game/interactives/consoles/ConsoleUser.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

// What a character puts his hands on. He is set free however the use ends, also when the room goes.
class Console : public InteractiveItem {
    COMPONENT(Console, InteractiveItem)
public:
    void StartInteract(InteractiveType request, Sender sender) override;
    void ResetState() override; // overrides call it

protected:
    static constexpr Locked kHeld = Locked::Rotate | Locked::Move | Locked::Jump;

    virtual void TakeHold() = 0; // m_User is there from just before this
    virtual void LetGo() = 0;    // to just after this
    void OnDestroyed() override { m_User.Leave(); }

    std::shared_ptr<TimerProc> Later(float seconds, Callback<void()> call); // a reset cancels it
    void CancelLater();
    static void ShowLamp(bool isOn, const Ref<Transform>& on,
                         const Ref<Transform>& off); // either may be missing

    ConsoleUser m_User;

private:
    std::vector<std::weak_ptr<TimerProc>> m_Pending;
};

// A console with a handle, and a place to stand on either side of it.
class HandleConsole : public Console {
    COMPONENT(HandleConsole, Console)
public:
    using Console::CanInteract;
    bool CanInteract(InteractiveType, Sender) override { return isActivateClick; }
    Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    Ways SteeredBy() override { return Ways::UpDown; }

protected:
    virtual bool StandsRight(const CharacterController& character) const;
    Vector3 StandPoint() const { return (isRPos ? m_RPos : m_LPos)->Position(); }
    bool MayRelease() const { return isActivateClick && tcActionCd.IsOver(); }
    void DelayRelease();

    Ref<Transform> m_Axis, m_Handle, m_RPos, m_LPos;
    bool isRPos = false;
    bool isActivateClick = true; // cleared from the release to the end of the use

private:
    Cooldown tcActionCd;
};

// One that he holds for as long as the player likes, and that rests for a second afterwards.
class HeldConsole : public HandleConsole {
    COMPONENT(HeldConsole, HandleConsole)
public:
    using HandleConsole::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override;
    void StartTrigger(InteractiveType contact, Sender sender) override;
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    void ResetState() override;

    bool isActivate = false; // switched on by the level

protected:
    void TakeHold() override; // overrides call these two
    void LetGo() override;
    void Release();
    bool StepsUp(); // true in the one step that his first move to the stand point takes
    void KeepToStandPoint() const;
    void FollowHandle(float distance) const;
    void Grip(float lookHeight, float lookWeight) const;

private:
    float OffStandPoint() const { return std::abs(m_User->Position().x - StandPoint().x); }

    InteractiveObjState _state = InteractiveObjState::Null;
    bool initMove = true;
    Cooldown m_Rest;
};

} // namespace game
