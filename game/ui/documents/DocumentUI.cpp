/*
 * Lists the documents of one category as buttons in a scroll area. DoInit fills the list anew from
 * DocumentMgr, and closing leads back to the submenu. The buttons are kept between fillings and
 * hidden in Uninit.
 */
#include "game/ui/documents/DocumentUI.h"

#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"
#include "game/ui/documents/DocumentBtn.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/lists/Scrolling.h"
#include "game/ui/start/SubMenuUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

constexpr float kListKeepTime = 5; // s until the closed window is destroyed

COMPONENT_FIELDS(DocumentUI) { FIELD(DocBtn, "DocBtn"); }

void DocumentUI::OnGetComp() {
    UIBase::OnGetComp();
    m_scroll = PartOf<ScrollArea>(*this, "Panel/Scroll View");
}

void DocumentUI::DoInit(int type) {
    // The type is the kind's number, so 12002 lists the sparks.
    const DocumentMgr::Documents& documents = DocumentMgr::Instance().GetDocs(DocumentType(type));
    // Provides a button for each document before the loop below indexes them.
    ShowCopies(m_docBtns, *DocBtn, m_scroll->Content()->Object(), documents.size());
    ScrollToTop(*m_scroll);
    size_t next = 0;
    for (const auto& [id, isFound] : documents) m_docBtns[next++]->InitData(id, isFound);
}

void DocumentUI::Uninit() {
    UIBase::Uninit();
    for (const Ref<DocumentBtn>& button : m_docBtns) button->Object().SetActive(false);
}

void DocumentUI::OnFrame() {
    // While a document is being read, the back press belongs to it and must not close the list
    // underneath.
    if (WantsBack() && !DocumentMgr::Instance().Showing) Close(kListKeepTime);
}

void DocumentUI::ReturnToParent() {
    const Ref<SubMenuUI> menu = UIManager::Instance().GetUI<SubMenuUI>();
    // With no submenu, or one that already shows, there is nothing to bring back and no sound is
    // played.
    if (!menu || menu->beShowing()) return;
    menu->Show(true);
    PlayUiSound(Util::UiAudioType::uiReturn);
}

} // namespace game
