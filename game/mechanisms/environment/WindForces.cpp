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

// Hangs down in a calm, and is lifted to the side to which the areas' wind blows.
class Windsock final : public Component {
    COMPONENT(Windsock, Component)
protected:
    void OnFrame() override {
        float speed = 0;
        for (const Ref<WindArea>& area : windAreas)
            if (area) speed += area->GetCurWindSpeed();
        m_Lift =
            MoveTowards(m_Lift, std::clamp(speed / kFullWind, -1.0f, 1.0f), Clock::FrameTime() / kTurnTime);
        const float side = m_Lift < 0 ? -1 : 1;
        GetTransform().SetLocalScale({side, 1, 1});
        GetTransform().SetLocalEulerAngles({0, 0, -side * kHangingAngle * (1 - std::abs(m_Lift))});
    }

private:
    static constexpr float kFullWind = 30, kHangingAngle = 80; // units a second; degrees
    static constexpr float kTurnTime = 0.5f;                   // s from a calm to full wind

    std::vector<Ref<WindArea>> windAreas;
    float m_Lift = 0; // from -1, full to the left, to 1
};

COMPONENT_FIELDS(Windsock) { FIELD(windAreas, "windAreas"); }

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
