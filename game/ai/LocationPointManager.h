#pragma once

#include <map>

#include "engine/object/Transform.h"
#include "game/foundation/Singleton.h"

namespace game {

// The points of the level that enemies go to, by id.
class LocationPointManager : public Singleton<LocationPointManager> {
public:
    void ClearData() { _points.clear(); }

private:
    std::map<int, Ref<Transform>> _points;
};

} // namespace game
