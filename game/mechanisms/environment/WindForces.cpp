#include "engine/base/Random.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/mechanisms/environment/WindArea.h"

namespace game {

// Pushes bodies with an area's wind.
class AddWindForceComp final : public Component {
    COMPONENT(AddWindForceComp, Component)
protected:
    void OnStep() override {
        const float speed = windArea ? windArea->GetCurWindSpeed() : 0;
        if (speed == 0) return;
        for (const Ref<RigidBody>& body : rigidbodys)
            if (body) body->AddForce({speed * effectFactor, 0});
    }

private:
    std::vector<Ref<RigidBody>> rigidbodys;
    float effectFactor = 1;
    Ref<WindArea> windArea;
};

COMPONENT_FIELDS(AddWindForceComp) {
    FIELD(rigidbodys, "rigidbodys");
    FIELD(effectFactor, "effectFactor");
    FIELD(windArea, "windArea");
}

// Nudges bodies at random, again and again.
class AddLoopForceComp final : public Component {
    COMPONENT(AddLoopForceComp, Component)
protected:
    void OnFrame() override {
        if ((_takeTime += Clock::FrameTime()) <= interval) return;
        _takeTime = 0;
        for (const Ref<RigidBody>& body : rigidbodys)
            if (body)
                body->AddForce({Random::Float(xForceMin, xForceMax), Random::Float(yForceMin, yForceMax)});
    }

private:
    std::vector<Ref<RigidBody>> rigidbodys;
    float xForceMin = 1, xForceMax = 2, yForceMin = 1, yForceMax = 2;
    float interval = 1, _takeTime = 0; // s
};

COMPONENT_FIELDS(AddLoopForceComp) {
    FIELD(rigidbodys, "rigidbodys");
    FIELD(xForceMin, "xForceMin");
    FIELD(xForceMax, "xForceMax");
    FIELD(yForceMin, "yForceMin");
    FIELD(yForceMax, "yForceMax");
    FIELD(interval, "interval");
}

} // namespace game
