/*
 * Shows a document's text in a small window, scrolls it by the second stick and tells the caller
 * when it closes. OnGetComp must find the scroll area and text before Show fills them; Uninit then
 * runs the callback that Show stored.
 */
#include "game/ui/documents/DocumentPop.h"

#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/texts/LocalizationGlyph.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/lists/Scrolling.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

COMPONENT_FIELDS(DocumentPop) {
    FIELD(WestLanFontSize, "WestLanFontSize");
    FIELD(EastLanFontSize, "EastLanFontSize");
    FIELD(ScrollSpd, "ScrollSpd");
    FIELD(JoyStickThreshold, "JoyStickThreshold");
}

void DocumentPop::OnGetComp() {
    UIBase::OnGetComp();
    m_scroll = PartOf<ScrollArea>(*this, "Panel/Scroll View");
    m_content = PartOf<LocalizationGlyph>(*m_scroll, "Viewport/Content");
}

void DocumentPop::Show(int id, Callback<void()> cb) {
    const bool isEastern = Util::GlobalData().CurLanGenre == LanGenre::Orient;
    m_content->SetData(DocumentMgr::TextOf(id));
    m_content->SetFontSize(float(isEastern ? EastLanFontSize : WestLanFontSize));
    m_cb = std::move(cb);
    ScrollToTop(*m_scroll);
}

void DocumentPop::Uninit() {
    UIBase::Uninit();
    // Emptied before the call, so a second Uninit does not run it again and the callback may set a
    // new one.
    if (const Callback<void()> closed = std::exchange(m_cb, {})) closed();
}

void DocumentPop::OnFrame() {
    UIBase::OnFrame();
    const float y = SecondStickY();
    // Below the threshold the stick counts as at rest. A deflection of 0.5 moves 0.5 * 0.02 = 0.01
    // of the way each frame.
    if (std::abs(y) >= JoyStickThreshold) ScrollUpBy(*m_scroll, y * ScrollSpd);
}

} // namespace game
