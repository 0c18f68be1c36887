// What takes hold of the car or loads it: the lift with its console, the lock, the crane.

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/InteractiveComponent.h"
#include "game/vehicles/car/CarController.h"

namespace game {
namespace {

// A console that sends on and off in turn. Its lamp shows that it can be used.
class CarPlatformInteractive final : public InteractiveComponent, public IResetable {
    COMPONENT(CarPlatformInteractive, InteractiveComponent)
public:
    CarPlatformInteractive() { isActivateEvent = true; }

    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return IsReady(); }
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    bool PlayDefaultAnima() override { return true; }

    void StartInteract(InteractiveType request, Sender) override {
        _state = InteractiveObjState::Finished;
        if (request != InteractiveType::Activate) return;
        debug::log("Interactive Trigger 执行");
        send.Send_ACTIVATE(std::exchange(triggerState, !triggerState));
        ShowLamp();
    }
    void OnEventActivate(bool isOn) override {
        isActivate = isOn;
        ShowLamp();
    }
    void PlatformLock(bool lock) {
        if (!lock && isOnTime) return;
        isPlatformLock = lock;
        ShowLamp();
    }
    void ResetState() override {
        triggerState = true;
        OnEventActivate(true);
    }

protected:
    void OnStart() override { ShowLamp(); }

private:
    bool IsReady() const { return isActivate && !isPlatformLock; }
    void ShowLamp() const { m_light->Object().SetActive(IsReady()); }

    Util::SendEvent send;
    Ref<Transform> m_light;
    bool isActivate = true;
    bool isOnTime = true; // its lift makes one trip only
    bool triggerState = true, isPlatformLock = false;
    InteractiveObjState _state = InteractiveObjState::Null;
};

COMPONENT_FIELDS(CarPlatformInteractive) {
    FIELD(send, "send");
    FIELD(m_light, "m_light");
    FIELD(isActivate, "isActivate");
    FIELD(isOnTime, "isOnTime");
    FIELD(triggerState, "triggerState");
    CALL(PlatformLock);
}

// Each "MSG_ACTIVATE" takes the car to the other stop.
class CarPlatform final : public Component {
    COMPONENT(CarPlatform, Component)
protected:
    void OnStart() override {
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&CarPlatform::OnEventActivate>(*this));
    }

private:
    void OnEventActivate(bool isACTIVATE) {
        if (std::exchange(isMove, true)) return;
        debug::log("CarPlatformLock", isACTIVATE);
        CarController::Ins()->PlatformLock(GetTransform(), true, false);
        const Transform& stop = *(std::exchange(updir, !updir) ? UpPos : DowPos);
        if (indicator) indicator->PlatformLock(true);
        Tween::Move(GetTransform(), stop.Position(), time).InStep().OnEnd({*this, [this] { Arrive(); }});
    }

    // A car that stayed bound could not drive off. A death may have put it elsewhere meanwhile.
    void Arrive() {
        const Ref<CarController> car = CarController::ins;
        const Ref<Transform> self = GetTransform();
        if (car && car->PlatformLocks == self)
            car->PlatformLock(car->IsDrive() ? nullptr : self, false, false);
        isMove = false;
        if (indicator) indicator->PlatformLock(false);
    }

    Ref<Transform> UpPos, DowPos;
    bool updir = true; // the next trip goes to UpPos
    float time = 5;    // s
    Ref<CarPlatformInteractive> indicator;
    bool isMove = false;
};

COMPONENT_FIELDS(CarPlatform) {
    FIELD(UpPos, "UpPos");
    FIELD(DowPos, "DowPos");
    FIELD(updir, "updir");
    FIELD(time, "time");
    FIELD(indicator, "indicator");
}

// Binds the car to a platform while it is switched on.
class CarLockEvent final : public Component {
    COMPONENT(CarLockEvent, Component)
public:
    void PlatformLock(bool lock) {
        const Ref<CarController> car = CarController::ins;
        if (!car) return;
        using enum Util::ObjectAudioType;
        Util::AudioTool::Instance().PostSound(car->Object(), lock ? carLock : carUnlock);
        car->PlatformLock(lock ? platform : nullptr, lock, false);
    }
    void PlayAnimation(const std::string& name) {
        if (!CarController::ins) return;
        Animator& animator = *CarController::ins->ani;
        animator.Play(name);
        debug::log(animator.Object().Name(), "car PlayAnimation", name);
    }

protected:
    void OnCreated() override {
        if (isEvent) Util::ExtendTool::AddActivateEvent(*this, Bind<&CarLockEvent::PlatformLock>(*this));
    }

private:
    Ref<Transform> platform;
    bool isEvent = true;
};

COMPONENT_FIELDS(CarLockEvent) {
    FIELD(platform, "platform");
    FIELD(isEvent, "isEvent");
    CALL(PlatformLock);
    CALL(PlayAnimation);
}

// Its clip runs while it is switched on, and calls Accomplish when the weight is in the car.
class CarBigDerrick final : public InteractiveComponent, public IResetable {
    COMPONENT(CarBigDerrick, InteractiveComponent)
public:
    CarBigDerrick() { isActivateEvent = true; }

    void OnEventActivate(bool isOn) override {
        if (state == Stage::Done) return;
        if (isOn && std::exchange(state, Stage::Running) == Stage::Waiting) Big_Derrick->Play(Name);
        Big_Derrick->SetSpeed(isOn ? 1 : 0);
    }
    void Accomplish() {
        state = Stage::Done;
        if (CarController::ins) CarController::ins->AddHangWeight();
    }
    void ResetState() override {} // the car keeps its weights, too

private:
    enum class Stage { Waiting, Running, Done };

    Ref<Animator> Big_Derrick;
    std::string Name = "Cave_Hook_Move";
    Stage state = Stage::Waiting;
};

COMPONENT_FIELDS(CarBigDerrick) {
    FIELD(Big_Derrick, "Big_Derrick");
    FIELD(Name, "Name");
    CALL(Accomplish);
}

} // namespace
} // namespace game
