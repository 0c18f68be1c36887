#pragma once

#include "game/ui/windows/UIBase.h"

namespace engine {
class ScrollArea;
}

namespace game {

class LocalizationGlyph;

// A document in a small window.
class DocumentPop final : public UIBase {
    COMPONENT(DocumentPop, UIBase)
public:
    using UIBase::Show;
    void Show(int id, Callback<void()> cb); // which comes when it closes
    void OnGetComp() override;
    void Uninit() override;
    void ReturnToParent() override {}

protected:
    void OnFrame() override;

private:
    int WestLanFontSize = 32, EastLanFontSize = 32;
    float ScrollSpd = 0.02f, JoyStickThreshold = 0.3f; // of the whole way, in a frame at full deflection
    Ref<ScrollArea> m_scroll;
    Ref<LocalizationGlyph> m_content;
    Callback<void()> m_cb;
};

} // namespace game
