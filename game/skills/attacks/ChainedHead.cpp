/*
 * Moves the head of a chain out and home again. While it flies, OnStep homes in on the target and
 * lets Strike judge what lies on the way; the first result other than Null goes into hitState and
 * so ends the flight. Detach has to be matched by SetBackParent, after which ResetPos puts the
 * head on its origin.
 */
#include "game/skills/attacks/ChainedHead.h"

#include "engine/physics/Physics.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

constexpr Vector3 kChestHeight{0, 0.8f, 0};
constexpr float kPullBackShare = 0.5f;

COMPONENT_FIELDS(ChainedHead) {
    FIELD(parentTrans, "parentTrans");
    FIELD(origin, "origin");
    FIELD(prePos, "prePos");
    FIELD(hookPos, "hookPos");
    FIELD(mask, "mask");
}

// The flight

Vector3 ChainedHead::AimAt(const SceneObject& target) {
    return target.GetTransform().Position() + kChestHeight;
}

float ChainedHead::StepLength() const { return Speed * Clock::StepTime(); }

void ChainedHead::OnStep() {
    if (!IsFlying() || !target) return;
    const Vector3 from = GetTransform().Position(), way = AimAt(*target) - from;
    const Vector3 step = way.Normalised() * StepLength() + _dynamicGroundMove;
    GetTransform().SetPosition(from + step);
    // The ray starts at the place before the move and is as long as the step, so a fast head does
    // not jump over something thin.
    for (const CastHit& hit : Physics::RayCastAll(Vector2(from), Vector2(way), step.Length(), mask))
        if (StrikeAt(*hit.object)) return;
    if (StepLength() < way.Length()) return;
    // It has passed what it cannot strike, and would swing to and fro there for ever.
    if (target->Tag() != "AI" || !StrikeAt(*target)) hitState = HitState::Other;
}

bool ChainedHead::StrikeAt(SceneObject& object) {
    hitState = Strike(object);
    if (hitState == HitState::Null) return false;
    struck = object;
    return true;
}

void ChainedHead::PointAtTarget(bool isMirrored) {
    const Vector3 way = (AimAt(*target) - GetTransform().Position()).Normalised();
    // A mirrored head has its left side towards the target. With the target straight to the left,
    // way is (-1, 0) and right becomes (1, 0), so the head is not turned upside down.
    GetTransform().SetRight(isMirrored ? -way : way);
}

// Leaving its owner, and coming back

void ChainedHead::Detach() {
    GetTransform().SetParent(nullptr);
    KeepAcrossScenes(Object()); // as its owner's model is
}

void ChainedHead::SetBackParent() {
    // Without a parent nobody would take the head back, and Detach has kept it across scenes.
    if (!parentTrans) return Destroy(Object());
    GetTransform().SetParent(parentTrans);
    GetTransform().SetLocalScale(Vector3::One); // the owner may have turned round meanwhile
    Straighten();
}

void ChainedHead::ResetPos() {
    if (origin) GetTransform().SetPosition(origin->GetTransform().Position());
}

void ChainedHead::PullBack() {
    const Vector3 place = GetTransform().Position(), way = origin->GetTransform().Position() - place;
    // Capped at the way left, so it does not overshoot: at speed 20 and a frame of 0.02 s it moves
    // 0.2 units, or less when home is nearer.
    const float step = std::min(Speed * kPullBackShare * Clock::FrameTime(), way.Length());
    GetTransform().SetPosition(place + way.Normalised() * step);
}

bool ChainedHead::IsHome(float distanceSqr) const {
    return Vector2(origin->GetTransform().Position() - GetTransform().Position()).LengthSquared() <
           distanceSqr;
}

} // namespace game
