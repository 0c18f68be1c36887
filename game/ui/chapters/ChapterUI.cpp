/*
 * Keeps a strip of checkpoint cells and a row of markers in step. A marker switched on, by touch,
 * by a click on a cell or by a side step, starts the strip scrolling. When the strip reports its
 * end, ScrollFinish makes that checkpoint current and redraws the cells. Cells count from 1,
 * markers and scroll lines from 0.
 */
#include "game/ui/chapters/ChapterUI.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiRect.h"
#include "game/frame/GlobalData.h"
#include "game/ui/chapters/ChapterItem.h"
#include "game/ui/chapters/ChapterSpriteCache.h"
#include "game/ui/chapters/ReachedCheckPoints.h"
#include "game/ui/lists/ScrollView.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

constexpr int kCachedPictures = 7;
constexpr float kStepThreshold = 0.5f, kStepInterval = 0.3f; // of a stick; s

COMPONENT_FIELDS(ChapterUI) {
    FIELD(CkpNode, "CkpNode");
    FIELD(ScrollSpd, "ScrollSpd");
}

void ChapterUI::OnGetComp() {
    UIBase::OnGetComp();
    m_view = PartOf<ScrollView>(*this, "Scroll View");
    m_ckpList = PartOf<ScrollArea>(*this, "CkpList");
}

void ChapterUI::Init() {
    UIBase::Init();
    ChapterSpriteCache::Instance().Init(kCachedPictures);
    InitAllCkpData();
    InitCkpList();
}

void ChapterUI::Uninit() {
    UIBase::Uninit();
    m_view->StopMovement();
    m_view->m_OnItemRender.RemoveAll();
    m_view->SetNumItems(0);
}

void ChapterUI::RegisterAllMessages() {
    UIBase::RegisterAllMessages();
    Messages::Add("MSG_SCROLL_FIN", Bind<&ChapterUI::ScrollFinish>(*this));
}

void ChapterUI::UnregisterAllMessages() {
    UIBase::UnregisterAllMessages();
    Messages::Remove("MSG_SCROLL_FIN", Bind<&ChapterUI::ScrollFinish>(*this));
    for (const Ref<Toggle>& marker : m_ckpNodes) marker->Changed().RemoveAll();
}

void ChapterUI::OnDestroyed() {
    UIBase::OnDestroyed();
    // Uninit leaves the pictures cached; they go here, with the window.
    if (ChapterSpriteCache::Exists()) ChapterSpriteCache::Instance().Uninit();
}

void ChapterUI::InitAllCkpData() {
    const ReachedCheckPoints reached = ReachedCheckPoints::FromSaves();
    m_savedCkps = reached.ids;
    m_curIndex = reached.saved + 1;
    m_view->m_OnItemRender.Add(Bind<&ChapterUI::RefreshCkpData>(*this));
    m_view->SetNumItems(int(m_savedCkps.size()) + 2);
    m_view->ScrollTo(std::max(reached.saved, 0), 0);
}

void ChapterUI::InitCkpList() {
    ShowCopies(m_ckpNodes, *CkpNode, m_ckpList->Content()->Object(), m_savedCkps.size());
    GoTo(std::max(m_curIndex - 1, 0));
    for (int i = 0; i < int(m_savedCkps.size()); ++i) {
        // Set before its handler is added, so that opening the window doesn't count as choosing a
        // marker.
        m_ckpNodes[size_t(i)]->SetIsOn(i == m_curIndex - 1);
        m_ckpNodes[size_t(i)]->Changed().Add({*this, [this, i](bool on) {
                                                  if (on) JumpToSpecCkp(i);
                                              }});
    }
}

void ChapterUI::RefreshCkpData(int index, Ref<Transform> item) {
    // RefreshData removes all click handlers, so the one below must be added after it. The current
    // cell is left out, as its click enters the level.
    item->Get<ChapterItem>()->RefreshData(index, m_curIndex, m_savedCkps);
    if (index == m_curIndex || index < 1 || index > int(m_savedCkps.size())) return;
    item->Get<Button>()->Clicked().Add(
        {*this, [this, index] { m_ckpNodes[size_t(index - 1)]->SetIsOn(true); }});
}

// The row of markers is longer than the screen, and keeps this one in its middle.
void ChapterUI::GoTo(int marker) {
    m_Goal = marker;
    const int last = int(m_savedCkps.size()) - 1;
    m_ckpList->StopMovement();
    // The position is a fraction: marker 1 of five gives 1/4. A single marker would divide by zero
    // and gets 0.
    m_ckpList->SetPosition({last > 0 ? float(marker) / float(last) : 0, 1});
}

void ChapterUI::JumpToSpecCkp(int i) {
    // Ends the circle between strip and markers: ScrollFinish calls GoTo before it switches the
    // marker on, so the marker's handler finds its goal reached and doesn't scroll again.
    if (i == m_Goal) return;
    GoTo(i);
    m_view->ScrollTo(i, ScrollSpd);
}

void ChapterUI::ScrollFinish(int line) {
    if (line < 0 || line >= int(m_savedCkps.size())) return;
    GoTo(line);
    m_ckpNodes[size_t(line)]->SetIsOn(true);
    // Sound and redraw are left out when the strip comes to rest where it was.
    if (std::exchange(m_curIndex, line + 1) == line + 1) return;
    PlayUiSound(Util::UiAudioType::uiSetting);
    m_view->RefreshList();
}

void ChapterUI::OnFrame() {
    if (Util::GlobalData().ShowingMask) return; // a checkpoint is chosen
    UIBase::OnFrame();
    if (beClose() || IsCovered()) return;
    // Counts from the goal, not from the current cell, so that a step during a scroll goes on from
    // where the strip is heading.
    const int next = m_Goal + m_Steps.Next(kStepThreshold, kStepInterval);
    if (next != m_Goal && next >= 0 && next < int(m_savedCkps.size()))
        m_ckpNodes[size_t(next)]->SetIsOn(true);
}

} // namespace game
