/*
 * Moves a trolley in two ways: by the hero's hands, and by itself when isAutoMove is set. In his
 * hands IsMove decides whether it may go, and Move tests what stands in front, shifts the trolley
 * and hands the same shift to its load. Otherwise OnStep brakes it before walls or rolls it, then
 * passes its velocity on to the load. Both ways share moveSpeed, curSpeed and the rigid body,
 * whose type IsMove switches. TrailerDetection answers the questions about walls and ground, and
 * RollingWheel turns the wheels from their position alone.
 */
#include "game/interactives/movables/TrailerInteractive.h"

#include <algorithm>
#include <numbers>

#include "engine/physics/CircleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/RobotsBody.h"

namespace game {

constexpr Vector2 kTrailerSize{4, 2};
constexpr float kTrailerWallReach = 4.0f / 7;
constexpr float kTrailerLookAhead = 3; // from its middle: when it is pulled, and when it coasts
// With curSpeed 1, moveSpeed 3 and a step of 0.02 s the way is 0.06: Move shifts the trolley by
// 0.0198 at once and gives it a velocity of 0.06 * 5 = 0.3.
constexpr float kTrailerStepShare = 0.33f, kTrailerVelocityFactor = 5;
constexpr float kDeckRays[] = {0, 1.2f, -1.2f}; // along the deck, in the order of trying
constexpr float kDeckRayReach = 0.5f, kFrontRayReach = 0.2f;
constexpr float kCoastingSpeed = 0.5f, kRollingSpeed = 0.1f, kStandingSpeed = 0.05f;
constexpr int kTugs = 4;
constexpr float kTugInterval = 0.08f; // s

COMPONENT_FIELDS(TrailerInteractive) {
    FIELD(rightIkPos, "rightIkPos");
    FIELD(leftIkPos, "leftIkPos");
    FIELD(baseIP, "baseIP");
    FIELD(isAutoMove, "isAutoMove");
    FIELD(AutoMoveR, "AutoMoveR");
    FIELD(AddSpeed, "AddSpeed");
    FIELD(MaxAddSpeed, "MaxAddSpeed");
    FIELD(moveSpeed, "moveSpeed");
    FIELD(isPullAndPush, "isPullAndPush");
}

void TrailerInteractive::GetModule() {
    const Ref<Transform> parent = GetTransform().Parent();
    Util::Physics2Dt::toIgnoreCollision2D(parent ? *parent : GetTransform());
    PullAndPushObj::GetModule();
    // A centre of mass half a unit below the middle makes it harder to tip over.
    Rig().SetCentreOfMass(Vector2(0, -0.5f));
    Util::ExtendTool::AddActivateEvent(*this, Bind<&TrailerInteractive::AutoMove>(*this));
}

void TrailerInteractive::ResetState() {
    // Tugs still due would set it moving again after the reset.
    if (m_Tugs) Timer::Instance().Remove(m_Tugs);
    // IsMove may have left the body kinematic.
    Rig().SetType(BodyType::Dynamic);
    PullAndPushObj::ResetState();
}

// The grip

bool TrailerInteractive::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) {
    if (!IsInit || !isPullAndPush || !PullAndPushObj::CanInteract(asker, action)) return false;
    const Ref<StateManager> states = asker ? asker->Character().m_StateManager : nullptr;
    // Nobody can grip it in the middle of a jump; an asker without a state manager is not held
    // back by this.
    return !states || !(states->IsIn(StateType::Jump) || states->IsIn(StateType::JumpBack) ||
                        states->IsIn(StateType::JumpFail));
}

Vector3 TrailerInteractive::GetInteractPos() {
    if (!zeph) return PullAndPushObj::GetInteractPos();
    const Quaternion roll = Senses().rotateZq();
    const bool isRight = zeph->Position().x >= Place().x;
    const Vector3 side = isRight ? Vector3::Right : Vector3::Left;
    // One unit of the offset turns with the trolley, baseIP stays level. On flat ground he stands
    // 1 + 1.2 = 2.2 from the middle.
    const Vector2 offset(roll * side + side * baseIP), origin = Place() + Vector2(0, -0.3f) + offset;
    const Vector2 down(isRight ? Vector3::Down : roll * Vector3::Down);
    if (const CastHit ground = Physics::BoxCast(origin, box, 0, down, 2.5f, LayerMgr::GroundMask()))
        return {ground.centroid.x, ground.point.y, 0}; // on level ground the point may be either corner
    // Without ground below he keeps his own height and stands up to 0.25 further out, at 2.45 in
    // the flat case.
    return {origin.x + Clamp(offset.x, -0.25f, 0.25f), zeph->Position().y, zeph->Position().z};
}

