#pragma once

#include <vector>

#include "engine/base/Quaternion.h"
#include "engine/physics/Outline.h"
#include "engine/physics/RigidBody.h"

class b2Body;

namespace engine::physics {

class LiveCollider;
class Simulation;

// Reads where an object stands; false, after a log, when that is not finite. The turn is the one nearest to
// the pose's old one.
bool ReadPose(const Transform& transform, Pose& pose);

// A rigid body while it is in the world: keeps the simulated one and the transform together.
class LiveBody {
public:
    LiveBody(RigidBody& component, Simulation& simulation);
    ~LiveBody(); // its colliders and joints left before
    LiveBody(const LiveBody&) = delete;

    RigidBody& Component() const { return m_Component; }
    b2Body& Box() const { return *m_Box; }
    bool IsDynamic() const { return m_Component.m_Type == BodyType::Dynamic; }
    bool TookPart() const { return m_TookPart; }               // in the last step: it was awake
    bool NeedsEndStep() const { return m_IsAwake || m_Above; } // also while Box2D lets it sleep
    const Pose& GetPose() const { return m_Pose; }             // the true one, also between steps
    const Pose& ShownPose() const { return m_Shown; }
    std::vector<LiveCollider*>& Colliders() { return m_Colliders; }

    bool FindAbove();                // true when it is another body than before
    void Apply();                    // takes the component's settings over
    bool WeighLater(bool shapesToo); // false when it waited already
    void Weigh();
    Vector2 CentreOfMass(); // in the world
    void Follow();          // takes the transform's place over when somebody else wrote it

    void MoveTo(Vector2 position);
    void TurnTo(float degrees);

    void BeginStep();            // for bodies that are pushed or sent somewhere
    void EndStep(uint32_t step); // parents first
    // For interpolated bodies: between steps the transform shows another pose than the true one.
    int Depth() const; // how many bodies are above it
    void ShowBetween(float fraction);
    void ShowTruth();

private:
    bool IsHeld() const { return m_Component.m_Freeze == BodyFreeze::All; }
    bool WasShifted() const; // by the showing of a body above it, which it does not ride on
    LiveBody* Above() const; // the next one that is in the world
    Pose BoxPose() const;
    // Of all colliders, switched-off ones too; "moment" for a mass of 1.
    const Moments& ShapeMoments();
    Moments AddUpShapes() const;
    void ShowTarget();
    void Send();
    void Arrive();
    void ReadVelocities();
    void CorrectHaste();
    void GoAlong(const Pose& shown);
    bool OnlyParentMoved() const; // since it was last shown
    void Put(const Pose& pose);
    void Show(const Pose& pose);
    void Remember();
    void RideAlong(const Pose& now);
    bool OnlyRides() const;

    RigidBody& m_Component;
    Transform& m_Transform;
    Simulation& m_Simulation;
    b2Body* m_Box;
    std::vector<LiveCollider*> m_Colliders;
    Moments m_Moments;
    bool m_IsWeighed = true, m_HasMoments = false;
    Ref<RigidBody> m_Above; // the next body above

    Pose m_Pose, m_Before; // now and before the last step
    Vector3 m_LocalBefore; // below its parent, before that step
    Quaternion m_TurnBefore;
    bool m_PositionSent = false, m_AngleSent = false;
    bool m_IsAwake = true, m_TookPart = false;
    uint32_t m_Step = 0;

    // The transform as it was last read or written here.
    Pose m_Shown;
    Vector3 m_LocalShown;
    Quaternion m_TurnShown;
    uint32_t m_Version = 0;
    Vector3 m_Position;
    Quaternion m_Rotation;
};

} // namespace engine::physics
