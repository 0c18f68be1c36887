#pragma once

#include "engine/object/Component.h"
#include "engine/run/Tween.h"
#include "game/foundation/Names.h"

namespace game {

class LogoEntity;

// Shows the logos one after the other, then the start screen. The language of the start counts.
class LogoInitializer final : public Component {
    COMPONENT(LogoInitializer, Component)
public:
    void Show();

private:
    Tween Change(const Ref<LogoEntity>& logo, float to, float seconds) const;

    Ref<LogoEntity> ComLogo_en, ComLogo_cn; // of the company
    Ref<LogoEntity> SecondLogo;             // follows for Chinese players
    float ShowTime = 1;                     // s that a logo takes to come, and to go
};

} // namespace game
