#pragma once

#include "game/ui/windows/UIBase.h"

namespace engine {
class ScrollArea;
}

namespace game {

class LocalizationGlyph;

// A document over the whole screen. It stands among the windows, so that it takes their input, but
// DocumentMgr opens it.
class DocumentScreen final : public UIBase {
    COMPONENT(DocumentScreen, UIBase)
public:
    // After the pause key is looked at: the press that closes it must not open or close the pause menu.
    static constexpr int FrameOrder = 1;

    using UIBase::Show;
    void Show(int id, Callback<void()> cb); // which comes when it closes
    void Close(float time) override;

protected:
    void OnFrame() override;
    bool ClosesByUse() const override { return true; }

private:
    float LatinFontSize = 36, OrientFontSize = 36, CyrillicFontSize = 36;
    float ScrollSpd = 1, JoyStickThreshold = 0.3f; // whole ways a second
    Ref<ScrollArea> Scroll;
    Ref<LocalizationGlyph> Content;
    Ref<SceneObject> sel;
    Callback<void()> m_cb;
};

} // namespace game
