#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "game/foundation/time/Cooldown.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class CarController;
class CarMoveAbility;

// The driver's seat of the car. InteractiveCar takes it; NoSteerCar leaves it, while the car is idle. Its
// light shows whether the driver may leave.
class SteerInteract : public InteractiveItem {
    COMPONENT(SteerInteract, InteractiveItem)
public:
    Ref<Transform> transmitPos; // his place at the wheel

    void InitModule(CharacterController& character) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    bool CanInteract(InteractiveType, Sender) override { return IsInteract(); }

    bool IsInteract() const;        // the driver may leave now
    void Eject();                   // at the car's death: whatever its state, and without the lift
    void CamChange(bool isDriving); // moves the camera to the car or back to the player

protected:
    void OnStart() override;

private:
    void Take(CharacterController& hero);
    void Vacate(CharacterController& hero);
    void CallLift(Sender hero) const;
    void SetLingh(bool on) const;

    Ref<CarController> car;
    Ref<CarMoveAbility> moveAbility;
    Ref<Transform> CamPos;
    float CamZoomTime = 0; // s
    Ref<SpriteRenderer> SteerLight;
    std::vector<Ref<Transform>> SteerBigLight;
    Colour SteerLightSteerColor, SteerLightNoSteerColor;

    Cooldown m_Rest; // it cannot be chosen meanwhile
    PendingCall m_LiftCall;
};

} // namespace game