Vector3 TrailerInteractive::IkPos() {
    return (zephDetection->ItemRight() ? rightIkPos : leftIkPos)->Position();
}

bool TrailerInteractive::IsMove() {
    const bool wants = PullAndPushObj::IsMove();
    // When he pulls, the trolley comes towards him, against the way he faces. The ray runs 3 from
    // the middle and the trolley is 4 long, so the pull ends when a wall is within one unit of its
    // end, the room where he stands.
    const bool wouldSqueezeHim =
        wants && zephDetection->GetPull() &&
        Physics::RayCast(Place(), -Vector2(zeph->Dir()), kTrailerLookAhead, LayerMgr::GroundMask());
    // The answer also sets the body: kinematic while he would be squeezed, dynamic again on the
    // next call that finds room or no wish to move.
    Rig().SetType(wouldSqueezeHim ? BodyType::Kinematic : BodyType::Dynamic);
    if (wants && !wouldSqueezeHim) return true;
    Rig().SetVelocity({});
    return false;
}

void TrailerInteractive::Move() {
    curSpeed = GetInputMoveSpeed();
    // This comes before the way is worked out, because it may set moveSpeed to 0 and so stop this
    // very step.
    PushBox();
    const Vector3 way = curSpeed * (Clock::StepTime() * moveSpeed);
    GetTransform().Translate(way * kTrailerStepShare, Space::World);
    UpDirBox(Vector2(way) * kTrailerStepShare);
    Rig().SetVelocity(Vector2(way) * kTrailerVelocityFactor);
}

// Of what stands in front only a free box gives way.
void TrailerInteractive::PushBox() {
    const Vector3 ahead = GetInputMoveSpeed();
    // The handle away from him is the front when he pushes, and the ray from it follows the slope
    // of the trolley.
    const Vector2 farHandle((zephDetection->ItemRight() ? leftIkPos : rightIkPos)->Position());
    bool isBlocked = false;
    for (const CastHit& hit : Physics::RayCastAll(farHandle, Vector2(Senses().rotateZq() * ahead),
                                                  kFrontRayReach, LayerMgr::BoxMask())) {
        const Ref<PullAndPushObj> other = hit.object->Get<PullAndPushObj>();
        if (!other || other.Get() == this) continue;
        const bool isBox = other->PPObjType == PullAndPushObjType::Box;
        // A box is asked whether a wall stops it in that direction. The first box ends the search
        // and its answer counts; anything else that can be pushed or pulled blocks the way.
        isBlocked = !isBox || other->Senses().IsWall(ahead);
        if (isBox) break;
    }
    if (isBlocked) moveSpeed = 0;
}

void TrailerInteractive::CollideWall() {
    Rig().SetVelocity({});
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::boxCollide);
}

void TrailerInteractive::HangPull() {
    const auto tug = [this] {
        // The stick is read anew at each tug, and a tug does nothing once zephDetection is gone.
        if (zephDetection) Rig().SetVelocity(Vector2(GetInputMoveSpeed()) * HangPullSpeed);
    };
    // A new pull replaces the tugs still due, so two series do not overlap.
    if (m_Tugs) Timer::Instance().Remove(m_Tugs);
    m_Tugs = Timer::Adds(kTugInterval, kTugs, {*this, tug});
}

// What lies on it

std::vector<CastHit> TrailerInteractive::HitsOnDeck(float along) const {
    // The trolley is 2 high, so one unit up from its middle is the deck. Up and right are its own,
    // which keeps the rays on the deck when it stands on a slope.
    const Vector2 up(GetTransform().Up()), from = Place() + up + Vector2(GetTransform().Right()) * along;
    return Util::Physics2Dt::RaycastAllExcludeChild(GetTransform(), from, up, kDeckRayReach,
                                                    LayerMgr::BoxMask());
}

void TrailerInteractive::UpDirBox(Vector2 step) {
    std::vector<Ref<IFollow>> followers;
    for (const float along : kDeckRays) {
        // One thing can be hit through several colliders; it is listed once, else it would be
        // shifted twice in a step.
        for (const CastHit& hit : HitsOnDeck(along))
            if (const auto one = hit.object->Get<IFollow>(); one && std::ranges::count(followers, one) == 0)
                followers.push_back(one);
        // The rays at the sides are needed just when nothing lies on the middle.
        if (!followers.empty()) break;
    }
    for (const Ref<IFollow>& follower : followers) follower->Follow(GetTransform(), step);
}

void TrailerInteractive::UpDirBoxFixedUpdate() const {
    if (Rig().Velocity().Length() <= kRollingSpeed) return;
    // The last hit of the first ray that ends on a body gets the velocity, and the search stops
    // there.
    for (const float along : kDeckRays)
        if (const auto hits = HitsOnDeck(along); !hits.empty() && hits.back().body)
            return hits.back().body->SetVelocity(Rig().Velocity());
}

