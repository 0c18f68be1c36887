#pragma once

#include "game/vehicles/VehiclesController.h"

namespace engine {
class Animator;
}

namespace game {

class CarFilthAbility;
class CarLoadingAbility;
class CarMoveAbility;
class SteerInteract;
class UpDownCarInteract;

// The car that the robot drives: a body on wheel joints. The physics has it only while somebody drives;
// parked, or bound to a platform, it is kinematic.
class CarController : public VehiclesController {
    COMPONENT(CarController, VehiclesController)
public:
    static inline Ref<CarController> ins; // of the level; may be empty

    static Ref<CarController> Ins(); // that one, else one of a loaded room, else a new one
    static bool isExist() { return bool(ins); }
    static void GameDestroy();

    void Init() override;
    void UpdateBehaviour(float dt) override;
    void Drive(bool isActivate, Ref<CharacterController> character) override;
    void Die(DieType dieType) override; // it is out of the world until it is put somewhere
    void SetParent(Ref<Transform> par) override;

    void SetInitPos(Vector3 pos); // parks it on the ground there
    void AddHangWeight();
    void SetHangWeight(int n); // never takes any off

    // Binds it to the platform, or in place; with "all" it leaves the world. A car that nobody drives stays
    // still when it is unlocked, unless by force.
    void PlatformLock(Ref<Transform> platform, bool islock, bool all);
    void PlatformForceLock(Ref<Transform> platform, bool islock, bool all);
    bool isPlatformLocks() const { return bool(PlatformLocks); }

    Ref<Animator> ani;
    Ref<CarMoveAbility> carMove;
    Ref<CarLoadingAbility> carLoading;
    Ref<CarFilthAbility> carFilthAbility;
    Ref<SteerInteract> steerInteract;
    Ref<UpDownCarInteract> upDownCarInteract;
    Ref<Transform> PlatformLocks; // the one that the last lock or unlock named
    bool isCarSteerArea = true;   // the driver may get out here
    int HangNum = 0;

protected:
    void ModuleAddInit() override;
    void StartModule() override;
    void LoseRider() override;
    void OnContactBegin(const Contact& contact) override;

private:
    std::vector<Ref<RigidBody>> Bodies() const; // its own, then the wheels'
    void BindTo(Ref<Transform> platform, bool islock, bool all, bool frees);
    void HoldBodies(bool all) const;
    void FreeBodies() const;
    void StandWheels() const;
    void CrossArea(const Collider& obj, bool enters) const;
    void WatchForWreck(float dt);

    Ref<Transform> Strike;          // its trigger feels the steer areas
    std::vector<Vector3> offectPos; // of the wheels, from the car
    float m_StrandedTime = 0;       // s
};

} // namespace game
