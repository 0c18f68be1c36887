#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

class DizeVehicleController;

// A door that the walker heaves open, for good. What hears startOpenEvent raises the leaf.
class DizeVehicleDoor final : public InteractiveItem, public IRestoreBase {
    COMPONENT(DizeVehicleDoor, InteractiveItem)
public:
    bool isOpen = false;

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override {
        return !isOpen && !isGoingBack;
    }
    void StartInteract(InteractiveType request, Sender sender) override;
    void SetUserActionInfo(const CharacterActionInfo& action) override;
    InteractiveObjState GetInteractiveObjState() override { return state; }
    void RestoreToSavedStatus(int step) override;

    // For clips: the walker's left hand.
    void SetIkActive(bool isActive);
    void SetIkPos(Vector3 position);

protected:
    void OnFrame() override;

private:
    void StartOpening();
    void LetGo(InteractiveObjState how);

    Ref<Transform> door, interactPos;
    float startTime = 1.1f;   // s of holding before up counts
    float openingTime = 0.8f; // s
    bool isGoingBack = false;
    float UpOffset = 4; // the height of the open leaf
    Util::SendFSmEvent startOpenEvent;

    InteractiveObjState state = InteractiveObjState::Null;
    Ref<DizeVehicleController> _vehicle;
    bool _isOpenning = false;
    float _takenTime = 0, _startTakeTime = 0; // s of opening, and of holding
};

} // namespace game
