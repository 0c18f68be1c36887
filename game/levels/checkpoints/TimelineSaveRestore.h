#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace engine {
class Timeline;
}

namespace game {

// A timeline that has been played: restoring it plays only its last tenth, and switches its targets on.
class TimelineSaveRestore final : public Component, public IRestoreBase {
    COMPONENT(TimelineSaveRestore, Component)
public:
    void RestoreToSavedStatus(int _lastStep) override;

private:
    Ref<Timeline> playable;
    Util::SendEvent send;
};

} // namespace game
