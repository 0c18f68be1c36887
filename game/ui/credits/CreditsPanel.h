/*
 * Declares a page that picks its text by language and scrolls it, with the sizes and speeds set
 * from its fields.
 */
#pragma once

#include "game/ui/windows/UIPanel.h"

namespace engine {
class ScrollArea;
}

namespace game {

class LocalizationGlyph;

// The page of the credits.
class CreditsPanel final : public UIPanel {
    COMPONENT(CreditsPanel, UIPanel)
public:
    void Init() override;
    void GainFocus() override;

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;
    void UpdateBehavior() override;

private:
    void SetContent();

    // The first is for both kinds of Chinese, the second for the English text.
    float cnFontSize = 32, enFontSize = 32;
    float ScrollSpd = 1, JoyStickThreshold = 0.3f; // whole ways a second
    Ref<ScrollArea> Scroll;
    Ref<LocalizationGlyph> Content;
};

} // namespace game
