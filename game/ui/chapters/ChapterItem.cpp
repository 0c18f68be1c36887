/*
 * Fills one cell of the chapter strip and restarts the level from it. RefreshData first empties
 * the cell, then fills it if its index belongs to a checkpoint, and makes only the current one
 * clickable. Other cells get their click from the window afterwards.
 */
#include "game/ui/chapters/ChapterItem.h"

#include "engine/object/Transform.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Focus.h"
#include "engine/ui/UiImage.h"
#include "game/frame/GlobalData.h"
#include "game/ui/chapters/ReachedCheckPoints.h"

namespace game {

COMPONENT_FIELDS(ChapterItem) {
    FIELD(NotCur, "NotCur");
    FIELD(Cur, "Cur");
    FIELD(Pic, "Pic");
    FIELD(txt, "txt");
}

void ChapterItem::RefreshData(int index, int curIndex, const std::vector<int>& ckps) {
    Button& button = *Get<Button>();
    // A cell is filled again and again, so handlers from its last use must go first, or one click
    // would run them too.
    button.Clicked().RemoveAll();
    Pic->SetColour(Colour::Clear);
    txt->SetText("");
    CloseCur();
    if (index < 1 || index > int(ckps.size())) return;

    m_isCurCkp = index == curIndex;
    m_ckpId = ckps[size_t(index - 1)];
    SetPicState();
    SetCurStatus();
    txt->SetText(CkpIdToName());
    if (!m_isCurCkp) return;
    button.Clicked().Add(Bind<&ChapterItem::EnterLevel>(*this));
    Focus::Select(Object());
}

void ChapterItem::CloseCur() {
    Cur->SetActive(false);
    for (const Ref<SceneObject>& decoration : NotCur) decoration->SetActive(false);
}

void ChapterItem::SetCurStatus() {
    Cur->SetActive(m_isCurCkp);
    for (const Ref<SceneObject>& decoration : NotCur) decoration->SetActive(!m_isCurCkp);
}

void ChapterItem::SetPicState() {
    // Without a picture the image stays clear, as RefreshData left it.
    if (!ShowCheckPointPicture(*Pic, m_ckpId)) return;
    Pic->SetColour(m_isCurCkp ? Colour::White : Colour{0.5f, 0.5f, 0.5f, 1});
    if (m_isCurCkp) GetTransform().MoveToLast();
}

std::string ChapterItem::CkpIdToName() const {
    if (!Util::GlobalData().IsDebug) return "";
    const std::string id = std::to_string(m_ckpId);
    // Takes digits by position: 102034 gives Chapter1_Scene20_Checkpoint4, skipping the second and
    // fifth. The id needs at least five digits, since substr throws when it starts beyond the end.
    return "Chapter" + id.substr(0, 1) + "_Scene" + id.substr(2, 2) + "_Checkpoint" + id.substr(5, 1);
}

void ChapterItem::EnterLevel() {
    if (CanRestartAt(m_ckpId)) RestartAt(m_ckpId);
}

} // namespace game
