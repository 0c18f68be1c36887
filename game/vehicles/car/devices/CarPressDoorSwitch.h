#pragma once

#include <vector>

#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace engine {
class Animator;
}

namespace game {

class CarController;
class CarPressSwitch;
class ObjectMoveComp;

// A door that, while it is switched on, weighs the car that waits near it. It opens for good to a heavy one.
class CarPressDoorSwitch final : public InteractiveComponent {
    COMPONENT(CarPressDoorSwitch, InteractiveComponent)
public:
    CarPressDoorSwitch() { isActivateEvent = true; }

    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    using InteractiveComponent::CanInteract;
    void OnEventActivate(bool isActive) override;

    void PlayAnimation(int animaId); // 1 it weighs, 2 it opens, 3 the car has left
    void TryOpenDoor();
    int GetPressLength() const; // the weights on the car that it has seen
    bool IsOpen() const { return id == Progress::Open; }

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    enum class Progress { Idle, Weighed, Timing, Open };

    void Weigh();
    void LowerPlatform();
    void RaisePlatform();
    void CountDown();
    void GiveUp();

    int NeedPressLevel = 4;
    float minidis = 6;    // from the car
    float PressTimer = 1; // counted in a step's length a frame
    Ref<Animator> animator;
    std::vector<Ref<Transform>> ligh; // copies of the car's load lights
    Ref<ObjectMoveComp> weighingPlatform;
    Ref<CarPressSwitch> carPressSwitch; // locks the car on it
    Util::SendEvent activeEvent;

    Ref<CarController> car;
    Progress id = Progress::Idle;
    bool _isActive = false;
    float cPressTimer = 0;
    Cooldown cd;
};

} // namespace game
