#pragma once

#include <map>

#include "engine/object/Transform.h"
#include "game/foundation/Singleton.h"

namespace game {

// The points of the level that enemies and the scripted robot go to, by id.
class LocationPointManager : public Singleton<LocationPointManager> {
public:
    void AddPoint(int id, Transform& point); // of two with one id the first counts
    void RemovePoint(int id);
    bool Holds(int id, const Transform& point) const { return Find(id) == &point; }
    void ClearData() { _points.clear(); }

    // An unknown id is worth a warning, and gives the origin or nothing.
    Vector3 FindPosById(int id) const;
    Ref<SceneObject> FindTargetById(int id) const;

private:
    Ref<Transform> Find(int id) const;

    std::map<int, Ref<Transform>> _points;
};

} // namespace game
