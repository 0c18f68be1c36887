/*
 * Turns the car's meeting with trigger volumes into changes of its state. One volume switches the
 * car to its flight state, a second calls the leap on that state, and a third carries a parked car
 * up and down. The two leap volumes work in that order, because the second makes no switch of its
 * own.
 */
#include "game/vehicles/car/CarAreas.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/core/InteractiveItem.h"
#include "game/states/vehicles/CarStates.h"

// The range runs from NoDownCar at 0 to Filth at 3 and has to match the enum.
ENUM_NAMES(game::CarSteerArea::AreaType, 0, 3);

namespace game {

COMPONENT_FIELDS(CarSteerArea) { FIELD(areaType, "areaType"); }
COMPONENT_FIELDS(CarDetectArea) { FIELD(hasBlock, "hasBlock"); }

namespace {

// Also as the car leaves it: it has to lie a car's length before the start.
class CarLeapPrepareInteract final : public InteractiveItem {
    COMPONENT(CarLeapPrepareInteract, InteractiveItem)
public:
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    void StartTrigger(InteractiveType, Sender sender) override {
        // An empty sender and characters of other types are ignored.
        if (sender && sender->m_Type == CharacterType::Car)
            sender->m_StateManager->SwitchState(StateType::SuspensionFly);
    }
};
COMPONENT_FIELDS(CarLeapPrepareInteract) {}

class CarLeapStartInteract final : public InteractiveItem {
    COMPONENT(CarLeapStartInteract, InteractiveItem)
public:
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }

protected:
    // FinState fetches the flight state and Leap() is called on it directly, so the car should
    // already have been switched to it.
    void OnTriggerEnter(Collider& other) override {
        if (const Ref<CarController> car = other.Get<CarController>())
            car->m_StateManager->FinState<CarLeapState>(StateType::SuspensionFly)->Leap();
    }
};
COMPONENT_FIELDS(CarLeapStartInteract) {}

// On a lift: a parked car goes up and down with it.
class CarFollowArea final : public EffectArea<CarController> {
    COMPONENT(CarFollowArea, Component)
protected:
    // A car that comes in undriven is not measured; it is placed by the _yOffset already held.
    void Enter(CarController& car) override {
        _carController = car;
        _isDrive = car.IsDrive();
    }
    void Leave(CarController&) override { _carController = nullptr; }
    void OnFrame() override {
        if (!_carController) return;
        const float height = GetTransform().Position().y;
        const Vector3 place = _carController->Position();
        // True together with an idle car only in the first frame after the driver has left, which
        // is when the offset is taken.
        const bool wasDriven = std::exchange(_isDrive, _carController->IsDrive());
        if (_isDrive || !Get<Collider>()->Bounds().Overlaps(_carController->Get<Collider>()->Bounds()))
            return;
        if (wasDriven) _yOffset = place.y - height;
        // Only the height follows. With the lift at 2 and the car left at 3.5 the offset is 1.5,
        // so a lift at 5 puts the car at 6.5.
        _carController->GetTransform().SetPosition({place.x, height + _yOffset, place.z});
    }

private:
    Ref<CarController> _carController;
    float _yOffset = 0;
    bool _isDrive = false;
};
COMPONENT_FIELDS(CarFollowArea) { FIELD(_yOffset, "_yOffset"); }

} // namespace
} // namespace game
