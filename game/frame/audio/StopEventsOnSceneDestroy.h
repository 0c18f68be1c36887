#pragma once

#include <vector>

#include "engine/sound/SoundSource.h"
#include "game/foundation/Names.h"

namespace game {

// Ends the sounds of its direct children with the room.
class StopEventsOnSceneDestroy final : public Component {
    COMPONENT(StopEventsOnSceneDestroy, Component)
protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<Ref<SoundSource>> sceneEvents;
};

} // namespace game
