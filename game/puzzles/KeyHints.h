#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// A board's sign of what stick and keys do. A finger moves its parts directly, and sees no such sign.
class KeyHints final : public Component {
    COMPONENT(KeyHints, Component)
protected:
    void OnCreated() override;
    void OnEnabled() override { FollowDevice(); }

private:
    void FollowDevice();

    Ref<SceneObject> PadsOnly; // what only a pad's second stick does
};

} // namespace game
