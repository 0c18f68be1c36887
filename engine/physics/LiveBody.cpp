/*
 * Keeps a Box2D body, its component and its transform in agreement. Follow takes over moves made
 * from outside, BeginStep applies forces and sends bodies to their targets, and EndStep reads the
 * result back and shows it, parents first. Between steps, ShowBetween displays a pose between
 * m_Before and the true m_Pose, and ShowTruth returns to the true one. m_Shown and the remembered
 * transform version tell the body's own writes from those of others, so whatever writes the
 * transform here must call Remember afterwards.
 */
#include "engine/physics/LiveBody.h"

#include <box2d/b2_body.h>
#include <box2d/b2_world.h>

#include <cmath>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Convert.h"
#include "engine/physics/LiveCollider.h"
#include "engine/physics/Simulation.h"
#include "engine/run/Clock.h"

namespace engine::physics {

namespace {

// Indexed by the component's m_Type, so the order must match that enum.
constexpr b2BodyType kBoxTypes[] = {b2_dynamicBody, b2_kinematicBody, b2_staticBody};
constexpr float kImmovable = 1e9f;   // a mass that pushes everything and that nothing pushes
constexpr float kLoneRadius = 0.25f; // of the disc that a body without colliders turns like
constexpr float kLongestGlide = 1;   // in one step, in which characters fall by 0.6; a longer way is a jump
constexpr float kFullTurn = 2 * kPi;

bool SameBits(Vector3 a, Vector3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }
bool SameBits(const Quaternion& a, const Quaternion& b) {
    return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
}
bool SamePlace(const Pose& a, const Pose& b) {
    return a.position.x == b.position.x && a.position.y == b.position.y && a.angle == b.angle;
}

// About z, as it looks in the plane.
float AngleOf(const Quaternion& rotation) {
    // A rotation about z alone can be read straight from the quaternion: equal z and w give 90
    // degrees.
    if (rotation.x == 0 && rotation.y == 0) return 2 * std::atan2(rotation.z, rotation.w);
    const Vector3 up = rotation * Vector3::Up, right = rotation * Vector3::Right;
    // The up axis serves while at least a tenth of it shows in the plane. Tilted further, it would
    // give a direction made of rounding errors, so the right axis takes over.
    return Vector2(up).LengthSquared() > 0.01f ? std::atan2(-up.x, up.y) : std::atan2(right.y, right.x);
}

// "rotation" shows the angle "from".
Quaternion Turned(const Quaternion& rotation, float from, float to) {
    if (from == to) return rotation;
    const bool flat = rotation.x == 0 && rotation.y == 0;
    // A flat rotation is built anew from the target angle, so rounding cannot pile up. A tilted
    // one is turned by the difference, which keeps its tilt.
    const Quaternion turn =
        Quaternion::AngleAxis(DeltaAngle(0, (flat ? to : to - from) * kRadToDeg), Vector3::Forward);
    return flat ? turn : (turn * rotation).Normalised();
}

// Where something stands after a move that takes "from" to "to".
Pose Taken(const Pose& pose, const Pose& from, const Pose& to) {
    const Vector2 way = pose.position - from.position;
    // The way in the axes of "from". With "from" at the origin turned by 90 degrees, a pose at (0,
    // 1) is seen at (1, 0); if "to" stands unturned at (5, 0), the pose lands at (6, 0).
    const Vector2 seen{from.cos * way.x + from.sin * way.y, from.cos * way.y - from.sin * way.x};
    return {to.ToWorld(seen), pose.angle + to.angle - from.angle};
}

Ref<RigidBody> BodyAbove(const Transform& transform) {
    // Starts at the parent, as GetAbove would find the body on the object itself.
    const Ref<Transform> parent = transform.Parent();
    return parent ? parent->GetAbove<RigidBody>() : nullptr;
}

} // namespace

bool ReadPose(const Transform& transform, Pose& pose) {
    const Vector3 position = transform.Position();
    const float angle = AngleOf(transform.Rotation());
    if (!IsInReach(Vector2(position)) || !std::isfinite(angle)) {
        Log::Error(transform.Object(), "its place is too far away; physics keeps the last one");
        return false;
    }
    // The pose passed in must hold the earlier angle, as full turns are counted on from it: after
    // 350 degrees, a reading of -5 becomes 355. On failure the pose stays untouched.
    pose = {Vector2(position), angle + kFullTurn * std::round((pose.angle - angle) / kFullTurn)};
    return true;
}

LiveBody::LiveBody(RigidBody& component, Simulation& simulation)
    : m_Component(component), m_Transform(component.GetTransform()), m_Simulation(simulation) {
    ReadPose(m_Transform, m_Pose);
    b2BodyDef definition;
    definition.type = kBoxTypes[int(component.m_Type)];
    definition.position = ToBox(m_Pose.position);
    definition.angle = m_Pose.angle;
    definition.userData.pointer = reinterpret_cast<uintptr_t>(this);
    m_Box = simulation.Box().CreateBody(&definition);
    m_Before = m_Pose;
    Remember();
    simulation.WeighLater(*this, true);
}

// Box2D destroys the fixtures and joints of the body with it, so pointers to them are dead after
// this.
LiveBody::~LiveBody() { m_Simulation.Box().DestroyBody(m_Box); }

// Settings

void LiveBody::Apply() {
    const b2BodyType type = kBoxTypes[int(m_Component.m_Type)];
    if (m_Box->GetType() != type) {
        m_Box->SetType(type);
        // Which shapes suit an outline depends on whether the body moves by itself; see Fit.
        for (LiveCollider* collider : m_Colliders) collider->RebuildFixtures();
    }
    const float gravity = IsHeld() ? 0 : m_Component.m_GravityScale;
    // SetGravityScale wakes nothing, so a sleeping body would go on resting under its new gravity.
    if (m_Box->GetGravityScale() != gravity) m_Box->SetAwake(true);
    m_Box->SetGravityScale(gravity);
    m_Box->SetLinearDamping(m_Component.m_LinearDrag);
    m_Box->SetAngularDamping(m_Component.m_AngularDrag);
    m_Box->SetBullet(m_Component.m_Continuous);
    m_Box->SetFixedRotation(m_Component.m_Freeze != BodyFreeze::None);
    // Has to follow SetType and SetFixedRotation, which reset the mass.
    Weigh();

    const Vector2 velocity = IsHeld() ? Vector2() : m_Component.m_Velocity;
    const float turn = m_Component.m_Freeze == BodyFreeze::None ? m_Component.m_AngularVelocity : 0;
    // A slow lift would fall asleep on its way.
    m_Box->SetSleepingAllowed(IsDynamic() || (velocity.LengthSquared() == 0 && turn == 0));
    m_Box->SetLinearVelocity(ToBox(velocity));
    m_Box->SetAngularVelocity(turn * kDegToRad);
}

// Box2D forgets the mass whenever a fixture, the type or the fixed rotation changes.
bool LiveBody::WeighLater(bool shapesToo) {
    if (shapesToo) m_HasMoments = false;
    // True only for the first call since the last Weigh, so repeated requests can be told apart.
    return std::exchange(m_IsWeighed, false);
}

void LiveBody::Weigh() {
    m_IsWeighed = true;
    if (!IsDynamic()) return;
    const float mass = IsHeld() ? kImmovable : m_Component.m_Mass;
    const Moments& shape = ShapeMoments();
    Vector2 centre = shape.centre;
    if (m_Component.m_CentreOfMass)
        centre = Mapping::ToWorld(m_Transform).SeenFrom(m_Shown).Point(*m_Component.m_CentreOfMass);
    if (!IsInReach(centre)) {
        Log::Once(LogKind::Error,
                  m_Component.Path() + ": its centre of mass is too far away, and is not used");
        centre = {};
    }
    // Box2D takes mass times squared distance off again and asserts that something above 0 is
    // left. With mass 1 and a centre 1000 away the offset is 1000000, where floats lie 0.0625
    // apart: a moment of 0.01 would vanish, while the factor leaves about 10.
    const float offset = mass * centre.LengthSquared();
    b2MassData data;
    data.mass = mass;
    data.center = ToBox(centre);
    // About the body's origin. Far from it the own part would get lost in rounding, which Box2D does not
    // bear.
    data.I = offset * 1.00001f + mass * std::max(shape.moment, 1e-6f);
    m_Box->SetMassData(&data);
}

const Moments& LiveBody::ShapeMoments() {
    if (!std::exchange(m_HasMoments, true)) m_Moments = AddUpShapes();
    return m_Moments;
}

Moments LiveBody::AddUpShapes() const {
    std::vector<Moments> parts;
    Moments sum;
    for (const Ref<Collider>& collider : m_Component.GetAllBelow<Collider>(true)) {
        // Colliders below another body that is nearer to them count for that one.
        if (collider->Body() != &m_Component) continue;
        const Mapping mapping = Mapping::ToWorld(collider->GetTransform()).SeenFrom(m_Shown);
        const Moments part = collider->Trace(mapping).AreaMoments();
        if (!std::isfinite(part.moment) || part.area <= 0 || !IsInReach(part.centre)) continue;
        parts.push_back(part);
        sum.area += part.area;
        sum.centre += part.centre * part.area;
    }
    // Without a usable area the body turns like a disc: radius squared / 2 is the moment for a
    // mass of 1, here 0.03125.
    if (sum.area <= 0) return {0, {}, kLoneRadius * kLoneRadius / 2};
    sum.centre /= sum.area;
    // Each part adds its own moment and its area times the squared distance to the common centre.
    // Two unit squares at -1 and 1 have 1/6 each, so the sum is 2 * (1/6 + 1) = 2.33. Divided by
    // the area 2, this gives 1.17 for a mass of 1, which Weigh multiplies by the real mass. Where
    // parts overlap, the area counts twice.
    for (const Moments& part : parts)
        sum.moment += part.moment + part.area * (part.centre - sum.centre).LengthSquared();
    sum.moment /= sum.area;
    return sum;
}

Vector2 LiveBody::CentreOfMass() {
    // Box2D keeps a centre only for dynamic bodies; for others it is the origin.
    return m_Pose.ToWorld(IsDynamic() ? FromBox(m_Box->GetLocalCenter()) : ShapeMoments().centre);
}

// The transform

void LiveBody::Remember() {
    m_Version = m_Transform.Version();
    m_Position = m_Transform.Position();
    m_Rotation = m_Transform.Rotation();
    // Callers that show something other than the true pose must set m_Shown again after this.
    m_Shown = m_Pose;
}

void LiveBody::Follow() {
    if (m_Transform.Version() == m_Version) return;
    const bool stays =
        SameBits(m_Transform.Position(), m_Position) && SameBits(m_Transform.Rotation(), m_Rotation);
    // The version can rise although place and rotation stay. Noting it spares the comparison next
    // time.
    if (stays) return void(m_Version = m_Transform.Version());
    Pose pose = m_Pose;
    // Returns without Remember, so the next call tries again.
    if (!ReadPose(m_Transform, pose)) return;
    if (!SamePlace(m_Shown, m_Pose) && OnlyParentMoved()) return GoAlong(pose);
    // What steps move bit by bit is shown on its way, like all else that moves.
    if (!Clock::IsInStep() || Distance(pose.position, m_Before.position) > kLongestGlide) m_Before = pose;
    m_Pose = pose;
    // A move from outside replaces a target that MoveTo or TurnTo set and no step has reached yet.
    m_PositionSent = m_AngleSent = false;
    Remember();
    Put(pose);
    m_Box->SetAwake(true);
}

// What shows is a pose on its way. The true one goes as far, or the body would never get on.
void LiveBody::GoAlong(const Pose& shown) {
    const Pose from = m_Shown;
    m_Before = Taken(m_Before, from, shown);
    // Keeps the lead of the true pose: shown at 4 and truly at 5, a body whose parent moves by 10
    // is shown at 14 and truly at 15.
    Put(Taken(m_Pose, from, shown));
    Remember();
    m_Shown = shown;
    m_Box->SetAwake(true);
}

bool LiveBody::OnlyParentMoved() const {
    // The local values are still those that Show left, so the change in the world came from above.
    return SameBits(m_Transform.LocalPosition(), m_LocalShown) &&
           SameBits(m_Transform.LocalRotation(), m_TurnShown);
}

void LiveBody::Put(const Pose& pose) {
    m_Pose = pose;
    m_Box->SetTransform(ToBox(pose.position), pose.angle);
}

void LiveBody::Show(const Pose& pose) {
    const Quaternion rotation = Turned(m_Rotation, m_Shown.angle, pose.angle);
    m_Transform.SetPosition(Vector3(pose.position, m_Transform.Position().z));
    if (!SameBits(rotation, m_Transform.Rotation())) m_Transform.SetRotation(rotation);
    // Comes after the writes, so that their new version is noted and Follow does not take them for
    // a move from outside.
    Remember();
    m_Shown = pose;
    m_LocalShown = m_Transform.LocalPosition();
    m_TurnShown = m_Transform.LocalRotation();
}

void LiveBody::MoveTo(Vector2 position) {
    m_Pose.position = position;
    m_PositionSent = true;
    ShowTarget();
}

void LiveBody::TurnTo(float degrees) {
    const float turn = DeltaAngle(m_Pose.angle * kRadToDeg, degrees);
    // Built anew because a pose also holds the cosine and sine of its angle. The difference is
    // added to the old angle so that the count of full turns survives.
    m_Pose = {m_Pose.position, m_Pose.angle + turn * kDegToRad};
    m_AngleSent = true;
    ShowTarget();
}

// At once; the next step brings the simulated body there.
void LiveBody::ShowTarget() {
    Show(m_Pose);
    for (LiveCollider* collider : m_Colliders) collider->Carry();
    if (m_Component.m_Type != BodyType::Static) return m_Simulation.Drive(*this);
    m_PositionSent = m_AngleSent = false; // it cannot push
    Put(m_Pose);
    // SetTransform wakes no neighbours, so what rests at the new place has to be woken by hand.
    for (LiveCollider* collider : m_Colliders) m_Simulation.WakeAround(collider->Bounds());
}

// Steps

void LiveBody::BeginStep() {
    if (IsDynamic() && !m_PositionSent) {
        m_Box->ApplyForceToCenter(ToBox(m_Component.m_Force), true);
        m_Box->ApplyTorque(m_Component.m_Torque, true);
    }
    // Cleared even when unused, so a force counts for one step and does not pile up behind a sent
    // move.
    m_Component.m_Force = {};
    m_Component.m_Torque = 0;
    if (m_PositionSent || m_AngleSent) Send();
}

// On its way it pushes what it meets, and nothing turns it aside.
void LiveBody::Send() {
    const Pose from = BoxPose();
    const Vector2 centre = FromBox(m_Box->GetLocalCenter());
    // Box2D's velocity is that of the centre of mass, not of the origin. A body with its centre at
    // (1, 0) that turns by 90 degrees on the spot needs the way (-1, 1), although its origin
    // stays.
    const Vector2 way = m_Pose.ToWorld(centre) - from.ToWorld(centre);
    // Keeps contacts from changing the turn, while a velocity set by hand still works. It also
    // resets the mass, so both branches below set that again.
    if (IsDynamic()) m_Box->SetFixedRotation(true);
    if (IsDynamic() && m_PositionSent) {
        b2MassData data;
        data.mass = kImmovable;
        data.center = ToBox(centre);
        data.I = 0;
        m_Box->SetMassData(&data);
        m_Box->SetGravityScale(0);
        m_Box->SetLinearDamping(0);
    } else if (IsDynamic()) {
        Weigh();
    }
    m_Box->SetAwake(true);
    if (m_PositionSent) m_Box->SetLinearVelocity(ToBox(way / Clock::kStepTime));
    m_Box->SetAngularVelocity(m_AngleSent ? (m_Pose.angle - from.angle) / Clock::kStepTime
                                          : m_Component.m_AngularVelocity * kDegToRad);
}

void LiveBody::Arrive() {
    Pose place = BoxPose();
    // Contacts and rounding may have kept the body short of its target, so the exact target
    // replaces what the step reached.
    if (m_PositionSent) place.position = m_Pose.position;
    if (m_AngleSent) place = {place.position, m_Pose.angle};
    // Needs the two flags, so they are cleared after it.
    ReadVelocities();
    m_PositionSent = m_AngleSent = false;
    Put(place);
    // Restores the mass, gravity, drag and free rotation that Send replaced.
    Apply();
}

void LiveBody::ReadVelocities() {
    // For bodies that are not dynamic the velocity is a setting, not a result. After a sent move
    // Box2D holds the speed of that move, which must not replace the component's own.
    if (!IsDynamic() || m_PositionSent) return;
    m_Component.m_Velocity = IsHeld() ? Vector2() : FromBox(m_Box->GetLinearVelocity());
    if (m_AngleSent) return;
    m_Component.m_AngularVelocity = IsHeld() ? 0 : m_Box->GetAngularVelocity() * kRadToDeg;
}

// Box2D moves nothing by more than 2 units and a quarter turn a step.
void LiveBody::CorrectHaste() {
    const Vector2 way = m_Component.m_Velocity * Clock::kStepTime;
    const float turn = m_Component.m_Freeze == BodyFreeze::None
                           ? m_Component.m_AngularVelocity * kDegToRad * Clock::kStepTime
                           : 0;
    // Held bodies go back to where they were. Others that are not dynamic go the full way: one due
    // to move 3 units would have been stopped at 2.
    if (IsHeld())
        Put(m_Pose);
    else if (!IsDynamic() &&
             (way.LengthSquared() > b2_maxTranslationSquared || std::abs(turn) > b2_maxRotation))
        m_Box->SetTransform(ToBox(m_Pose.position + way), m_Pose.angle + turn);
}

Pose LiveBody::BoxPose() const {
    Pose pose;
    const b2Transform& place = m_Box->GetTransform();
    pose.position = FromBox(place.p);
    // Box2D's angle counts full turns, which the cosine and sine alone would lose.
    pose.angle = m_Box->GetAngle();
    pose.cos = place.q.c;
    pose.sin = place.q.s;
    return pose;
}

void LiveBody::EndStep(uint32_t step) {
    // A body can be reached from several children as well, but is handled once a step.
    if (std::exchange(m_Step, step) == step) return;
    LiveBody* above = Above();
    // The parent goes first, as showing it moves this transform too. The changed version then
    // reveals that the body was carried.
    if (above) above->EndStep(step);
    const bool carried = above && m_Transform.Version() != m_Version;
    const bool awake = m_Box->IsAwake() && m_Component.m_Type != BodyType::Static;
    // A body that fell asleep in this step still takes part, as its last bit of way has to be
    // shown.
    m_TookPart = std::exchange(m_IsAwake, awake) || awake;
    if (!m_TookPart && !carried) return;

    // Taken before Arrive, which clears both flags.
    const bool arrives = m_PositionSent || m_AngleSent;
    if (arrives) {
        Arrive();
    } else {
        CorrectHaste();
        ReadVelocities();
    }
    const Pose now = BoxPose();
    // A dynamic body does not ride: it is shown again where Box2D has it, which undoes what its
    // parent did to its transform.
    if (carried && !IsDynamic() && !arrives) return RideAlong(now);
    if (SamePlace(now, m_Shown) && !carried) return;
    m_Pose = now;
    Show(now);
    for (LiveCollider* collider : m_Colliders) collider->Carry();
}

// A body that the laws of physics do not move goes where its parent takes it, and its own way on top.
void LiveBody::RideAlong(const Pose& now) {
    // Measured before Follow, which moves both m_Pose and the simulated body. If the parent takes
    // it from 0 to 1 and its own way is 0.2, it ends at 1.2.
    const Vector2 way = now.position - m_Pose.position;
    const float turn = now.angle - m_Pose.angle;
    Follow();
    if (way.x != 0 || way.y != 0 || turn != 0) {
        Put({m_Pose.position + way, m_Pose.angle + turn});
        Show(m_Pose);
    }
    for (LiveCollider* collider : m_Colliders) collider->Carry();
}

LiveBody* LiveBody::Above() const {
    // Passes over bodies that are not live, so a switched-off one in between does not break the
    // chain.
    for (Ref<RigidBody> body = m_Above; body; body = BodyAbove(body->GetTransform()))
        if (body->m_Live) return body->m_Live.get();
    return nullptr;
}

bool LiveBody::FindAbove() {
    const Ref<RigidBody> before = std::exchange(m_Above, BodyAbove(m_Transform));
    return before != m_Above;
}

// Between steps

void LiveBody::ShowBetween(float fraction) {
    if ((SamePlace(m_Before, m_Pose) && !WasShifted()) || OnlyRides()) return;
    // Plain interpolation suits the angle because full turns are counted: from 350 to 370 it
    // passes 360 instead of running back.
    Show({Lerp(m_Before.position, m_Pose.position, fraction), Lerp(m_Before.angle, m_Pose.angle, fraction)});
}

void LiveBody::ShowTruth() {
    if (!SamePlace(m_Shown, m_Pose) || WasShifted()) Show(m_Pose);
    // The next glide starts here. The local values are kept as well, so OnlyRides can tell whether
    // the body has moved against its parent since.
    m_Before = m_Pose;
    m_LocalBefore = m_Transform.LocalPosition();
    m_TurnBefore = m_Transform.LocalRotation();
}

// Its parent shows it on its way. Showing it there once more would shift it in its seat, step after step.
bool LiveBody::OnlyRides() const {
    return m_Above && !IsDynamic() && SameBits(m_Transform.LocalPosition(), m_LocalBefore) &&
           SameBits(m_Transform.LocalRotation(), m_TurnBefore);
}

// Something else wrote the transform of a dynamic body, such as a moving parent, so it must be
// shown again even if its pose is unchanged.
bool LiveBody::WasShifted() const { return IsDynamic() && m_Transform.Version() != m_Version; }

int LiveBody::Depth() const {
    const LiveBody* above = Above();
    // 0 without a live body above, 1 below one such body, and so on, so a parent's number is
    // smaller than its child's.
    return above ? above->Depth() + 1 : 0;
}

} // namespace engine::physics
