#pragma once

#include <string>

#include "engine/ui/UiImage.h"
#include "game/foundation/Names.h"

namespace game {

namespace Util {
enum class CiconType { Confirm, Quit, Left, Right, Interact, Lstick, Rstick, RstickUD };
}

// Shows the pad's button beside something, while a pad is connected.
class ControllerIcon final : public Component {
    COMPONENT(ControllerIcon, Component)
protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnInputChange();
    void SetIcon(); // once
    std::string GetIconName() const;

    Util::CiconType cType = Util::CiconType::Confirm;
    Ref<UiImage> m_img;
    bool m_iconSet = false;
};

} // namespace game
