/*
 * Senses the walls and the ground around a box with casts sized from its collider. GetModule must
 * run before the casts, because they need the collider and the half width it stores. Each cast
 * leaves its result in the shared "hit", apart from the search for other boxes, which fills
 * boxGround.
 */
#include "game/characters/senses/BoxDetection.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "engine/type/Fields.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kBoxWallReach = 1.0f / 30;
constexpr float kBoxWallThickness = 0.2f; // of the shape that is cast
constexpr float kMostSnapRoll = 10;       // degrees; a box that leans more is left to the physics

COMPONENT_FIELDS(BoxDetection) { FIELD(sy, "sy"); }

void BoxDetection::GetModule() {
    boxCollider = Get<BoxCollider>();
    width = boxCollider->Size().y;
    widthhalf = width * 0.5f;
}

// A trigger is no wall: that of a lift's deck reaches up to the cast.
bool BoxDetection::IsWall(Vector3 dir) {
    // For a size of 1 and sy of 0.7 the shape is 0.7 high, so it keeps 0.15 clear of each end and
    // does not take the floor for a wall.
    const Vector2 shape{kBoxWallThickness, boxCollider->Size().y * sy};
    hit = Physics::BoxCast(Position() + Turned(dir) * widthhalf, shape, rotateZ(), Vector2(dir),
                           kBoxWallReach, {LayerMgr::GroundMask(), false});
    return isWall = bool(hit);
}

bool BoxDetection::IsGround() {
    const Vector2 shape = boxCollider->Size() * sy, down = Turned(Vector3::Down) * widthhalf;
    IsBoxGround = false;
    hit = Physics::BoxCast(Position(), shape, rotateZ(), down, widthhalf, LayerMgr::GroundMask());
    if (hit) return true;

    // Reached only without solid ground. When there is ground the list keeps its former entries,
    // so read it only while IsBoxGround is true.
    boxGround.clear();
    for (const CastHit& below :
         Physics::BoxCastAll(Position() + down, shape, rotateZ(), down, m_StackReach, LayerMgr::BoxMask())) {
        const Ref<Transform> other = below.object->GetTransform();
        // The cast can meet this box itself, and another box more than once; neither may add an
        // entry.
        if (other != &GetTransform() && std::ranges::find(boxGround, other) == boxGround.end())
            boxGround.push_back(other);
    }
    return IsBoxGround = !boxGround.empty();
}

bool BoxDetection::IsGroundCentre() {
    // These lengths do not follow the size of the box: unrolled, the ray covers 0.75 to 1.25 below
    // its middle.
    hit = Physics::RayCast(Position() + Turned(Vector3::Down) * 0.75f, Vector2::Down, 0.5f,
                           LayerMgr::GroundMask());
    return bool(hit);
}

bool BoxDetection::AdsorptionGround() {
    if (std::abs(rotateZ()) >= kMostSnapRoll) return true;
    if (!Character().IsEnvironment(Environment::MovePlatform)) return false;
    hit = Physics::RayCast(Position(), Turned(Vector3::Down), 1, LayerMgr::GroundMask());
    // Half a width along the normal from the point puts the side of the box, not its middle, on
    // the surface.
    if (hit) GetTransform().SetPosition(hit.point + hit.normal * widthhalf);
    return bool(hit);
}

} // namespace game
