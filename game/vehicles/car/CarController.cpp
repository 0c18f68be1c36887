#include "game/vehicles/car/CarController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "game/interactives/vehicles/SteerInteract.h"

namespace game {

COMPONENT_FIELDS(CarController) { FIELD(steerInteract, "steerInteract"); }

Ref<CarController> CarController::Ins() {
    if (!ins) NotBuilt("CarController::Ins");
    return ins;
}

void CarController::GameDestroy() {
    if (ins) Destroy(ins->Object());
}

void CarController::SetInitPos(Vector3) { NotBuilt("CarController::SetInitPos"); }
void CarController::PlatformLock(Ref<Transform>, bool, bool) { NotBuilt("CarController::PlatformLock"); }
void CarController::Die(DieType) { NotBuilt("CarController::Die"); }
void CarController::AddHangWeight() { NotBuilt("CarController::AddHangWeight"); }
void CarController::SetHangWeight(int) { NotBuilt("CarController::SetHangWeight"); }

} // namespace game
