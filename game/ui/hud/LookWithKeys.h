#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Who plays with keys or a pad needs no buttons, only what stands on them: for him this part of the HUD has
// a size and a paleness of its own.
class LookWithKeys final : public Component {
    COMPONENT(LookWithKeys, Component)
protected:
    void OnEnabled() override { Follow(); }
    void OnFrame() override { Follow(); } // devices change at any time

private:
    void Follow() const;

    float Scale = 1, Alpha = 1;
};

} // namespace game
