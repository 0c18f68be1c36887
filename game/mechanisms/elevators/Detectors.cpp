/*
 * Stops a moving lift whose way up is blocked, and finds walls at an object's side. The trigger
 * handlers remember a player's body and a box, and each frame while the motor is moving rays go up
 * from these and from the lift itself. The first blocked frame pauses the motor and may crush the
 * player, and the first clear one lets it continue. The wall search runs separately in each step
 * and leaves its result in a public flag.
 */
#include "game/mechanisms/elevators/Detectors.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/motor/CharacterBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/platforms/MovePlatformCurveMotor.h"

namespace game {

// The first two are added to the height of what is measured; the third is the whole length of the
// floor's rays.
constexpr float kRoomOverHead = 0.2f, kRoomOverBox = 0.1f, kRoomOverFloor = 0.3f;

COMPONENT_FIELDS(CollisionAvoidComp) {
    FIELD(mask, "mask");
    FIELD(motor, "motor");
    FIELD(width, "width");
}

void CollisionAvoidComp::OnTriggerEnter(Collider& other) {
    if (other.Object().Layer() == LayerMgr::Box()) _boxCollider = other.Get<BoxCollider>();
    if (other.Object().Tag() != "Player") return;
    _body2D = other.Get<CharacterBody2D>();
    // The collider may sit on a child of the player, so the body is looked for on the parents too.
    if (!_body2D) _body2D = other.Object().GetOnParent<CharacterBody2D>();
}

void CollisionAvoidComp::OnTriggerExit(Collider& other) {
    if (other.Object().Layer() == LayerMgr::Box()) _boxCollider = nullptr;
    if (other.Object().Tag() == "Player") _body2D = nullptr;
}

void CollisionAvoidComp::OnFrame() {
    if (!motor->StartMoving) return;
    // Kept in a variable because it also decides, further down, whether the player is what got
    // squeezed.
    const bool squeezesPlayer = PlayerDetect();
    if (!squeezesPlayer && !BoxDetect() && !floorDetect()) {
        // Continues only after a pause made here, so a motor that something else paused is left
        // alone.
        if (std::exchange(_isPause, false)) motor->Continue();
        return;
    }
    // The crush test below therefore runs only in the frame in which the pause begins.
    if (_isPause) return;
    PauseMotor();
    const Ref<CharacterController> robot = squeezesPlayer ? _body2D->Get<CharacterController>() : nullptr;
    // A robot in the air is spared, as nothing presses it from below.
    if (robot && robot->m_Motor2D->IsGrounded()) robot->Die(DieType::Press);
}

void CollisionAvoidComp::PauseMotor() {
    debug::log("stop");
    motor->Pause();
    _isPause = true;
}

static bool IsTaggedObstacle(const CastHit& hit) { return hit && hit.collider->Object().Tag() == "Obstacle"; }

// Looks at every hit along the ray, so an untagged collider in front does not hide an obstacle
// behind it.
bool CollisionAvoidComp::MeetsObstacle(Vector2 from, Vector2 up, float length) const {
    return std::ranges::any_of(Physics::RayCastAll(from, up, length, mask), IsTaggedObstacle);
}

bool CollisionAvoidComp::PlayerDetect() const {
    if (!_body2D) return false;
    const Transform& body = _body2D->GetTransform();
    return MeetsObstacle(Vector2(body.Position()), Vector2(body.Up()), _body2D->height + kRoomOverHead);
}

bool CollisionAvoidComp::BoxDetect() const {
    if (!_boxCollider) return false;
    return IsTaggedObstacle(Physics::RayCast(Vector2(_boxCollider->GetTransform().Position()), Vector2::Up,
                                             kRoomOverBox + _boxCollider->Size().y / 2, mask));
}

bool CollisionAvoidComp::floorDetect() const {
    const Vector2 middle(GetTransform().Position()), up(GetTransform().Up());
    for (const float side : {0.0f, -width / 2, width / 2})
        if (MeetsObstacle(middle + Vector2(side, 0), up, kRoomOverFloor)) return true;
    return false;
}

COMPONENT_FIELDS(WallDetector) {
    FIELD(isRayCastRight, "isRayCastRight");
    FIELD(rayLength, "rayLength");
    FIELD(detectMask, "detectMask");
    FIELD(zephSpring, "zephSpring");
    FIELD(originalOffset, "originalOffset");
    FIELD(rayResolution, "rayResolution");
}

void WallDetector::OnStep() {
    const Transform& own = GetTransform();
    // One ray more than the steps needed, so both ends are covered: height 1 at resolution 0.4
    // gives 4 rays, at 0, 0.4, 0.8 and 1.2. A resolution of zero would divide by zero, so it gives
    // none.
    const int extraRays =
        zephSpring && rayResolution > 0 ? int(std::ceil(zephSpring->GetHeight() / rayResolution)) + 1 : 0;
    bool hasWall = Finds(own.Position());
    for (int k = 0; k < extraRays && !hasWall; ++k)
        hasWall =
            Finds(own.Position() + own.DirectionToWorld(originalOffset + Vector3(0, rayResolution * k, 0)));
    (isRayCastRight ? hasRightWall : hasLeftWall) = hasWall;
}

bool WallDetector::Finds(Vector3 from) const {
    const Vector2 right(GetTransform().Right());
    const CastHit wall =
        Physics::RayCast(Vector2(from), isRayCastRight ? right : -right, rayLength, detectMask);
    if (wall) debug::log(isRayCastRight ? "Has Right wall" : "Has left wall", wall.collider->Object().Name());
    return bool(wall);
}

} // namespace game
