#pragma once

#include <memory>
#include <vector>

#include "engine/physics/ColliderTree.h"
#include "engine/physics/Joint.h"
#include "engine/physics/LiveBody.h"
#include "engine/physics/LiveCollider.h"
#include "engine/physics/MeetingRules.h"
#include "engine/physics/Meetings.h"

class b2ContactFilter;
class b2World;

namespace engine::physics {

// What physics has to do with one object; hangs on its transform while there is anything.
struct Place {
    RigidBody* body = nullptr;
    std::vector<Collider*> colliders;
    std::vector<Joint*> joints;
};

// The world of physics. Components report what happens to them: leaving takes effect at once, all else is
// settled together before the next query or step.
class Simulation {
public:
    static Simulation& Current(); // made anew for each run
    Simulation();
    ~Simulation();

    // Switched on and off.
    void Enter(RigidBody& body);
    void Enter(Collider& collider);
    void Enter(Joint& joint);
    void Leave(RigidBody& body);
    void Leave(Collider& collider);
    void Leave(Joint& joint);
    // Something about them changed.
    void Touch(RigidBody& body) { m_StaleBodies.Add(body); }
    void Touch(Collider& collider) { m_StaleColliders.Add(collider); }
    void Touch(Joint& joint) { m_StaleJoints.Add(joint); }
    void TakeOut(RigidBody& body); // at once, with its colliders and joints
    void Disconnect(Joint& joint);

    void Settle();
    void Step();
    void StepBox(); // only what Box2D does of it
    // Between steps interpolated bodies show another pose than the true one.
    void ShowBetween(float fraction);
    void ShowTruth();
    void DeliverEnds() { m_Meetings.DeliverEnds(); }
    void DeliverEndsOf(const Collider& collider) { m_Meetings.DeliverEndsOf(collider); }

    const ColliderTree& Tree() const { return m_Tree; }
    const std::vector<LiveCollider*>& Colliders() const { return m_Colliders; }

    LayerTable& GetLayerTable() { return m_LayerTable; }

    // For the live parts.
    b2World& Box() { return *m_Box; }
    ColliderTree& Tree() { return m_Tree; }
    void Drive(LiveBody& body); // it wants BeginStep
    void WeighLater(LiveBody& body, bool shapesToo);
    void Changed(LiveCollider& collider); // its meetings are looked at again
    void Forget(LiveCollider& collider);
    void WakeAround(const Rect& area);

private:
    // Thousands may sleep: a glance must do to pass them by.
    struct Body {
        LiveBody* live;
        const b2Body* box;
        bool needsEndStep = true;
    };

    // Components whose changes wait, each once.
    template <class T>
    struct Stale {
        void Add(T& component) {
            if (!std::exchange(component.m_IsStale, true)) waiting.push_back(component);
        }
        std::vector<Ref<T>> waiting;
    };
    template <class T>
    void SettleAll(Stale<T>& stale);

    bool IsSettled() const;
    void TakeMoved();
    void TouchBelow(const SceneObject& object);
    void Settle(RigidBody& body);
    void Settle(Collider& collider);
    void Settle(Joint& joint);
    void Connect(Joint& joint, LiveBody& own, LiveBody& other);
    static void Refilter(LiveBody& body);
    void WriteBack();

    std::unique_ptr<b2ContactFilter> m_Filter;
    std::unique_ptr<b2World> m_Box;
    LayerTable m_LayerTable;
    ColliderTree m_Tree;
    Meetings m_Meetings;
    std::vector<Body> m_Bodies;
    std::vector<LiveBody*> m_Awake; // in the last step
    std::vector<LiveBody*> m_Interpolated;
    std::vector<LiveCollider*> m_Colliders;

    Stale<RigidBody> m_StaleBodies;
    Stale<Collider> m_StaleColliders;
    Stale<Joint> m_StaleJoints;
    std::vector<Ref<Joint>> m_Waiting; // for a body of theirs to come back
    std::vector<LiveBody*> m_Unweighed;
    std::vector<LiveBody*> m_Driven;
    std::vector<LiveCollider*> m_Changed;
    std::vector<Transform*> m_Moved;
    std::vector<LiveCollider*> m_Found;
    uint32_t m_ParentChanges = 0;
    uint32_t m_Step = 0;
};

} // namespace engine::physics
