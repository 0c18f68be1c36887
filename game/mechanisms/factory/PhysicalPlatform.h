#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/Singleton.h"
#include "game/frame/resources/ReuseableObjectPool.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace engine {
class RigidBody;
}

namespace game {

class ManagedRecyclingSys;

// Kills the robot who comes in while it burns.
class PhysicalPlatformBurnArea final : public Component {
    COMPONENT(PhysicalPlatformBurnArea, Component)
public:
    void Burn() { _isBurning = true; }
    void ResetState() { _isBurning = false; }

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    bool _isBurning = false;
};

// A body that colliders with the tag "Power" drive along their right.
class PhysicalPlatform final : public Component, public IReuseable {
    COMPONENT(PhysicalPlatform, Component)
public:
    static constexpr int FrameOrder = Carriage::kMotorOrder;

    bool IsActivate() const { return isActivate; }
    void SetIsActivate(bool value); // off: it stands still, also in the air
    void Burn();

    void OnEnterPool() override;
    void OnOutPool() override {}
    void OnCleanPool() override {}

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnStep() override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    void FetchDeck() const;

    float speed = 2;           // units a second
    Ref<SceneObject> platform; // what is seen and walked on; it follows from outside the body
    Ref<SceneObject> burningEffect;
    Ref<PhysicalPlatformBurnArea> burnArea;

    Ref<RigidBody> _rigidbody2D;
    Ref<Transform> _platformTransform; // the belt that it touched last
    int powerCount = 0;
    bool isActivate = false;
};

class PhysicalPlatformMgr : public Singleton<PhysicalPlatformMgr> {
public:
    std::vector<Ref<PhysicalPlatform>> list; // those in a pool too
};

// Puts platforms on a belt: one at each born position, then one after the other.
class PhysicalConveyorController final : public Component, public IResetable {
    COMPONENT(PhysicalConveyorController, Component)
public:
    void StartMove(); // once
    void ActivateHandle(bool isActive);
    void ResetState() override; // starts it, whether it ran or not

protected:
    void OnCreated() override;
    void OnStart() override;

private:
    float platformSpeed = 2, platformDistance = 4; // they set the interval only
    std::vector<Ref<Transform>> bornPos;
    Ref<ManagedRecyclingSys> itemProducer;
    bool autoStart = false, _started = false;
};

} // namespace game
