#pragma once

#include "game/vehicles/VehiclesController.h"

namespace game {

class SteerInteract;
class UpDownCarInteract;

// The car that the robot drives.
class CarController : public VehiclesController {
    COMPONENT(CarController, VehiclesController)
public:
    static inline Ref<CarController> ins; // of the level; may be empty

    static Ref<CarController> Ins(); // that one, else one of a loaded room, else a new one
    static void GameDestroy();

    void SetInitPos(Vector3 pos); // on the ground there
    void AddHangWeight();
    void SetHangWeight(int n);                                         // never takes any off
    void PlatformLock(Ref<Transform> platform, bool islock, bool all); // binds it there, or in place
    bool isPlatformLocks() const { return bool(PlatformLocks); }
    void Die(DieType dieType) override; // gets the driver out by SteerInteract::Eject

    Ref<SteerInteract> steerInteract;
    Ref<UpDownCarInteract> upDownCarInteract;
    Ref<Transform> PlatformLocks;
    bool isCarSteerArea = true; // the driver may get out here
};

} // namespace game
