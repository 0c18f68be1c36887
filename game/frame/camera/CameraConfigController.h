#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Keeps its children switched off until the game's camera is there, then switches on those that suit the
// device: "Phone" or "Pad", and all others.
class CameraConfigController final : public Component {
    COMPONENT(CameraConfigController, Component)
protected:
    void OnCreated() override;
    void OnStart() override;

private:
    void ActiveConfigs(); // once

    Ref<SceneObject> Phone, Pad;
    std::vector<Ref<SceneObject>> Other;
    bool _configActived = false;
};

} // namespace game
