/*
 * Lets the player pick a checkpoint from a strip of pictures, with markers, a slider and side
 * steps to move it. The strip alone holds the selection: each control asks it to move, and
 * FollowStrip then sets the controls from what it really selected. Init builds items before
 * markers, as the markers are counted by them, and loads the pictures in a routine over several
 * frames.
 */
#include "game/ui/chapters/LoadUI.h"

#include "engine/animation/Animator.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiRect.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GlobalData.h"
#include "game/ui/chapters/ChapterSpriteCache.h"
#include "game/ui/chapters/LoadItem.h"
#include "game/ui/chapters/ReachedCheckPoints.h"
#include "game/ui/lists/QvUiScrollCtrl.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

COMPONENT_FIELDS(LoadUI) {
    FIELD(CkpNode, "CkpNode");
    FIELD(Left, "Left");
    FIELD(Right, "Right");
    FIELD(JoyStickThreshold, "JoyStickThreshold");
    FIELD(BtnPressingDelta, "BtnPressingDelta");
}

void LoadUI::OnGetComp() {
    UIBase::OnGetComp();
    m_chapterScroll = PartOf<QvTool::QvUiScrollCtrl>(*this, "Content/ChapterScroll");
    m_nodeScroll = PartOf<ScrollArea>(*this, "Content/NodeScroll");
    m_slider = PartOf<Slider>(*this, "Content/Slider");
}

void LoadUI::Init() {
    UIBase::Init();
    Get<Animator>()->Play("LoadUI in");
    ReachedCheckPoints reached = ReachedCheckPoints::FromSaves();
    // At least one item must exist, since the lines below index the list and Selected reads the
    // strip's item without a test.
    if (reached.ids.empty()) reached.ids = {Util::DataDefine::FirstCkpID};
    const int first = std::max(reached.saved, 0);
    InitChapters(reached.ids);
    InitNodes();
    m_chapterScroll->SetScrollToItem(m_items[size_t(first)]);
    FollowStrip();
    // Added only after the first scroll, so that opening plays no sound; FollowStrip is called by
    // hand for that reason.
    m_chapterScroll->onSelectItemChange.Add(Bind<&LoadUI::OnNodeChange>(*this));
    StartRoutine(LoadPictures(first));
}

void LoadUI::Uninit() {
    UIBase::Uninit();
    m_chapterScroll->onSelectItemChange.RemoveAll();
    // The markers stay for the next opening, and Init would add a second handler to any that kept
    // its first.
    for (const Ref<Toggle>& marker : m_ckpNodes) marker->Changed().RemoveAll();
    m_items.clear();
    // LoadPictures remembers the old item count, so it must not wake again once the items are
    // cleared.
    StopAllRoutines();
}

void LoadUI::OnDestroyed() {
    UIBase::OnDestroyed();
    if (ChapterSpriteCache::Exists()) ChapterSpriteCache::Instance().Uninit();
}

void LoadUI::InitChapters(const std::vector<int>& checkPoints) {
    m_chapterScroll->RemoveItems();
    m_items.clear();
    for (const auto& item : m_chapterScroll->CreateItems(int(checkPoints.size()))) {
        // The list's size serves as the index, because the item is added only afterwards.
        item.As<LoadItem>()->InitData(int(m_items.size()), checkPoints[m_items.size()]);
        m_items.push_back(item.As<LoadItem>());
    }
}

void LoadUI::InitNodes() {
    ShowCopies(m_ckpNodes, *CkpNode, m_nodeScroll->Content()->Object(), m_items.size());
    for (int i = 0; i < int(m_items.size()); ++i) {
        Toggle& marker = *m_ckpNodes[size_t(i)];
        PartOf<TextMesh>(marker, "Text")->SetText(std::to_string(i + 1));
        marker.Changed().Add({*this, [this, i](bool on) { OnMarker(i, on); }});
    }
    // The slider counts from 1 like the markers' labels, so its maximum is the number of items.
    // With one item there is nothing to slide.
    m_slider->SetMaximum(float(m_items.size()));
    m_slider->Object().SetActive(m_items.size() > 1);
}

// Those in sight at once, then one a frame.
Routine LoadUI::LoadPictures(int first) {
    const int count = int(m_items.size());
    for (const int i : {first, first - 1, first + 1})
        if (i >= 0 && i < count) m_items[size_t(i)]->SetPic();
    // With six items and first at 2, items 2, 1 and 3 come at once, then 4, 5 and finally 0, each
    // a frame later.
    for (const int step : {1, -1})
        for (int i = first + 2 * step; i >= 0 && i < count; i += step) {
            co_await EndOfFrame();
            m_items[size_t(i)]->SetPic();
        }
}

// The strip of pictures leads; markers and slider ask it to move, and then follow it.

int LoadUI::Selected() const { return m_chapterScroll->curShowItem().As<LoadItem>()->Order; }

void LoadUI::FollowStrip() {
    const int index = Selected(), last = int(m_items.size()) - 1;
    // Switching the marker on calls OnMarker, which returns because this index is the selected
    // one.
    m_ckpNodes[size_t(index)]->SetIsOn(true);
    // Remembering the value written here lets OnLateFrame tell the player's drag from the strip's
    // own movement.
    m_slider->SetValue(m_lastSliderValue = float(index + 1));
    m_nodeScroll->SetPosition({last > 0 ? float(index) / float(last) : 0, 1});
    LeftRight(index);
}

void LoadUI::LeftRight(int index) {
    Left->SetActive(index > 0);
    Right->SetActive(index + 1 < int(m_items.size()));
}

void LoadUI::OnNodeChange(Ref<QvTool::QvUiScrollItem>) {
    PlayUiSound(Util::UiAudioType::uiSetting);
    FollowStrip();
}

void LoadUI::OnMarker(int index, bool on) {
    // The marker being switched off reports as well and must not move the strip.
    if (!on || index == Selected()) return;
    m_chapterScroll->SetAndStickItem(m_items[size_t(index)], true);
    FollowStrip(); // a strip that still glides has refused
}

void LoadUI::OnFrame() {
    if (Util::GlobalData().ShowingMask) return; // a checkpoint is chosen
    UIBase::OnFrame();
    if (beClose() || IsCovered()) return;
    const int step = m_Steps.Next(JoyStickThreshold, BtnPressingDelta);
    if (step != 0) step > 0 ? m_chapterScroll->BtnNextItem() : m_chapterScroll->BtnPrevItem();
}

void LoadUI::OnLateFrame() {
    // After Uninit the items are gone, and a slider that still moves has nothing to select.
    if (m_items.empty() || m_slider->Value() == m_lastSliderValue) return;
    // A slider at 2.6 rounds to 3 and picks item 2; FollowStrip then puts it on the whole number
    // of the selected item. The value must not fall below 1, which stands for item 0.
    m_chapterScroll->SetScrollToItem(m_items[size_t(std::lround(m_slider->Value()) - 1)]);
    FollowStrip();
}

} // namespace game
