#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

class LogoInitializer;

// Stands in the first scene: starts the game's services, then shows the logos.
class GameEntry final : public Component {
    COMPONENT(GameEntry, Component)
protected:
    void OnStart() override;

private:
    void OnServicesStarted();

    Ref<LogoInitializer> logoInit;
};

} // namespace game
