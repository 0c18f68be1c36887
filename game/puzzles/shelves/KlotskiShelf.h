#pragma once

#include <string>

#include "engine/object/Transform.h"
#include "engine/run/Routine.h"
#include "engine/run/Tween.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/time/PendingCall.h"

namespace engine {
class RigidBody;
}

namespace game {

class SelectConsole;

// A shelf on a rope. One that carries the car rides to the front when it meets a trigger, and there its
// model becomes the real car.
class KlotskiShelf final : public Component, public IRestoreBase {
    COMPONENT(KlotskiShelf, Component)
public:
    int id = 0;              // its place in the console's list
    bool isMove = false;     // its ride has begun
    bool isMoveOver = false; // and ended

    void Select(bool isSelect); // only the picked one gives way
    void Rope(float speed);
    bool IsCollision() const { return m_Contacts > 0; }
    void PathMove();
    void OverMove(); // lets the car drive off
    void ResetState();
    void RestoreToSavedStatus(int step) override;
    bool IsRestored() const { return m_IsRestored; }

protected:
    void OnCreated() override;
    void OnContactBegin(const Contact&) override { ++m_Contacts; }
    void OnContactEnd(const Contact&) override { --m_Contacts; }
    void OnTriggerEnter(Collider&) override { PathMove(); }

private:
    Routine Ride();
    Tween Leg(const std::string& event, const Transform& to, float seconds);
    void HandOverCar();
    void TakeCarBack();
    void Tell(const std::string& event) const;

    Vector3 dir{0, 1, 0};
    Ref<Transform> m_light;
    bool isCar = false;
    Ref<Transform> BackPos, BackInFrontPos, FrontPos;
    float BackMoveTime = 5, BackInFrontTime = 5, FrontMoveTime = 5; // s
    Ref<Transform> Car;                                             // the model
    Ref<SelectConsole> klotski;
    Ref<SceneObject> walks; // there once it has arrived
    Ref<SceneObject> fsm;
    std::string FsmName;
    std::string EMoveBackName, EMoveBackInFrontName, EMoveFrontStrName, EMoveFrontEndName, EMoveUpStrName,
        ERestoreToSavedName;

    Ref<RigidBody> rig;
    Vector3 initpos;
    int m_Contacts = 0;
    bool m_IsRestored = false;
    PendingCall m_LightChange;
    RoutineHandle m_Ride;
    Tween m_Leg;
};

} // namespace game
