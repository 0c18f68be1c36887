#pragma once

#include "engine/run/Tween.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace game {
namespace InteractiveModle {

// A handle on a short track that the robot pushes in. It rests at its own positive x, and goes in to 0.
class PushSwitchInteract : public PullAndPushObj, public IRestoreBase {
    COMPONENT(PushSwitchInteract, PullAndPushObj)
public:
    bool isActivate = false; // it can be used, and slides back when left alone

    void InitModule(CharacterController& character) override;
    void OnEventActivate(bool isOn) override;
    void ResetState() override;
    void RestoreToSavedStatus(int step) override;

    using PullAndPushObj::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return isActivate; }
    Vector3 GetInteractPos() override { return m_InteractPos->Position(); }
    // The mech asks too.
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return GetInteractPos(); }
    void StartTrigger(InteractiveType contact, Sender sender) override;

    virtual void SuccessFunc(); // the handle goes in
    void End();                 // off, and the robot lets go
    void ResetBack();           // handle and lights as at the start

protected:
    void OnFrame() override;
    void Report();

private:
    bool IsPushed() const;
    bool IsHeld() const;
    float Effort() const; // above 0 he pushes, below 0 he pulls away
    void Grip();
    void Brace();
    void Steer(PullAndPushType whilePushed);
    void PushIn();
    void LetGo();
    void SlideBack() const;
    void SetHandleX(float x) const;

    Ref<Transform> m_MovePos;     // the handle
    Ref<Transform> m_InteractPos; // where he stands
    Vector3 initMovePos;
    float ReSpeed = 1; // units a second
    Util::SendEvent send;
    Ref<SceneObject> greenLight, redLight;
    bool Single = false; // one success switches it off
    bool m_IsSpent = false;

    PendingCall m_Bracing;
    Tween m_Stroke;
};

} // namespace InteractiveModle

// One of the five machines that are switched on for good, in whatever play-through.
class InhibitionMachineController final : public InteractiveModle::PushSwitchInteract {
    COMPONENT(InhibitionMachineController, InteractiveModle::PushSwitchInteract)
public:
    using PushSwitchInteract::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override {
        return isActivate && !_isSuccess;
    }
    void SuccessFunc() override;
    void DeleteSaveData() { Save(false); }

protected:
    void OnStart() override;

private:
    void Save(bool isOn) const;

    int machineId = 0;
    Util::SendFSmEvent activeEvent; // when it is on from the start
    bool _isSuccess = false;
};

} // namespace game
