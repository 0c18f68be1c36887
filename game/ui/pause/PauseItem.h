#pragma once

#include "engine/ui/Toggle.h"
#include "game/frame/texts/LocalizationGlyph.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/lists/QvUiScrollItem.h"

namespace game {

namespace Util {
// The pages of the pause menu, in order. The names are their classes, the numbers the text ids of their
// titles.
enum class PausePanel { SettingPanel = 10012, DocPanel, LanPanel, CreditsPanel, ControlPanel };
} // namespace Util

// The title of a page in the strip above the pages.
class PauseItem final : public QvTool::QvUiScrollItem {
    COMPONENT(PauseItem, QvTool::QvUiScrollItem)
public:
    void InitData(int index, Callback<void(int)> cb); // which gets the index when the item is switched on

    Ref<Toggle> toggle;

private:
    void ShowTitle(bool isOn);

    Ref<LocalizationText> TN;  // the title while it is off,
    Ref<LocalizationGlyph> TH; // and while it is on
};

} // namespace game
