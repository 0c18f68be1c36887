#pragma once

#include "game/interactives/core/InteractiveItem.h"

namespace game {

class VehiclesController;

// Where the robot boards the mech. InteractiveCar lets him in, NoSteerCar out.
class MechaInteract final : public InteractiveItem {
    COMPONENT(MechaInteract, InteractiveItem)
public:
    void InitModule(CharacterController& character) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return UpPos->Position(); }

private:
    bool IsWaiting() const;

    Ref<VehiclesController> vehicles;
    Ref<Transform> UpPos;
};

} // namespace game
