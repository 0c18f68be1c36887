#pragma once

#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// What flies at the end of a chain: a hook or a stinger. It homes in on its target until it strikes
// something; its skill sends it off and pulls it back. It is drawn pointing right.
class ChainedHead : public Component {
    COMPONENT(ChainedHead, Component)
public:
    enum class HitState { Null, Player, BallAI, Other, OutRange };

    Ref<Transform> parentTrans; // it returns below this
    Ref<SceneObject> origin;    // and to this
    Ref<SceneObject> prePos;    // where it winds up
    Ref<Transform> hookPos;     // the feet of whom it holds
    Ref<SceneObject> target;
    Ref<SceneObject> struck; // by the last flight
    HitState hitState = HitState::Null;
    float Speed = 0; // units a second

    void StartCheck(bool isStart) { _startCheck = isStart; } // it flies meanwhile
    bool IsFlying() const { return _startCheck && hitState == HitState::Null; }
    void SetDynamicGroundMove(Vector3 move) { _dynamicGroundMove = move; } // added in each step
    void PointAtTarget(bool isMirrored);

    void Detach();
    void SetBackParent();
    void ResetPos();
    void PullBack(); // for one frame, at half its speed
    bool IsHome(float distanceSqr) const;

    static Vector3 AimAt(const SceneObject& target);

protected:
    ChainedHead() = default;

    void OnStep() override;
    virtual float StepLength() const;
    virtual HitState Strike(SceneObject& object) = 0; // Null: it flies through
    virtual void Straighten() = 0;                    // below its parent again

    LayerMask mask; // what it can strike

private:
    bool StrikeAt(SceneObject& object);

    bool _startCheck = false;
    Vector3 _dynamicGroundMove;
};

} // namespace game
