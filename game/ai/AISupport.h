#pragma once

#include <map>

#include "game/characters/CharacterController.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/time/PendingCall.h"

// Small things of a room, or of an enemy's body, that tell enemies something.
namespace game {

class CharacterAIController;
class MagneticSkill;

// In it the robot is hidden, and free to do what he likes.
class HideArea final : public Component {
    COMPONENT(HideArea, Component)
public:
    bool IsUsingMagnetArm() const;

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override { Reveal(); }

private:
    void Reveal();

    Ref<CharacterController> _character; // who is inside
    Ref<MagneticSkill> _magneticSkill;
};

// An area on an enemy: what is tagged "Attackable" and falls into it from above kills.
class AIAttackDetector final : public Component {
    COMPONENT(AIAttackDetector, Component)
protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<CharacterAIController> aIController;
};

// Sets the action states of enemies when a platform has crashed. Once, until a reset.
class CollideReceiver final : public Component, public IResetable {
    COMPONENT(CollideReceiver, Component)
public:
    struct DispatchAi {
        RECORD(DispatchAi)
        int Id = 0, ActionStateId = 0;
    };

    void ResetState() override;

protected:
    void OnCreated() override;

private:
    void Dispatch();
    void TellEnemies() const;

    std::vector<DispatchAi> AIs;
    float DispatchDelay = 0; // s
    bool m_dispatched = false;
    PendingCall m_Delay;
};

// Its object's up points at the robot.
class LookAtPlayerComponent final : public Component {
    COMPONENT(LookAtPlayerComponent, Component)
protected:
    void OnFrame() override;
};

// The children of an object, by their places among them.
class GetAllWayPoints final : public Component {
    COMPONENT(GetAllWayPoints, Component)
public:
    Ref<Transform> wayPointTrans;
    std::map<int, Ref<Transform>> wayPointsDic; // from its start on

protected:
    void OnStart() override;
};

// The commands of a character of any kind, for scripts.
class CharacterBehaviourComp final : public Component {
    COMPONENT(CharacterBehaviourComp, Component)
public:
    using Done = CharacterController::Done;

    Ref<CharacterController> Character; // unset: that of its object

    void MoveTo(Vector2 target, float speed, float distSqr, Done callback);
    void FlyWithCurve(float duration, const std::vector<Vector3>& points, Done callback);
    void FlyToPoint(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
                    bool isSuspension, bool autoRotate, float rotationAngle, Done callback);
    void Land(Callback<void()> callback) { Character->Land(std::move(callback)); }
    void Shoot(Ref<SceneObject> target, float time); // only enemies can

protected:
    void OnCreated() override;
};

} // namespace game
