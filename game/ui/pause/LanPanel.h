#pragma once

#include <vector>

#include "engine/ui/Toggle.h"
#include "game/ui/windows/UIPanel.h"

namespace game {

// The page of the languages: a toggle for each, in the order of GameSystemManager::SupportedLanguages.
class LanPanel final : public UIPanel {
    COMPONENT(LanPanel, UIPanel)
public:
    void OnGetComp() override;
    void Init() override;
    void SwitchLan(int index);

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    std::vector<Ref<Toggle>> m_btns;
};

} // namespace game
