#pragma once

#include <vector>

#include "engine/ui/Toggle.h"
#include "game/ui/windows/UIPanel.h"

namespace game {

enum class LanguageType;

// The page of the languages: a toggle for each, which bears its name.
class LanPanel final : public UIPanel {
    COMPONENT(LanPanel, UIPanel)
public:
    void OnGetComp() override;
    void Init() override;
    void SwitchLan(int index); // of the toggle

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    LanguageType LanguageAt(size_t index) const;

    std::vector<Ref<Toggle>> m_btns;
};

} // namespace game
