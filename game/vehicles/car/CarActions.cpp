// What scene scripts do to the car. Each is done at once. Those that make no car do nothing without one.

#include "engine/script/ActionFields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/car/CarAbilities.h"
#include "game/vehicles/car/CarController.h"

namespace game {
namespace {

class CarFSMEvent final : public ScriptAction {
    SCRIPT_ACTION(CarFSMEvent, ScriptAction)
public:
    void OnEnter() override {
        // Reads ins rather than calling Ins(), which would make a car just to send it an event.
        if (CarController::ins)
            Util::ExtendTool::toSendObjFsmEvent(CarController::ins->Object(), EventName, FsmName);
        Finish();
    }

private:
    std::string FsmName, EventName;
};
SCRIPT_ACTION_FIELDS(CarFSMEvent) {
    FIELD(FsmName, "FsmName");
    FIELD(EventName, "EventName");
}

class CarLoadingEvent final : public ScriptAction {
    SCRIPT_ACTION(CarLoadingEvent, ScriptAction)
public:
    void OnEnter() override {
        // With no car, or with Num at zero or below, the loop does not run. Each pass raises
        // HangNum by one, so Num = 3 takes it from 2 to 5.
        for (int i = 0; i < Num && CarController::ins; ++i) CarController::ins->AddHangWeight();
        Finish();
    }

private:
    int Num = 1;
};
SCRIPT_ACTION_FIELDS(CarLoadingEvent) { FIELD(Num, "Num"); }

class CarLoadingNum final : public ScriptAction {
    SCRIPT_ACTION(CarLoadingNum, ScriptAction)
public:
    void OnEnter() override {
        // With Num unbound there is nowhere to write the count, so Ins() is not called and makes
        // no car for it.
        if (Num.IsBound()) Num = CarController::Ins()->carLoading->Num();
        Finish();
    }

private:
    Var<int> Num;
};
SCRIPT_ACTION_FIELDS(CarLoadingNum) { FIELD(Num, "Num"); }

// A component has the same name.
class CarLockEvent final : public ScriptAction {
    SCRIPT_ACTION(CarLockEvent, ScriptAction)
public:
    void OnEnter() override {
        CarController& car = *CarController::Ins();
        islock ? Lock(car) : Unlock(car);
        Finish();
    }

private:
    // An empty platform equals the parent of a car that has none, so such a car is locked in place
    // without a sound, or only logged if it is locked already.
    void Lock(CarController& car) const {
        if (car.GetTransform().Parent() == platform)
            return car.IsPlatform() ? debug::log("操作失败", islock) : Apply(car, nullptr);
        debug::log("锁车音效");
        Util::AudioTool::Instance().PostSound(car.Object(), Util::ObjectAudioType::carLock);
        Apply(car, platform);
    }
    // The target is empty because BindTo remembers whatever platform it is given, even on an
    // unlock.
    void Unlock(CarController& car) const {
        if (!car.IsPlatform()) return debug::log("操作失败", islock);
        debug::log("解锁音效");
        Util::AudioTool::Instance().PostSound(car.Object(), Util::ObjectAudioType::carUnlock);
        Apply(car, nullptr);
    }
    // Force matters only for unlocking: BindTo asks whether to free the bodies just when islock is
    // false. The last argument keeps the car in the world in both cases.
    void Apply(CarController& car, const Ref<Transform>& target) const {
        isForce ? car.PlatformForceLock(target, islock, false) : car.PlatformLock(target, islock, false);
    }

    Ref<Transform> platform;
    bool islock = false, isForce = false;
};
SCRIPT_ACTION_FIELDS(CarLockEvent) {
    FIELD(platform, "platform");
    FIELD(islock, "islock");
    FIELD(isForce, "isForce");
}

class CarSetPosEvent final : public ScriptAction {
    SCRIPT_ACTION(CarSetPosEvent, ScriptAction)
public:
    void OnEnter() override {
        CarController& car = *CarController::Ins();
        // Puts the car exactly at pos, which must be set. Unlike SetInitPos it looks for no ground
        // and leaves lock, rotation and drive set alone.
        car.GetTransform().SetPosition(pos->Position());
        car.Object().SetActive(isShow);
        Finish();
    }

private:
    Ref<Transform> pos;
    bool isShow = true;
};
SCRIPT_ACTION_FIELDS(CarSetPosEvent) {
    FIELD(pos, "pos");
    FIELD(isShow, "isShow");
}

} // namespace
} // namespace game
