// The speed trap and the scale plate.

#include <array>
#include <vector>

#include "engine/physics/CircleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/InteractiveComponent.h"
#include "game/vehicles/car/CarController.h"

namespace game {
namespace {

// Counts each stay in which the car is fast, and fires when there were more than MaxNum.
class CarSpeedDetection final : public Component, public IResetable {
    COMPONENT(CarSpeedDetection, Component)
public:
    // A stay that was already counted stays counted: the car has to leave before it can add to the
    // new count.
    void ResetState() override { Num = 0; }

protected:
    void OnTriggerEnter(Collider& other) override {
        if (const Ref<CarController> car = other.Get<CarController>()) _car = car;
    }
    // Only the car's own leaving ends its stay: else each wheel that leaves would count it again.
    void OnTriggerExit(Collider& other) override {
        if (!other.Get<CarController>()) return;
        _car = nullptr;
        _hasTestSuccess = false;
    }
    void OnStep() override {
        // Tests until the first fast step of a stay, then rests until the car has left.
        if (_car && !_hasTestSuccess) TestVelocity();
    }

private:
    void TestVelocity() {
        // Sideways speed alone, in either direction. Exactly MaxSpeed doesn't count as fast.
        const float speed = std::abs(_car->m_rigidbody->Velocity().x);
        debug::log(Num, MaxNum, speed, MaxSpeed);
        if (speed <= MaxSpeed) return;
        _hasTestSuccess = true;
        // With MaxNum 3 the first three fast stays bring Num to 3 and pass quietly. The fourth
        // makes it 4, fires, and starts again from 0.
        if (++Num <= MaxNum) return;
        debug::log("发送撞击消息");
        Num = 0;
        send.Send_ACTIVATE(true);
    }

    float MaxSpeed = 10, MaxNum = 3;
    Util::SendEvent send;
    float Num = 0;
    Ref<CarController> _car;
    bool _hasTestSuccess = false;
};

COMPONENT_FIELDS(CarSpeedDetection) {
    FIELD(MaxSpeed, "MaxSpeed");
    FIELD(MaxNum, "MaxNum");
    FIELD(send, "send");
}

// Sinks by the number of wheels on it, and gives a verdict each time it comes to rest.
class CarWheelPressSwitch final : public InteractiveComponent {
    COMPONENT(CarWheelPressSwitch, InteractiveComponent)
public:
    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }

protected:
    void OnCreated() override {
        InteractiveComponent::OnCreated();
        // Its own place is the first target, so it begins at rest. If no wheel comes first, the
        // first step already gives a verdict, which is a failure while MaxNum is above 0.
        curPos = GetTransform();
    }
    void OnTriggerEnter(Collider& other) override {
        // A circle collider is what marks a wheel; the car's other colliders don't weigh.
        if (!other.Get<CircleCollider>()) return;
        list.push_back(other.GetTransform());
        Switch();
    }
    void OnTriggerExit(Collider& other) override {
        // Something that was never listed leaves without a new count or event.
        if (std::erase(list, Ref<Transform>(other.GetTransform())) > 0) Switch();
    }
    void OnStep() override {
        Transform& plate = GetTransform();
        const Vector3 way = curPos->Position() - plate.Position();
        const float step = Speed * Clock::StepTime();
        if (way.Length() > kPlateSlack) {
            // The cap keeps it from overshooting. At Speed 1 and a step of 0.02 s, a way of 0.1 is
            // covered by a fifth, while a way of 0.01 would give 2 and is cut to 1, which lands it
            // on the target.
            plate.SetPosition(plate.Position() + way * std::min(1.0f, step / way.Length()));
            // Any movement makes the next rest worth a new verdict.
            isSend = false;
        } else if (!std::exchange(isSend, true)) {
            // The exchange lets this through once for each rest, not at every step.
            Judge();
        }
    }

private:
    static constexpr float kPlateSlack = 0.0001f;
    static constexpr int kAllWheels = 3;

    void Switch() {
        // Wheels destroyed while on the plate send no exit that can be relied on, so they are
        // dropped before counting.
        std::erase(list, nullptr);
        const int wheels = int(list.size());
        (wheels == kAllWheels ? Entirely : NoEntirely).Send_Fsm();
        // There are places for 0 to 3 wheels. With more, the plate keeps its present target,
        // though NoEntirely has been sent.
        if (wheels > kAllWheels) return;
        curPos = std::array{basePos1, Pos1, Pos2, Pos3}[wheels];
        // Sounds when the first wheel comes on and when the last one goes. Going from 2 back to 1
        // finds m_pressed already true and stays silent, and counts of 2 and 3 don't touch it.
        if (wheels <= 1 && std::exchange(m_pressed, wheels == 1) != (wheels == 1))
            Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::weighPress);
    }

    // A car that is too light gets no answer.
    void Judge() const {
        // Too few wheels is answered with a failure before the weight is looked at. With MaxNum 3,
        // two wheels fail however heavy the car is.
        if (int(list.size()) < MaxNum) {
            debug::log("按压失败");
            return send_failure.Send_Fsm();
        }
        const Ref<CarController> car = CarController::ins;
        if (isPressLevel && (!car || int(car->pressLv) < NeedPressLevel)) return;
        debug::log("按压成功");
        send_succeed.Send_Fsm();
    }

    bool isPressLevel = false;
    int NeedPressLevel = 4, MaxNum = 3;
    Ref<Transform> basePos1, Pos1, Pos2, Pos3; // its places under so many wheels
    float Speed = 1;
    Util::SendFSmEvent send_succeed, send_failure, Entirely, NoEntirely;

    std::vector<Ref<Transform>> list; // the wheels on it
    Ref<Transform> curPos;
    bool m_pressed = false, isSend = false;
};

COMPONENT_FIELDS(CarWheelPressSwitch) {
    FIELD(isPressLevel, "isPressLevel");
    FIELD(NeedPressLevel, "NeedPressLevel");
    FIELD(MaxNum, "MaxNum");
    FIELD(basePos1, "basePos1");
    FIELD(Pos1, "Pos1");
    FIELD(Pos2, "Pos2");
    FIELD(Pos3, "Pos3");
    FIELD(Speed, "Speed");
    FIELD(send_succeed, "send_succeed");
    FIELD(send_failure, "send_failure");
    FIELD(Entirely, "Entirely");
    FIELD(NoEntirely, "NoEntirely");
}

} // namespace
} // namespace game
