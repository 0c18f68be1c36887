#pragma once

#include "engine/base/Curve.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class Animator;
}

namespace game {

class RopeScript;

// Holds for a moment after somebody has touched it, and then falls.
class FragilePlatformInteractive : public InteractiveItem, public IBearing {
    COMPONENT(FragilePlatformInteractive, InteractiveItem)
public:
    bool isDrop = false;

    void GetModule() override;
    void ResetState() override;
    virtual void init(); // remembers where it belongs
    virtual void Drop();

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return !isDrop; }
    InteractiveType GetInteractiveType() override { return InteractiveType::Press; }
    void StartTrigger(InteractiveType contact, Sender sender) override;
    void BearingInteract(InteractiveType type, Sender sender) override { StartTrigger(type, sender); }

protected:
    void OnStart() override;
    void MakeSolid() const;

    float ControllerHangTime = 1; // s; 0: a touch does not drop it
    bool IsDestroy = true;        // it vanishes, so many seconds after the drop:
    float DestroyTime = 1;

    Ref<Collider> col2d;
    Ref<IPendant> pendant;
    Ref<RigidBody> _rigidbody;
    Ref<Transform> ParTf;
    Vector3 initpos, initeulerAngles;

private:
    bool m_KnowsItsPlace = false;
    PendingCall m_Drop, m_Vanish;
};

// One that goes along with a point, on a wheel for instance, and stays level.
class FragilePlatformBearingInteractive final : public FragilePlatformInteractive {
    COMPONENT(FragilePlatformBearingInteractive, FragilePlatformInteractive)
public:
    void GetModule() override;
    void ResetState() override;
    void StopFollow() { _needStopFollow = true; }

protected:
    void OnStep() override;

private:
    Ref<Transform> Pos;
    Vector3 StrDir = Vector3::Up;
    bool _needStopFollow = false;
};

// Crumbles when something heavy strikes it.
class FragileGroundInteractive final : public FragilePlatformInteractive, public IRestoreBase {
    COMPONENT(FragileGroundInteractive, FragilePlatformInteractive)
public:
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    bool CanInteract(InteractiveType, Sender) override { return false; }
    void StartInteract(InteractiveType request, Sender sender) override;
    void ResetState() override;
    void RestoreToSavedStatus(int step) override;

private:
    Ref<Animator> animator;
    std::string AnimName, ReAnimName; // crumbling, and whole
};

// Tilts by the weight on it.
class SpringPlatformInteractive final : public FragilePlatformInteractive {
    COMPONENT(SpringPlatformInteractive, FragilePlatformInteractive)
public:
    int pressLv = 0; // with its own

    void GetModule() override;
    void ResetState() override;
    void BearingInteract(InteractiveType type, Sender sender) override;
    void AddPressLv(CharacterController& character, bool add);
    void UpdatePressLv();

protected:
    void OnStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void ResetRope() const;

    PressLv basepressLv = PressLv::Lv0;
    Ref<RigidBody> Axis;
    engine::Curve Curve;             // degrees by the load
    float upSpeed = 1, dowSpeed = 1; // degrees a second, while the angle grows and shrinks
    float curangle = 0;
    Ref<RopeScript> _resetable;
    Visitors<CharacterController> TriggerList, m_Touching;
    PendingCall m_SecondRopeReset;
};

// Breaks after some strikes, for good.
class FragileWallsInteract final : public InteractiveItem {
    COMPONENT(FragileWallsInteract, InteractiveItem)
public:
    enum class WallsState { Fitness, Bruise, Damage };

    WallsState wallsState = WallsState::Fitness;

    void StartInteract(InteractiveType request, Sender sender) override;

private:
    int curHp = 1; // strikes left
    std::vector<Ref<Collider>> allCollider;
};

} // namespace game
