#pragma once

#include "engine/object/Transform.h"
#include "engine/type/CallList.h"
#include "game/foundation/Names.h"
#include "game/frame/resources/ReuseableObjectPool.h"

namespace engine {
class RigidBody;
}

namespace game {

// A cabin from the box maker. Colliders with the tag "Power" drive it to the right.
class PhysicalBirthCabin final : public Component, public IReuseable {
    COMPONENT(PhysicalBirthCabin, Component)
public:
    bool vibrationOnGrouding = false;
    bool IsPlayerCabin = false; // for good

    void ShowRobotModel(bool isShow);
    void BePicked() const;
    void BeDroped() const;

    void OnEnterPool() override;
    void OnOutPool() override;
    void OnCleanPool() override {}

protected:
    void OnCreated() override;
    void OnEnabled() override { powerCount = 0; }
    void OnStep() override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    float speed = 2; // units a second
    Ref<SceneObject> robotModel;
    int powerCount = 0;
    Ref<RigidBody> _rigidbody2D;
};

// Sucks the cabin that comes into its trigger 10 down.
class BirthCabinSlot final : public Component {
    COMPONENT(BirthCabinSlot, Component)
public:
    Ref<PhysicalBirthCabin> birthCabin; // the last that came

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Routine DoSuck();

    Ref<SceneObject> suckVfx;
    CallList onSucked; // the cabin is down: time for a hook to pick it
};

// Shows an effect from its beginning, also one that is still shown.
void ShowAnew(const Ref<SceneObject>& effect);

} // namespace game
