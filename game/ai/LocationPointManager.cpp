/*
 * Maps ids to the transforms of points, which LocationPoint enters at its start and takes out when
 * it is destroyed. Lookups read the transform at the time of the call, so a point that has moved
 * gives its present position.
 */
#include "game/ai/LocationPointManager.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace game {

void LocationPointManager::AddPoint(int id, Transform& point) {
    if (Find(id)) return Log::Note(fmt::format("Already have point id {}", id));
    _points[id] = point;
}

void LocationPointManager::RemovePoint(int id) {
    if (!_points.erase(id)) Log::Warning(fmt::format("Not found point id {}", id));
}

Vector3 LocationPointManager::FindPosById(int id) const {
    if (const Ref<Transform> point = Find(id)) return point->Position();
    Log::Warning(fmt::format("Not found point {}", id));
    // The origin may also be a real point's place; FindTargetById tells the two cases apart.
    return {};
}

Ref<SceneObject> LocationPointManager::FindTargetById(int id) const {
    if (const Ref<Transform> point = Find(id)) return point->Object();
    Log::Warning(fmt::format("Not found point target {}", id));
    return {};
}

Ref<Transform> LocationPointManager::Find(int id) const {
    const auto found = _points.find(id);
    return found == _points.end() ? nullptr : found->second;
}

} // namespace game
