#pragma once

#include "game/characters/interact/IInteractive.h"
#include "game/foundation/callbacks/ActionDic.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace engine {
class RigidBody;
}

namespace game {

// On what moves: takes the boxes in its trigger along, and on its way down passes what lies below. Characters
// follow their ground themselves.
class MovingPlatformArea final : public Component {
    COMPONENT(MovingPlatformArea, Component)
public:
    static constexpr int FrameOrder = Carriage::kMotorOrder + 1;

    float Speed() const { return Velocity.Length(); } // units a step
    void MeasureFromHere();                           // it was put here: that carries nobody
    void OnIsMove(bool moving);

protected:
    void OnEnabled() override { MeasureFromHere(); }
    void OnStart() override;
    void OnStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    void PassWhatIsBelow();
    bool IsPassing(const Ref<RigidBody>& body) const;

    ActionDic<Ref<IFollow>, Ref<Transform>, Vector2> mList; // those in the trigger
    std::vector<Ref<IFollow>> tfList;                       // those that touch the platform
    std::vector<Ref<Collider>> m_Passed;                    // on its way down
    Vector3 uppos, Velocity;
};

} // namespace game
