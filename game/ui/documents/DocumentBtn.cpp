/*
 * Shows one document of the category list in one of three looks and opens it on a click. InitData
 * decides whether it is found, and the pointer events then switch between the normal and the
 * pressed look.
 */
#include "game/ui/documents/DocumentBtn.h"

#include "engine/type/Fields.h"
#include "engine/ui/UiGroup.h"
#include "game/frame/texts/LocalizedTexts.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

COMPONENT_FIELDS(DocumentBtn) {}

void DocumentBtn::InitData(int id, bool acquired) {
    m_id = id;
    // Before ShowLook, which reads it.
    m_acquired = acquired;
    Clicked().RemoveAll();
    ShowLook(false);
    // A document not found gets no handler, so a click on it opens nothing.
    if (!acquired) return;
    Util::ExtendTool::SetText(*this, id);
    Clicked().Add(Bind<&DocumentBtn::ShowDoc>(*this));
}

void DocumentBtn::ShowLook(bool isPressed) {
    // The bools become an alpha of 1 or 0, and exactly one of the three groups is visible. Without
    // a found document the press makes no difference.
    PartOf<UiGroup>(*this, "default")->SetAlpha(m_acquired && !isPressed);
    PartOf<UiGroup>(*this, "highLight")->SetAlpha(m_acquired && isPressed);
    PartOf<UiGroup>(*this, "disabled")->SetAlpha(!m_acquired);
}

void DocumentBtn::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    ShowLook(true);
}

void DocumentBtn::OnPointerUp(const PointerEvent& event) {
    Button::OnPointerUp(event);
    ShowLook(false);
}

void DocumentBtn::ShowDoc() {
    DocumentMgr::Instance().ActiveDocScreen(m_id, true);
    PlayUiSound(Util::UiAudioType::uiClick);
}

} // namespace game
