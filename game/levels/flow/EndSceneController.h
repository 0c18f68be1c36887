#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Stands in the scene "End": shows the credits, and then where the story goes on.
class EndSceneController final : public Component {
    COMPONENT(EndSceneController, Component)
protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void Leave();
};

} // namespace game
