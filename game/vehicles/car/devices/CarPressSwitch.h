#pragma once

#include <vector>

#include "engine/run/Tween.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace engine {
class Animator;
}

namespace game {

class CarPressSwitch;

// The place of one wheel on a CarPressSwitch. Whatever is round counts as a wheel.
class CarWheelPressNode final : public Component {
    COMPONENT(CarWheelPressNode, Component)
public:
    void init(CarPressSwitch& cps);
    bool isCarWheelPress() const { return m_Wheels > 0; }

protected:
    void OnStart() override { m_spring->SetLocalPosition(uppos); }
    void OnTriggerEnter(Collider& other) override { Count(other, 1); }
    void OnTriggerExit(Collider& other) override { Count(other, -1); }

private:
    void Count(const Collider& other, int change);

    Ref<Transform> m_spring;
    Vector3 uppos, dowpos;
    Ref<CarPressSwitch> mgr;
    int m_Wheels = 0; // the next one may come before the last has left
    Tween m_Move;
};

// A plate in the road: on when a wheel has stood on each of its nodes for a moment. It can lock the car.
class CarPressSwitch final : public InteractiveComponent, public IResetable, public IRestoreBase {
    COMPONENT(CarPressSwitch, InteractiveComponent)
public:
    bool isPressLevel = false; // the car has to be heavy enough, too
    int NeedPressLevel = 4;

    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    bool CanInteract(InteractiveType, Sender) override { return false; }
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

    void Switch(); // a node has changed
    void Send(bool on);
    void LockCar(bool isLock);
    void AdjustLockPos(bool isLock); // locking moves the locks to the car's wheels
    void Activate() { isActivate = true; }
    void NoActivate() { isActivate = false; }
    bool IsLit() const { return m_light->Object().ActiveSelf(); }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void SwitchOff();
    void MoveLock(const Ref<Transform>& lock, int wheel, Vector3 offset) const;

    Util::SendEvent send;
    Ref<Transform> m_light;
    bool IsOn = false;     // once on, it stays so until a reset
    float examTime = 0.5f; // s
    Ref<Transform> frontCarLock, backCarLock;
    Ref<Animator> frontCarLockAnimator, backCarLockAnimator;
    Vector3 frontLockOffset, backLockOffset;

    std::vector<Ref<CarWheelPressNode>> m_WheelPress;
    Vector3 _frontLockOrignialPos, _backLockOrignialPos;
    float _t = 0;
    bool isActivate = true, _isAllOn = false, _cisPressLevel = false, _hasSendSuccessMsg = false;
};

} // namespace game
