#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class RigidBody;
}

namespace game {

// Pushes all bodies around it away, and a little upwards.
class ExplosionForce final : public Component {
    COMPONENT(ExplosionForce, Component)
public:
    float force = 50;
    float radius = 5;
    float upliftModifer = 5; // the lift is force * (1 - this / radius); with 0 there is none

    // After the next step, when fresh fragments are in the world. It always acts from its own place.
    void doExplosion();
    void doExplosion(Vector3 /*position*/) { doExplosion(); }
    void AddExplosionForce(RigidBody& body, float explosionForce, Vector3 explosionPosition,
                           float explosionRadius, float upliftModifier) const;

private:
    Routine waitAndExplode();
};

} // namespace game
