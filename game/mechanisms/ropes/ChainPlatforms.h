#pragma once

#include "game/foundation/IResetable.h"
#include "game/mechanisms/ropes/RopeScript.h"

// Areas that let something hanging feel the robot who stands in them.
namespace game {

// Pushes a platform towards its pivot while he stands beyond both the pivot and the area's middle.
class ChainOnPlatform final : public Component {
    COMPONENT(ChainOnPlatform, Component)
protected:
    void OnTriggerStay(Collider& other) override;

private:
    Ref<Transform> root; // the pivot
    Ref<RigidBody> chain;
    float AddForce = 10;
};

// The same for a link of a rope.
class ChainPlatform final : public Component {
    COMPONENT(ChainPlatform, Component)
protected:
    void OnTriggerStay(Collider& other) override;

private:
    Ref<RopeScript> rope;
    Ref<ChainObject> chain;
    float AddForce = 10;
};

// Tilts a hinged platform under him.
class ChainPlatformDow final : public Component, public IResetable {
    COMPONENT(ChainPlatformDow, Component)
public:
    void ResetState() override;

protected:
    void OnCreated() override;
    void OnTriggerStay(Collider& other) override;

private:
    Ref<RigidBody> chain;
    float AddDowForce = 10;
    float MaxAngle = 30; // degrees
};

} // namespace game
