#pragma once

#include "engine/base/Layers.h"
#include "engine/base/Vector.h"
#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {
class ZephAIConfig;
}

// How an enemy's light sees.
namespace game::Util::ScanTool {

// Whether the target is in range, in the cone of this full angle around the axis, and behind nothing that is
// tagged "Obstacle". An eye above it looks at its chest, any other at its feet.
bool DoScan(const SceneObject& scanTarget, Vector3 scanOri, Vector3 weaponDir, float weaponRange,
            float weaponAngle, LayerMask detectLayer, LayerMask obstacleLayer);
bool DoScan(const SceneObject& scanTarget, const Transform& eye, const ZephAIConfig& config); // along its up

// Its parts, for who looks in another way.
bool MeetsPlayer(Vector3 eye, Vector3 direction, float range, LayerMask layers); // whatever is in front
bool IsInCone(Vector3 direction, Vector3 axis, float fullAngle);

} // namespace game::Util::ScanTool
