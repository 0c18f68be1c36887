/*
 * Brings an enemy to a goal by pressing left or right each step until an arrival test holds, then
 * reports and lets go of the direction. For a fixed point one Execute serves several ways of
 * measuring. The walk after an object can also fail, when the object is gone or the ground ends.
 * The boss's walk corrects his height as well.
 */
#include "game/ai/navigation/GroundNavActions.h"

#include "engine/physics/Physics.h"
#include "game/ai/ZephAIBrain.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kLedgeProbeDepth = 1;
constexpr double kBossHeightSlack = 0.2;

// To a point

void MoveToNavAction::Execute(float) {
    const Vector2 place = Place();
    if (IsArriaved(place)) return ReportAndLetGo(true);
    Brain().SetUserAction(GoesRight(place));
}

bool MoveToByXNavAction::IsArriaved(Vector2 place) const {
    // Height is left out: with a _distSqr of 0.25, standing at x 4.5 is enough for a target at x
    // 5, however high it lies.
    const float way = _target.x - place.x;
    return way * way <= _distSqr;
}

// The target is turned into local coordinates once, here, so it moves along with that transform
// afterwards.
LocalMoveToNavAction::LocalMoveToNavAction(Vector3 target, float distSqr, ZephAIBrain& brain,
                                           Transform& localCoordTrans, Done callback)
    : MoveToNavAction(Vector2(localCoordTrans.ToLocal(target)), distSqr, brain, std::move(callback)),
      _localCoordTrans(localCoordTrans) {}

void LocalMoveToNavAction::Execute(float dt) {
    _localCoordTrans ? MoveToNavAction::Execute(dt) : ReportAndLetGo(false);
}

// After an object

MoveToObjNavAction::MoveToObjNavAction(Ref<SceneObject> target, float speed, float distSqr,
                                       ZephAIBrain& brain, Done callback)
    : AbstractNavAction(brain, std::move(callback)),
      _targetObj(std::move(target)),
      _distSqr(distSqr),
      _navSpeed(speed) {}

void MoveToObjNavAction::Execute(float dt) {
    if (!_targetObj) return ReportAndLetGo(false);
    const Vector2 target(_targetObj->GetTransform().Position());
    // The ground is tested before the arrival, so a target within range still gives a failure if
    // there is no ground ahead.
    if (!CanReach(target, dt)) return ReportAndLetGo(false);
    if (IsArriaved(target - Vector2(Position()))) return ReportAndLetGo(true);
    SteerTowards(target.x);
}

bool MoveToObjNavAction::CanReach(Vector2 targetPos, float dt) const {
    const Vector2 place(Position());
    // The probe stands one step and the skin ahead: a speed of 3, a dt of 0.1 and a skinWidth of
    // 0.05 put it 0.35 towards the target.
    const float ahead = (targetPos.x < place.x ? -1.0f : 1.0f) * (_navSpeed * dt + Brain().skinWidth);
    return bool(Physics::RayCast(place + Vector2(ahead, 0), Vector2::Down, kLedgeProbeDepth,
                                 LayerMgr::AIGroundMask()));
}

// The land boss

BossRootMotionNavAction::BossRootMotionNavAction(Vector2 target, float speed, float distSqr,
                                                 Transform& bottomTrans, ZephAIBrain& brain, Done callback)
    : AbstractNavAction(brain, std::move(callback)),
      _target(target),
      _distSqr(distSqr),
      _bottomTrans(bottomTrans),
      m_Way(target.x - Position().x),
      _verticalSpeed(m_Way == 0 ? 0 : (target.y - bottomTrans.Position().y) * speed / std::abs(m_Way)) {}

void BossRootMotionNavAction::Execute(float dt) {
    const Vector3 place = Position();
    const float way = _target.x - place.x;
    // m_Way keeps the signed way at the start. From x 0 to a target at 5 it is 5; at 5.5 the way
    // is -0.5 and the product negative, so a step right across the radius still counts as arrival.
    const bool hasPassed = way * m_Way < 0;
    if (way * way <= _distSqr || hasPassed) return ReportAndLetGo(true);
    SteerTowards(_target.x);
    // Only the height is written here; sideways he is just given a direction. The constructor
    // spreads the climb over the way: 2 up over 8 across at a speed of 4 gives 1 a second. If he
    // starts at the target's x, the vertical speed is 0, which avoids a division by zero.
    if (std::abs(_bottomTrans->Position().y - _target.y) >= kBossHeightSlack)
        Character().GetTransform().SetPosition({place.x, place.y + _verticalSpeed * dt, 0});
}

} // namespace game
