/*
 * Builds one tab for each kind of document and fills a grid with the documents of the chosen kind.
 * OnGetComp makes the tabs, Init labels them and shows the first kind, and a tab that is switched
 * on leads through OnTab to ShowGenre. DocumentMgr supplies the counts and the found marks, and
 * DocBtn takes over from there.
 */
#include "game/ui/documents/DocPanel.h"

#include <fmt/format.h>

#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"
#include "engine/ui/Toggle.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/frame/texts/LocalizedTexts.h"
#include "game/ui/chapters/ChapterSpriteCache.h"
#include "game/ui/documents/DocBtn.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

COMPONENT_FIELDS(DocPanel) {
    FIELD(Gbtn, "Gbtn");
    FIELD(Dbtn, "Dbtn");
}

// The kind's number serves as the text id of its name, and the counts follow on a new line. With 1
// of 3 found, the 1 gets the unfinished colour and the /3 the tab's own; at 3 of 3 the first
// number changes to the complete colour.
static void Label(Toggle& tab, DocumentType type) {
    const int count = DocumentMgr::Instance().GetDocCount(type),
              total = DocumentMgr::Instance().GetDocTotal(type);
    // Both children get the text, since SetSelect later merely switches between them.
    for (const auto& [child, colour] : {std::pair("name", "#98E5FF"), {"name_h", "#FFFFFF"}})
        PartOf<LocalizationText>(tab, child)
            ->SetData(int(type), fmt::format("\n<color={}>{}</color><color={}>/{}</color>",
                                             count == total ? "#59FF26" : "#FC7125", count, colour, total));
}

static void SetSelect(Toggle& tab, DocumentType type, bool selected) {
    PartOf<Transform>(tab, "name")->Object().SetActive(!selected);
    PartOf<Transform>(tab, "name_h")->Object().SetActive(selected);
    // For the first kind this gives Sprites/DocIcon/12001_se when selected, else 12001_un.
    const std::string icon = fmt::format("Sprites/DocIcon/{}_{}", int(type), selected ? "se" : "un");
    PartOf<UiImage>(tab, "icon")->SetSprite(Resources::Load<Sprite>(icon));
}

void DocPanel::OnGetComp() {
    UIPanel::OnGetComp();
    m_docGrid = GetTransform().FindChild("bg/Docs")->Object();
    // Max is the end and gets no tab, so the kinds 12001 to 12005 make five.
    for (int type = int(DocumentType::Sir); type < int(DocumentType::Max); ++type) {
        SceneObject& tab = Instantiate(*Gbtn, &GetTransform().FindChild("bg/Genre")->Object());
        tab.SetName(std::to_string(type));
        tab.SetActive(true);
        m_genres[DocumentType(type)] = tab.Get<Toggle>();
    }
}

// The counts too: he may have found a document since the menu was last open.
void DocPanel::Init() {
    // A repeated call must not throw the player back to the first tab.
    if (Inited) return;
    UIPanel::Init();
    for (const auto& [type, tab] : m_genres) Label(*tab, type);
    ShowGenre(DocumentType::Sir);
}

void DocPanel::RegisterAllMessages() {
    for (const auto& [type, tab] : m_genres)
        tab->Changed().Add({*this, [this, type = type](bool on) { OnTab(type, on); }});
}

void DocPanel::UnregisterAllMessages() {
    for (const auto& [type, tab] : m_genres) tab->Changed().RemoveAll();
}

void DocPanel::OnDestroyed() {
    if (ChapterSpriteCache::Exists()) ChapterSpriteCache::Instance().Uninit();
}

void DocPanel::OnTab(DocumentType type, bool on) {
    // A tab that goes off reports here too and is ignored. The second test stops the change that
    // ShowGenre itself may cause with SetIsOn.
    if (!on || type == m_curType) return;
    PlayUiSound(Util::UiAudioType::uiClick);
    ShowGenre(type);
}

void DocPanel::ShowGenre(DocumentType type) {
    // Set before SetIsOn, so that OnTab already finds this kind current and does not call back
    // into ShowGenre.
    m_curType = type;
    m_genres[type]->SetIsOn(true);
    for (const auto& [each, tab] : m_genres) SetSelect(*tab, each, each == type);
    const DocumentMgr::Documents& documents = DocumentMgr::Instance().GetDocs(type);
    // Must come before the loop, which takes a button for each document by index. The map is
    // sorted, so the buttons follow the ids.
    ShowCopies(m_docBtns, *Dbtn, *m_docGrid, documents.size());
    size_t next = 0;
    for (const auto& [id, isFound] : documents) m_docBtns[next++]->InitData(id, isFound);
}

} // namespace game
