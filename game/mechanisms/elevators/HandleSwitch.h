#pragma once

#include "game/mechanisms/elevators/MfElevatorController.h"

namespace game {

// A heavy handle for both hands: the car sets off only at the end of a long pull.
class HandleSwitch final : public MfElevatorController {
    COMPONENT(HandleSwitch, MfElevatorController)
public:
    void InitModule(CharacterController& character) override;
    void OnEventActivate(bool isACTIVATE) override { isActivateE = isACTIVATE; }

    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    bool CanInteract(InteractiveType, Sender) override { return isActivateClick; }
    void SetUserActionInfo(const CharacterActionInfo& action) override;
    void EndInteract() override;

    void OnCollsionOnObtacles(); // on its way down it goes back up

    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

protected:
    void OnCreated() override;

    void TakeHold() override;
    void LetGo() override;
    void DoAction(int dir) override;
    void ActiveIK(bool isActive) override;
    void UpdateIKObjectPos() override;

private:
    enum class DragState { PrepareStr, Prepare, PullStr, Pull, PullEnd };

    bool WantsToLeave(const CharacterActionInfo& action) const;
    void Await();
    void BeginDrag(int dir);
    void DragOn(float seconds, DragState next);
    void Pull();

    bool IsSingle = true; // a restore leaves it used up
    bool resetToInitPos = false, resetTonInitIndex = false;
    Vector3 initPos;
    int initIndex = 0;
    bool inverseHandleDir = false;
    float maxclick = 0.5f;                 // s for which a direction is held before it counts
    float upTimer = 0.9f, dowTimer = 1.2f; // s of bracing himself: towards stop 1, and any other
    float anTimer = 1.2f;                  // s of the pull

    bool Single = true, isActivateE = true, isActivateClick = true;
    Cooldown tcClick, tcActionCd, m_Rest;
    int updir = 0; // the direction that is held
    DragState dragState = DragState::PrepareStr;
    int newId = 0; // where this drag sends the car
    float ytimer = 1.2f, ctimer = 0;
};

} // namespace game
