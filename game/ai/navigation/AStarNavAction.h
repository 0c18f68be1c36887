#pragma once

#include "engine/navigation/PathCursor.h"
#include "game/ai/navigation/AbstractNavAction.h"

namespace engine {
class PathResult;
class Seeker;
} // namespace engine

namespace game {

// Flies after an object, around the walls of the room's NavArea. It gives up only when the object is gone.
class AStarNavAction final : public AbstractNavAction {
public:
    // dist is no square.
    AStarNavAction(Ref<SceneObject> target, float speed, float dist, Seeker& seeker, ZephAIBrain& brain,
                   Done callback);

    void Execute(float dt) override;
    void Stop() override;

    float remainingDistance() const; // infinite without a path
    Vector3 steeringTarget() const { return _interpolator.IsValid() ? _interpolator.Position() : Position(); }

private:
    void PathFinding(float dt);
    void OnPathComplete(const PathResult& path);
    void MoveOnPath(float dt);
    void Accelerate(Vector2 offset, float distanceToEnd, float dt);
    void End(bool arrived);

    Ref<SceneObject> _targetObj;
    float _navSpeed, _endReachedDistance;
    Ref<Seeker> _seeker;
    float _pathFindingTime = 0; // s since the last turn to ask
    PathCursor _interpolator;
    Vector2 _velocity2D;
};

} // namespace game
