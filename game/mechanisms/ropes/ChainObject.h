#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"
#include "game/foundation/time/PendingCall.h"

namespace engine {
class BoxCollider;
class HingeJoint;
class RigidBody;
} // namespace engine

namespace game {

class RopeScript;

// One link of a rope or a chain.
class ChainObject : public Component {
    COMPONENT(ChainObject, Component)
public:
    enum class Dir { Up, Dow, All }; // of a walk along the rope, which begins with this link

    Ref<ChainObject> preNode, nextNode; // above and below; empty at the ends
    Ref<RopeScript> rope;
    Ref<RigidBody> rig;
    Ref<HingeJoint> _joint2D; // to the next link
    Vector2 rpos;             // where the rope expects it after this step
    int id = 0;               // 0 at the top
    float vid = 0;            // the same, as a share of the rope
    int num = 0;              // of its contacts with the level
    bool isSetting = true;    // it may be held at all
    bool isCollision = false, isNearGround = false, isWeightRope = false;

    void Init(RopeScript& owner, int index);
    void ResetState();
    bool isInteraction() const { return isSetting && isAddForce(); } // a character can take hold of it
    bool isAddForce() const { return !isCollision && !isNearGround && !isWeightRope; }
    Vector2 Position() const;

    void Activate(bool activate);
    void SetIsTrigger(bool isTrigger);
    void StrHang(); // it becomes the held link

    // With All, this link counts among those above.
    void SetMass(Dir dir, float up, float dow);
    void SetDrag(Dir dir, float up, float dow);
    void SetAngularDrag(Dir dir, float up, float dow);
    void SetGravityScale(Dir dir, float up, float dow);
    void SetSlowDown(Dir dir, float up, float dow); // shares of the velocity, a second
    void AddForces(Dir dir, Vector2 up, Vector2 dow);

protected:
    void OnEnabled() override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    template <class Value, class Change>
    void Walk(Dir dir, Value up, Value dow, Change change);
    void PushUpwards(Vector2 force);

    Ref<BoxCollider> _collider; // may be empty
    Vector3 InitPos;
    float mass = 1;
    PendingCall m_ComesFree;
};

} // namespace game
