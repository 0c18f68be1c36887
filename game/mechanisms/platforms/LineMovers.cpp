/*
 * Moves objects frame by frame towards points and reports the end through a callback. A LineMove
 * is set up by one of its InitSetting calls, runs its way and destroys itself, so each new way
 * needs a new one; AutomaticGuards adds one for each destination. TraceMove steers after a target
 * that may move or vanish. Points are first taken out from under the mover, because as its
 * children they would travel along with it and stay out of reach.
 */
#include "game/mechanisms/platforms/LineMovers.h"

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

constexpr const char* kFaultyPath = "waypoints Null or waypoints.Length < 2";
constexpr float kGuardPrecision = 0.1f;

// Makes it a root, so that it stays where it is. It still goes with the mover's room.
static void LeaveBehind(SceneObject& marker, const SceneObject& mover) {
    marker.GetTransform().SetParent({});
    World::Current().SetScene(marker, World::Current().SceneOf(mover));
}

// LineMove

COMPONENT_FIELDS(LineMove) {}

void LineMove::InitSetting(Vector3 endPos, float constant, Over over, MoveType type, float precision) {
    // While a way is under way, a second setting is ignored.
    if (std::exchange(m_start, true)) return;
    OverCallBack = std::move(over);
    m_nextPoint = endPos;
    m_precision = precision;
    m_MoveType = type;
    // For a smooth move the constant divides the distance: 10 units and a constant of 2 give 5.
    // Step uses that as a share of the remaining way for each second, so a frame of 0.02 s covers
    // a tenth of it.
    m_speed = type == MoveType::smooth ? Distance(endPos, GetTransform().Position()) / constant : constant;
}

void LineMove::InitSetting(const Transform& endPos, float constant, Over over, MoveType type,
                           float precision) {
    InitSetting(endPos.Position(), constant, std::move(over), type, precision);
}

// Leaves m_start alone: a way to a moving target is driven by zUpdate, and not by Step.
void LineMove::InitSetting(Transform& target, float speed, Over over, float precision) {
    m_precision = precision;
    m_endPosTrans = target;
    m_speed = speed;
    OverCallBack = std::move(over);
}

void LineMove::InitSetting(std::vector<Ref<Transform>> waypoints, std::vector<float> speeds, MoveWay way,
                           MoveType type, float precision) {
    // Only tested here and set after the check of the path, so that a faulty call does not block a
    // later good one.
    if (m_start) return;
    if (waypoints.size() < 2 || speeds.empty()) return Log::Note(kFaultyPath);
    m_start = true;
    m_MoveType = type;
    m_MoveWay = way;
    m_precision = precision;
    m_waypoints = std::move(waypoints);
    m_constant = std::move(speeds);

    Transform& first = *m_waypoints[0];
    LeaveBehind(first.Object(), Object());
    first.Object().SetName(Object().Name() + "Waypoints");
    for (const Ref<Transform>& waypoint : m_waypoints)
        if (waypoint != &first) waypoint->SetParent(first);
    // The mover jumps to the first point, and its way begins from there towards the second.
    GetTransform().SetPosition(first.Position());
    m_speed = m_constant[0];
    m_nextPoint = m_waypoints[1]->Position();
}

void LineMove::OnFrame() {
    zUpdate();
    if (m_start && Distance(GetTransform().Position(), m_nextPoint) < m_precision) {
        GetTransform().SetPosition(m_nextPoint);
        GetNextWP();
    }
    // Asked again, because zUpdate or GetNextWP may just have ended the way.
    if (m_start) Step();
}

void LineMove::zUpdate() {
    if (!m_endPosTrans) return;
    Transform& own = GetTransform();
    // Read in each frame, so that a target that moves is followed.
    const Vector3 target = m_endPosTrans->Position();
    if (Distance(own.Position(), target) >= m_precision)
        return own.SetPosition(MoveTowards(own.Position(), target, m_speed * Clock::FrameTime()));
    own.SetPosition(target);
    m_endPosTrans = nullptr;
    overMove(true);
}

// No step passes the point: at a low frame rate it would swing about it for ever.
void LineMove::Step() {
    Transform& own = GetTransform();
    const float step = m_speed * Clock::FrameTime();
    // The share is capped at 1, or a long frame would carry it beyond the point.
    if (m_MoveType == MoveType::smooth)
        return own.SetPosition(Lerp(own.Position(), m_nextPoint, std::min(step, 1.0f)));
    const Vector3 place = MoveTowards(own.Position(), m_nextPoint, step);
    if (m_MoveType == MoveType::uniform) return own.SetPosition(place);
    // The remaining type moves through the body. Without a body the way ends here, and the
    // callback runs as on arrival.
    if (const Ref<RigidBody> rig = Get<RigidBody>()) return rig->MoveTo(Vector2(place));
    overMove(true);
}

