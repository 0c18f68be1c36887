/*
 * Turns a player's place inside a trigger into forces on a hanging body. Bears first makes the
 * body ignore robots, then tells whether the collider is the player's. Two of the components share
 * PushTowardsPivot and differ in where body and pivot come from; the third limits a hinge and
 * presses down at the player's position.
 */
#include "game/mechanisms/ropes/ChainPlatforms.h"

#include "engine/physics/Collider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/senses/Detection.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/interactives/core/RobotsBody.h"

namespace game {

static float RightOf(const Component& a, const Component& b) {
    return a.GetTransform().Position().x - b.GetTransform().Position().x;
}

static bool Bears(const RigidBody& body, Collider& other) {
    // Both calls act for every collider that stays, not only for the player, so Bears must run
    // before other conditions.
    IgnoreRobotsBody(body);
    IgnoreBody(body, RobotIn(other));
    return Util::ExtendTool::IsPlayer(other);
}

static void PushTowardsPivot(RigidBody& body, float fromPivot, float fromMiddle, float force) {
    // Right of the pivot but left of the middle gives no push. With force 10, 3 right of the pivot
    // and 2 right of the middle, the body gets 10 to its own left and 2 to the world's left.
    if ((fromPivot > 0) != (fromMiddle > 0)) return;
    const Vector2 push = (fromPivot > 0 ? Vector2::Left : Vector2::Right) * force;
    body.AddLocalForce(push);
    body.AddForce(push * (std::abs(fromMiddle) * 0.1f));
}

COMPONENT_FIELDS(ChainOnPlatform) {
    FIELD(root, "root");
    FIELD(chain, "chain");
    FIELD(AddForce, "AddForce");
}

void ChainOnPlatform::OnTriggerStay(Collider& other) {
    if (Bears(*chain, other))
        PushTowardsPivot(*chain, RightOf(other, *root), RightOf(other, *this), AddForce);
}

COMPONENT_FIELDS(ChainPlatform) {
    FIELD(rope, "rope");
    FIELD(chain, "chain");
    FIELD(AddForce, "AddForce");
}

void ChainPlatform::OnTriggerStay(Collider& other) {
    if (Bears(*chain->rig, other))
        PushTowardsPivot(*chain->rig, RightOf(other, *rope), RightOf(other, *this), AddForce);
}

COMPONENT_FIELDS(ChainPlatformDow) {
    FIELD(chain, "chain");
    FIELD(AddDowForce, "AddDowForce");
    FIELD(MaxAngle, "MaxAngle");
}

void ChainPlatformDow::OnCreated() {
    if (!chain) return;
    HingeJoint& hinge = *chain->Get<HingeJoint>();
    hinge.SetLimits({-MaxAngle, MaxAngle});
    hinge.SetUseLimits(true);
}

void ChainPlatformDow::OnTriggerStay(Collider& other) {
    if (!Bears(*chain, other) || MaxAngle <= 0) return;
    const float tilt = std::abs(Detection::RotateZ(chain->Rotation()));
    // The force fades as the tilt nears the limit: 10 at 15 of 30 degrees and 2 units from the
    // middle gives 10. MaxAngle divides, hence the test above.
    const float force = AddDowForce * (1 - tilt / MaxAngle) * std::abs(RightOf(other, *this));
    chain->AddForceAt(Vector2::Down * force, Vector2(other.GetTransform().Position()));
}

void ChainPlatformDow::ResetState() {
    chain->GetTransform().SetRotation({});
    chain->SetVelocity({});
    chain->SetAngularVelocity(0);
}

} // namespace game
