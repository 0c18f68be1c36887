/*
 * Places a point from its scene data and enters its transform with LocationPointManager at its
 * start, under pointId. Init has to come before that start, and pointId must stay the same
 * afterwards, or OnDestroyed will not find its own entry.
 */
#include "game/ai/LocationPoint.h"

#include <fmt/format.h>

#include "engine/type/Fields.h"
#include "game/ai/LocationPointManager.h"

namespace game {

COMPONENT_FIELDS(LocationPoint) {
    FIELD(targetAiId, "targetAiId");
    FIELD(pointIndex, "pointIndex");
    FIELD(pointId, "pointId");
    FIELD(aiGenre, "aiGenre");
}

void LocationPoint::Init(const AIScenePointInfo& point) {
    GetTransform().SetLocalPosition(point.Pos);
    pointId = point.Id;
    aiGenre = point.Genre;
    targetAiId = point.AiId;
    // A remainder by zero is undefined, so an AiId of 0 gets index 0.
    pointIndex = point.AiId == 0 ? 0 : point.Id % point.AiId;
    const char* kind = aiGenre == Util::AIGenre::Player ? "PlayerPoint" : "EnemyPoint";
    Object().SetName(fmt::format("{}_{}", kind, pointId));
}

AIScenePointInfo LocationPoint::Info() const {
    // Index 3 of AI 2 gives 203 for an enemy and 23 for the player.
    const int id = pointIndex + targetAiId * (aiGenre == Util::AIGenre::Player ? 10 : 100);
    return {GetTransform().LocalPosition(), targetAiId, id, aiGenre};
}

void LocationPoint::OnStart() { LocationPointManager::Instance().AddPoint(pointId, GetTransform()); }

// A twin that was refused must not take the first one's entry along.
void LocationPoint::OnDestroyed() {
    LocationPointManager& points = LocationPointManager::Instance();
    if (points.Holds(pointId, GetTransform())) points.RemovePoint(pointId);
}

} // namespace game
