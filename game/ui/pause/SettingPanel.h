#pragma once

#include <array>

#include "game/ui/windows/UIPanel.h"

namespace game {

class SettingNode;
enum class SettingBtnType;

// The page with quality, frame rate and the two volumes. Each change acts at once and is saved.
class SettingPanel final : public UIPanel {
    COMPONENT(SettingPanel, UIPanel)
public:
    void OnGetComp() override;
    void Init() override;

protected:
    void UpdateBehavior() override;

private:
    void ChangeBtnSetting(SettingBtnType type, bool add);
    void ChangeQuality(bool add);
    void ShowRows();
    void ShowQuality();
    void ShowFrameRate();
    void ShowVolume(SettingBtnType type);
    SettingNode& Row(SettingBtnType type) const { return *m_btns[size_t(type)]; }

    std::array<Ref<SettingNode>, 4> m_btns; // by SettingBtnType
};

} // namespace game
