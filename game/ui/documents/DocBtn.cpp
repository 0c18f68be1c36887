/*
 * Fills one button of the documents' page with a document and opens that document when it is
 * pressed. DocPanel calls InitData again whenever it fills its page, so a button may change from
 * one document to another.
 */
#include "game/ui/documents/DocBtn.h"

#include "engine/picture/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiImage.h"
#include "game/frame/texts/LocalizedTexts.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

constexpr int kNotFoundText = 12006;

COMPONENT_FIELDS(DocBtn) {}

void DocBtn::InitData(int id, bool acquired) {
    m_id = id;
    // Handlers of an earlier filling go first, else a button reused for a document not found would
    // keep one.
    Clicked().RemoveAll();
    SetInteractable(acquired);
    if (acquired) Clicked().Add(Bind<&DocBtn::ShowDoc>(*this));
    Util::ExtendTool::SetText(*this, acquired ? id : kNotFoundText);
    PartOf<UiImage>(*this, "icon")
        ->SetSprite(Resources::Load<Sprite>(acquired ? "Sprites/DocIcon/ac" : "Sprites/DocIcon/un"));
}

void DocBtn::ShowDoc() {
    // DocumentMgr gives the focus back to this object when the screen closes.
    UIManager::DocBtn = Object();
    DocumentMgr::Instance().ActiveDocScreen(m_id, true);
    PlayUiSound(Util::UiAudioType::uiClick);
}

} // namespace game
