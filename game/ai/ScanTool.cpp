/*
 * Decides whether an enemy's light sees its target. DoScan aims a ray from the eye at the target
 * and wants three things at once: a collider tagged as the player within range, no obstacle before
 * the aim, and a direction inside the cone. The ray goes by tag, so it does not check that the
 * collider belongs to scanTarget.
 */
#include "game/ai/ScanTool.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Physics.h"
#include "game/ai/ZephAIConfig.h"

namespace game::Util::ScanTool {

constexpr float kChestHeight = 0.8f;

static bool Meets(std::string_view tag, Vector3 eye, Vector3 direction, float range, LayerMask layers) {
    return std::ranges::any_of(Physics::RayCastAll(Vector2(eye), Vector2(direction), range, layers),
                               [tag](const CastHit& hit) { return hit.collider->Object().Tag() == tag; });
}

bool MeetsPlayer(Vector3 eye, Vector3 direction, float range, LayerMask layers) {
    return Meets("Player", eye, direction, range, layers);
}

bool IsInCone(Vector3 direction, Vector3 axis, float fullAngle) {
    // The angle counts to either side of the axis: a full angle of 60 accepts up to 30, the edge
    // included.
    return fullAngle * 0.5 >= Angle(axis, direction);
}

bool DoScan(const SceneObject& scanTarget, Vector3 scanOri, Vector3 weaponDir, float weaponRange,
            float weaponAngle, LayerMask detectLayer, LayerMask obstacleLayer) {
    Vector3 aim = scanTarget.GetTransform().Position();
    if (scanOri.y > aim.y) aim.y += kChestHeight;
    const Vector3 direction = (aim - scanOri).Normalised();
    // The obstacle ray ends at the aim, not at the weapon's range. With the aim 5 away and a range
    // of 10, an obstacle at 7 hides nothing.
    return MeetsPlayer(scanOri, direction, weaponRange, detectLayer) &&
           !Meets("Obstacle", scanOri, direction, Distance(scanOri, aim), obstacleLayer) &&
           IsInCone(direction, weaponDir, weaponAngle);
}

bool DoScan(const SceneObject& scanTarget, const Transform& eye, const ZephAIConfig& config) {
    return DoScan(scanTarget, eye.Position(), eye.Up(), config.weaponRange, config.weaponAngle,
                  config.detectLayer, config.obstacleLayer);
}

} // namespace game::Util::ScanTool
