#include "game/vehicles/car/CarAreas.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/interactives/core/InteractiveItem.h"
#include "game/states/StateManager.h"
#include "game/states/vehicles/CarStates.h"
#include "game/vehicles/car/CarController.h"

ENUM_NAMES(game::CarSteerArea::AreaType, 0, 3);

namespace game {

COMPONENT_FIELDS(CarSteerArea) { FIELD(areaType, "areaType"); }

namespace {

// Also as the car leaves it: it has to lie a car's length before the start.
class CarLeapPrepareInteract final : public InteractiveItem {
    COMPONENT(CarLeapPrepareInteract, InteractiveItem)
public:
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    void StartTrigger(InteractiveType, Sender sender) override {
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
    void OnTriggerEnter(Collider& other) override {
        if (const Ref<CarController> car = other.Get<CarController>())
            car->m_StateManager->FinState<CarLeapState>(StateType::SuspensionFly)->Leap();
    }
};
COMPONENT_FIELDS(CarLeapStartInteract) {}

} // namespace
} // namespace game