// By itself

void TrailerInteractive::OnStep() {
    if (!IsInit) return;
    IgnoreRobotsBody(*this);
    // The order matters: Roll overrides the braking with its own velocity, and the load is given
    // what finally results.
    StopBeforeWall();
    if (isAutoMove) Roll();
    UpDirBoxFixedUpdate();
}

void TrailerInteractive::StopBeforeWall() const {
    const Vector2 velocity = Rig().Velocity();
    const bool isHeld = executeType != PullAndPushType::Idle;
    // This brakes a free trolley on the ground. One that is held answers to IsMove, and one in the
    // air keeps its velocity.
    if (isHeld || std::abs(velocity.x) <= kCoastingSpeed || !Senses().IsGround()) return;
    if (Physics::RayCast(Place(), velocity, kTrailerLookAhead, LayerMgr::GroundMask())) Rig().SetVelocity({});
}

void TrailerInteractive::Roll() {
    const Vector3 ahead = AutoMoveR ? Vector3::Right : Vector3::Left;
    const bool isBlocked = Senses().IsWall(ahead);
    curSpeed = isBlocked ? Vector3::Zero : ahead;
    // The factor grows by AddSpeed a second, so from 0 it reaches 5 after about 1.7 s at 3. A wall
    // throws it back to 0.1, and the trolley gathers speed afresh when the way is free.
    curAddSpeed =
        isBlocked ? 0.1f : Clamp(curAddSpeed + Clock::StepTime() * AddSpeed, -MaxAddSpeed, MaxAddSpeed);
    Rig().SetVelocity(Vector2(curSpeed) * (moveSpeed * Clock::StepTime() * curAddSpeed));
}

// Its front is on the left, unless it is mirrored.
void TrailerInteractive::OnFrame() {
    if (!IsInit) return;
    const float speed = Rig().Velocity().x;
    // Unmirrored, a speed of -1 gives false == false, which is forward; mirrored, the same speed
    // is backward.
    const bool isForward = (speed > 0) == (GetTransform().LocalScale().x < 0);
    if (std::abs(speed) > kRollingSpeed)
        SetRollingSound(isForward ? Util::ObjectAudioType::cartForwardMove
                                  : Util::ObjectAudioType::cartBackwardMove);
    // Between 0.05 and 0.1 the sound stays as it is, so a speed that wavers around one limit does
    // not switch it on and off.
    if (std::abs(speed) < kStandingSpeed) SetRollingSound({});
}

void TrailerInteractive::SetRollingSound(std::optional<Util::ObjectAudioType> sound) {
    if (sound == m_Rolling) return;
    // The old sound is stopped before the new one starts, so forward and backward do not play
    // together.
    if (m_Rolling) Util::AudioTool::Instance().PostSound(Object(), *m_Rolling, false);
    if (sound) Util::AudioTool::Instance().PostSound(Object(), *sound);
    m_Rolling = sound;
}

// Its senses and wheels

COMPONENT_FIELDS(TrailerDetection) {
    FIELD(L, "L");
    FIELD(R, "R");
}

bool TrailerDetection::IsWall(Vector3 dir) {
    const Hits hits = Physics::BoxCastAll(Position(), kTrailerSize, GetTransform().EulerAngles().z,
                                          Vector2(dir), kTrailerWallReach, LayerMgr::GroundMask());
    // Colliders below this object in the hierarchy are its own and do not count as walls.
    return std::ranges::any_of(
        hits, [&](const CastHit& wall) { return !wall.object->GetTransform().IsBelow(GetTransform()); });
}

bool TrailerDetection::IsGround() {
    const auto stands = [](const CircleCollider& wheel) {
        return Physics::RayCast(Vector2(wheel.GetTransform().Position()), Vector2::Down, 1,
                                LayerMgr::GroundMask());
    };
    // One wheel on the ground is enough, so a trolley halfway over an edge still counts as
    // standing.
    return !L || !R || stands(*L) || stands(*R);
}

COMPONENT_FIELDS(RollingWheel) { FIELD(m_Radius, "Radius"); }

void RollingWheel::OnLateFrame() {
    if (m_Radius <= 0) return;
    // The angle follows from the place itself, so no error adds up. With a radius of 0.5 the rim
    // is 3.14 long: at x = 1.57 the wheel has made half a turn, -180 degrees.
    const float turns = GetTransform().Position().x / (2 * std::numbers::pi_v<float> * m_Radius);
    GetTransform().SetEulerAngles({0, 0, -360 * turns});
}

} // namespace game
