#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// What a motor moves, in the space of the motor's way points: its parent's, or the world.
class Carriage {
public:
    // Motors step before the areas that take boxes along, and those before characters: nobody lags behind.
    static constexpr int kMotorOrder = -2;

    Carriage(const Ref<SceneObject>& root, bool isLocal) : m_Root(root->GetTransform()), m_IsLocal(isLocal) {}

    Vector3 Place() const;
    void TravelTo(Vector3 place) const; // with its riders
    void PutAt(Vector3 place) const;    // without them

    // One step of an elevator. True when it had come close to the stop, and now stands on it.
    bool Approach(Vector3 stop, float step) const;

private:
    Transform& m_Root;
    bool m_IsLocal;
};

// What a motor moves by in this hook: 0 in the one of OnStep and OnFrame that is not its turn.
float MotorTime();

// A motor, on top of whatever else it is.
template <class Base>
class Motorised : public Base {
public:
    static constexpr int FrameOrder = Carriage::kMotorOrder;

protected:
    void OnStep() override { Run(); }
    void OnFrame() override { Run(); }
    virtual void Drive(float dt) = 0;

private:
    void Run() {
        if (const float dt = MotorTime(); dt > 0) Drive(dt);
    }
};

// On the child that holds the pictures of something that moves in steps. Between two steps it shows them on
// their way, as the robot is shown.
class StepSmoothing final : public Component {
    COMPONENT(StepSmoothing, Component)
public:
    static constexpr int FrameOrder = Carriage::kMotorOrder - 1;

    void Settle(); // where its parent is now

protected:
    void OnEnabled() override { Settle(); }
    void OnStep() override { Settle(); }
    void OnFrame() override;

private:
    Vector3 m_From;
    double m_Since = 0;
};

} // namespace game