void LineMove::GetNextWP() {
    if (m_MoveWay == MoveWay::PlayOnce) return overMove(true);
    const int next = PassWaypoint(), lastSpeed = int(m_constant.size()) - 1;
    GetTransform().SetPosition(m_waypoints[m_curNodeId]->Position());
    // Points beyond the list of speeds use the last one, so a single speed serves any number of
    // points. Below the last index, next cannot lie past the end of the list.
    m_speed = m_constant[m_curNodeId < lastSpeed ? next : lastSpeed];
    m_nextPoint = m_waypoints[next]->Position();
    if (curNodeCallBack.IsAlive()) curNodeCallBack(m_curNodeId);
}

// Makes the point just reached the current one and returns the one after it. In a loop of 4
// points, arriving at 3 and then at 0 returns 0 and then 1.
int LineMove::PassWaypoint() {
    const int count = int(m_waypoints.size());
    if (m_MoveWay == MoveWay::Loop) {
        m_curNodeId = (m_curNodeId + 1) % count;
        return (m_curNodeId + 1) % count;
    }
    m_curNodeId += forward ? 1 : -1;
    // Turns round at either end. With 3 points, arriving at 2 sets forward to false and returns 1;
    // arriving at 0 sets it to true and returns 1 as well.
    if (m_curNodeId == 0 || m_curNodeId == count - 1) forward = m_curNodeId == 0;
    return m_curNodeId + (forward ? 1 : -1);
}

void LineMove::overMove(bool iscallBack) {
    m_start = false;
    // The callback runs before the component is destroyed. A new way started from it must use
    // another LineMove, since this one goes in any case.
    if (iscallBack && OverCallBack.IsAlive()) OverCallBack();
    Destroy(*this);
}

// AutomaticGuards

COMPONENT_FIELDS(AutomaticGuards) {
    FIELD(endpos, "endpos");
    FIELD(splee, "splee");
    FIELD(id, "id");
    CALL(NexNode);
    CALL(OnStop);
}

void AutomaticGuards::OnStart() {
    SceneObject& holder = SceneObject::Create("nedlCon");
    LeaveBehind(holder, Object());
    for (const Ref<Transform>& destination : endpos)
        if (destination) destination->SetParent(holder.GetTransform());
    SetOff();
}

void AutomaticGuards::SetOff() {
    // id must be a valid index, as at throws for any other.
    const Transform& destination = *endpos.at(id);
    if (line) line->overMove(false); // two would pull against each other
    line = Object().Add<LineMove>();
    line->InitSetting(destination, splee, Bind<&AutomaticGuards::OnEndPoint>(*this),
                      LineMove::MoveType::uniform, kGuardPrecision);
}

void AutomaticGuards::OnEndPoint() {
    if (!m_stop) OnStop();
}

void AutomaticGuards::OnStop() {
    m_stop = true;
    // Passes false, because this can run inside the mover's own callback on arrival and must not
    // set it off again.
    if (line) line->overMove(false);
}

// Does nothing at the last destination. Called on the way, it cuts that way short and sets off for
// the next one.
void AutomaticGuards::NexNode() {
    if (id + 1 >= int(endpos.size())) return;
    ++id;
    SetOff();
}

// TraceMove

COMPONENT_FIELDS(TraceMove) {
    FIELD(m_RotSpeed, "m_RotSpeed");
    FIELD(m_MoveSpeed, "m_MoveSpeed");
    FIELD(m_tag, "m_tag");
    FIELD(off, "off");
    FIELD(closeDis, "closeDis");
}

void TraceMove::init(Transform& go, Callback<void()> callback) {
    callBack = std::move(callback);
    m_tag = go;
    // Until a frame has followed the new target, a missing one counts as not there yet, and not as
    // lost.
    isStar = false;
}

void TraceMove::OnFrame() {
    if (!m_tag) {
        // A target that vanishes after it has been followed ends the move just as reaching it
        // does.
        if (isStar) MoveOver();
        return;
    }
    isStar = true;
    Transform& own = GetTransform();
    const Vector2 goal(m_tag->Position() + off);
    const float dt = Clock::FrameTime();
    const Quaternion wanted = Quaternion::LookRotation(Vector3(goal - Vector2(own.Position())));
    own.SetRotation(Slerp(own.Rotation(), wanted, dt * m_RotSpeed));
    // It moves along its own forward and not straight at the goal, so it flies a curve whose width
    // depends on m_RotSpeed and m_MoveSpeed.
    const Vector2 place(own.Position() + own.Forward() * (m_MoveSpeed * dt));
    own.SetPosition(Vector3(place));
    if (Distance(goal, place) < closeDis) MoveOver();
}

void TraceMove::MoveOver() {
    // The callback may destroy this component, and self then tells that nothing is left to
    // destroy. The callback is copied as well, so that it outlives such an end or a new init while
    // it runs.
    const Ref<TraceMove> self = *this;
    if (const Callback<void()> over = callBack; over.IsAlive()) over();
    if (self) DestroyNow(*self);
}

} // namespace game
