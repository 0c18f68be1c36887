#pragma once

#include <string>

#include "engine/object/Callback.h"
#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// A load that waits its turn, for callers that keep a queue of their own.
struct AsyncLoadRequest {
    std::string ResPath;
    engine::Callback<void(Ref<SceneObject>)> Callback;
};

} // namespace game
