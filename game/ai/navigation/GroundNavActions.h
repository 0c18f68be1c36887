#pragma once

#include "game/ai/navigation/AbstractNavAction.h"

// Walks. They only press left or right; the character's ability moves it.
namespace game {

class MoveToNavAction : public AbstractNavAction {
public:
    MoveToNavAction(Vector2 target, float distSqr, ZephAIBrain& brain, Done callback)
        : AbstractNavAction(brain, std::move(callback)), _target(target), _distSqr(distSqr) {}

    void Execute(float dt) override;

protected:
    virtual Vector2 Place() const { return Vector2(Position()); } // in the frame of the target
    virtual bool IsArriaved(Vector2 place) const { return (place - _target).LengthSquared() <= _distSqr; }
    virtual bool GoesRight(Vector2 place) const { return place.x <= _target.x; }

    Vector2 _target;
    float _distSqr;
};

// Arrives at any height.
class MoveToByXNavAction final : public MoveToNavAction {
public:
    using MoveToNavAction::MoveToNavAction;

private:
    bool IsArriaved(Vector2 place) const override;
};

// Its goal goes along with a transform, such as a platform's. It gives up when that is gone.
class LocalMoveToNavAction final : public MoveToNavAction {
public:
    LocalMoveToNavAction(Vector3 target, float distSqr, ZephAIBrain& brain, Transform& localCoordTrans,
                         Done callback);

    void Execute(float dt) override;

private:
    Vector2 Place() const override { return Vector2(_localCoordTrans->ToLocal(Position())); }

    Ref<Transform> _localCoordTrans;
};

// Never turns round, not even behind its goal.
class OneDirNavAction final : public MoveToNavAction {
public:
    OneDirNavAction(Vector2 target, float distSqr, bool isLeft, ZephAIBrain& brain, Done callback)
        : MoveToNavAction(target, distSqr, brain, std::move(callback)), _isRightNavDir(!isLeft) {}

private:
    bool GoesRight(Vector2) const override { return _isRightNavDir; }

    bool _isRightNavDir;
};

// Follows an object. It gives up at a ledge, and when the object is gone.
class MoveToObjNavAction : public AbstractNavAction {
public:
    MoveToObjNavAction(Ref<SceneObject> target, float speed, float distSqr, ZephAIBrain& brain,
                       Done callback);

    void Execute(float dt) override;

protected:
    virtual bool CanReach(Vector2 targetPos, float dt) const; // there is ground a step ahead
    virtual bool IsArriaved(Vector2 offset) const { return offset.LengthSquared() <= _distSqr; }

    Ref<SceneObject> _targetObj;
    float _distSqr;

private:
    float _navSpeed;
};

class MoveToObjByXNavAction : public MoveToObjNavAction {
public:
    using MoveToObjNavAction::MoveToObjNavAction;

protected:
    bool IsArriaved(Vector2 offset) const override { return offset.x * offset.x <= _distSqr; }
};

// The land boss's walk. It also lifts or lowers him evenly, so that his bottom arrives at the goal's height.
class BossRootMotionNavAction final : public AbstractNavAction {
public:
    BossRootMotionNavAction(Vector2 target, float speed, float distSqr, Transform& bottomTrans,
                            ZephAIBrain& brain, Done callback);

    void Execute(float dt) override;

private:
    Vector2 _target;
    float _distSqr;
    Ref<Transform> _bottomTrans;
    float m_Way; // to the right, at the start
    float _verticalSpeed;
};

} // namespace game
