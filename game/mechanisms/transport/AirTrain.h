#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/items/DestructableObj.h"

namespace engine {
class Animator;
}

namespace game {

class ExplodableCombine;
class FsmSaveRestore;
class ListParticleEffects;
class MovePlatformSpeedMotor;

// What the two forms of the train share. Each is destroyed once, until it is reset.
class AirTrainForm : public DestructableObj {
    COMPONENT(AirTrainForm, DestructableObj)
public:
    bool isDestruct = false;

    void Revoke(); // its destruction, and what that has still to do

protected:
    using Parts = std::vector<Ref<Transform>>;

    void ShowOnly(const Parts& shown) const;
    void ReturnCameraAfter(float seconds);

    Parts BrokenModel, IntactModel;
    Ref<FsmSaveRestore> sr; // may be unset

private:
    PendingCall m_CameraReturn;
};

// At "MSG_BREAK_TRAIN" the cabin bursts. The motor on its parent halts, and drives the wreck on.
class AirTrainIntactDestruct final : public AirTrainForm {
    COMPONENT(AirTrainIntactDestruct, AirTrainForm)
public:
    void Init();
    void BreakTrain() { Destruct(); }
    void Destruct() override;
    void ResetState();

protected:
    void OnCreated() override;
    void OnDestroyed() override {} // it is in no registry

private:
    Ref<ExplodableCombine> explodable, m_Debris; // as it is made, and the manager's copy
};

// The wreck explodes, and tears the robot apart when he is near.
class AirTrainDestruct final : public AirTrainForm {
    COMPONENT(AirTrainDestruct, AirTrainForm)
public:
    void Init() const; // hides the explosion
    void Destruct() override;
    void ResetState();

private:
    void Blast() const;

    float range = 8;
    Ref<Animator> animator;
    Ref<MovePlatformSpeedMotor> move;
    Ref<ListParticleEffects> effects;
};

// Chooses the form in which a checkpoint brings the train back.
class AirTrain final : public Component, public IResetable {
    COMPONENT(AirTrain, Component)
public:
    enum class AirTrainState { BrokenModel, IntactModel };

    void ResetState() override;

protected:
    void OnCreated() override;
    void OnEnabled() override { ResetState(); }

private:
    AirTrainState initState = AirTrainState::IntactModel;
    Ref<AirTrainDestruct> BrokenDestruct;
    Ref<AirTrainIntactDestruct> IntactDestruct;
};

} // namespace game
