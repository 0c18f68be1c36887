/*
 * Pushes the bodies within a circle away from its centre. doExplosion starts a routine that waits
 * for a physics step, gathers the colliders in reach and gives each one's body a push that weakens
 * with distance, plus a lift.
 */
#include "game/interactives/items/ExplosionForce.h"

#include "engine/object/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ExplosionForce) {
    FIELD(force, "force");
    FIELD(radius, "radius");
    FIELD(upliftModifer, "upliftModifer");
    // doExplosion is overloaded, so the cast picks the one without a parameter.
    type.template AddCall<static_cast<void (Self::*)()>(&Self::doExplosion)>("doExplosion");
}

// A free routine, because it may sit on what has just been switched off by shattering. It still ends with it.
void ExplosionForce::doExplosion() { StartFreeRoutine(waitAndExplode()); }

Routine ExplosionForce::waitAndExplode() {
    co_await NextStep();
    const Vector3 centre = GetTransform().Position();
    for (const Ref<Collider>& collider : Physics::OverlapCircle(Vector2(centre), radius)) {
        const Ref<RigidBody> body = collider->Get<RigidBody>();
        if (body && body->Object().Name() != "hero")
            AddExplosionForce(*body, force, centre, radius, upliftModifer);
    }
}

void ExplosionForce::AddExplosionForce(RigidBody& body, float explosionForce, Vector3 explosionPosition,
                                       float explosionRadius, float upliftModifier) const {
    // The radius is a divisor below.
    if (explosionRadius <= 0) return;
    const Vector3 away = body.GetTransform().Position() - explosionPosition;
    // Falls off evenly: with force 50 and radius 5, a body 2 away gets 50 * (1 - 0.4) = 30.
    body.AddForce(Vector2(away.Normalised()) * (explosionForce * (1 - away.Length() / explosionRadius)));
    if (upliftModifer != 0) body.AddForce({0, explosionForce * (1 - upliftModifier / explosionRadius)});
}

} // namespace game
