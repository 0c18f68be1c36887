/*
 * Builds the menu from a template button, a strip of titles and pages that load one by one, then
 * shows, hides and closes it. Titles, the arrows of m_Turner and the shoulder buttons all turn
 * pages through GoToPanel, which loads what is missing, scrolls, and lets FocusPage bring pages,
 * arrows and strip into line. A drag reaches FocusPage when the scroller settles. Clicks, shoulder
 * turns and DoClose act only while the menu is showing, and m_Leaving holds the delayed end of a
 * way out.
 */
#include "game/ui/pause/PauseUI.h"

#include "engine/animation/Animator.h"
#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Focus.h"
#include "engine/ui/PageScroller.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/store/SdkManager.h"
#include "game/frame/texts/LocalizedTexts.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/chapters/ChapterSpriteCache.h"
#include "game/ui/chapters/LoadUI.h"
#include "game/ui/controls/ControllerUI.h"
#include "game/ui/controls/CtrlUI.h"
#include "game/ui/hud/ModuleUI.h"
#include "game/ui/lists/QvUiScrollCtrl.h"
#include "game/ui/pause/PauseItem.h"
#include "game/ui/pause/SettingNode.h"
#include "game/ui/windows/ClosingTime.h"
#include "game/ui/windows/ConfirmPop.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

ENUM_NAMES(game::Util::MenuBtnType, 10001, 10007);

namespace game {

using Util::PausePanel;

constexpr float kWayOutTime = 0.25f;   // s
constexpr float kPauseKeepTime = 5;    // s in which the closed menu can be opened again
constexpr float kPageInterval = 0.1f;  // s between the loads of two pages
constexpr int kIconAboveText = 900000; // from a caption's id to that of its icon

static int PageCount() { return int(AllOf<PausePanel>().size()); }

COMPONENT_FIELDS(PauseUI) {
    FIELD(Btn, "Btn");
    FIELD(ResetTxtId, "ResetTxtId");
    FIELD(SwitchDelta, "SwitchDelta");
}

// Building

void PauseUI::OnGetComp() {
    UIBase::OnGetComp();
    m_anim = Get<Animator>();
    m_panelScroll = GetTransform().FindChild("SubPanel/Panels")->Get<PageScroller>();
    m_pagiScroll = GetTransform().FindChild("SubPanel/Pagination")->Get<QvTool::QvUiScrollCtrl>();
    m_Turner = GetTransform().FindChild("SubPanel/Turner")->Get<SettingNode>();
    // The buttons come first because InitPagi makes Continue the neighbour of m_Turner, and
    // LoadNextPage needs m_panelScroll from above.
    MakeButtons();
    InitPagi();
    LoadNextPage();
}

void PauseUI::MakeButtons() {
    SceneObject& column = GetTransform().FindChild("MainPanel/Buttons")->Object();
    for (const MenuBtnType type : AllOf<MenuBtnType>()) {
        SceneObject& made = Instantiate(*Btn, &column);
        made.SetName(std::to_string(int(type)));
        made.SetActive(true);
        m_btns[type] = made.Get<Button>();
        Util::ExtendTool::SetText(*m_btns[type], int(type));
        UiImage& icon = *made.GetTransform().FindChild("icon")->Get<UiImage>();
        // Captions and icons are numbered in step: Continue has the text 10001 and the icon
        // 910001.
        Util::ExtendTool::SetPic(icon, int(type) + kIconAboveText, "Sprites/MenuIcon/{0}", false);
    }
}

void PauseUI::InitPagi() {
    int index = 0;
    for (const auto& item : m_pagiScroll->CreateItems(PageCount()))
        item.As<PauseItem>()->InitData(index++, Bind<&PauseUI::GoToPanel>(*this));
    m_pagiScroll->onSelectItemChange.Add(Bind<&PauseUI::OnPagiChanged>(*this));
    m_Turner->SetStepAction({*this, [this](bool on) { GoToPanel(m_panelScroll->Target() + (on ? 1 : -1)); }});
    m_Turner->SetNeighbour(Vector2::Up, m_btns[MenuBtnType::Continue]);
}

void PauseUI::RegisterAllMessages() {
    for (const auto& [type, button] : m_btns)
        button->Clicked().Add({*this, [this, type = type] { OnBtnClick(type); }});
    m_panelScroll->Settled().Add(Bind<&PauseUI::OnPanelSelected>(*this));
}

void PauseUI::UnregisterAllMessages() {
    for (const auto& [type, button] : m_btns) button->Clicked().RemoveAll();
    m_panelScroll->Settled().RemoveAll();
}

// Coming and going

void PauseUI::Init() {
    UIBase::Init();
    const Ref<CharacterController> robot = Robot();
    // There may be no robot, and then the Module button is hidden.
    m_btns[MenuBtnType::Module]->Object().SetActive(robot && robot->IsZephCom(SkillType::Magnetic));
    m_btns[MenuBtnType::Controller]->Object().SetActive(Util::GlobalData().ControllerInUse());
    m_btns[MenuBtnType::Achievement]->Object().SetActive(SdkManager::Instance().HasAchievementUI());
    m_pagiScroll->SetScrollToItem(m_pagiScroll->GetItems().front());
    GoToPanel(0);
    // GoToPanel leaves the selection on m_Turner if it is there, so a menu that opens selects
    // Continue by itself.
    SelectContinue();
    Show(true);
}

void PauseUI::Uninit() {
    UIBase::Uninit();
    // Left alone, these two would still run their callbacks after the window has been shut down.
    m_Leaving.Kill();
    m_Switching.Stop();
    m_beShowing = false;
}

void PauseUI::Show(bool show) {
    // A way out that is still under way would otherwise switch the object off although the menu
    // has been shown again.
    m_Leaving.Kill();
    m_beShowing = show;
    if (show) Object().SetActive(true);
    m_anim->Play(show ? "PauseUI in" : "PauseUI out");
    if (!show)
        m_Leaving = AfterClosingAnimation(
            *this, [this] { Object().SetActive(false); }, kWayOutTime);
}

void PauseUI::DoClose() {
    if (!beShowing()) return;
    SelectContinue(); // on the way out, walking must not change a selected setting
    // Cleared before the animation ends, so that a second DoClose or a click on the way out does
    // nothing.
    m_beShowing = false;
    m_anim->Play("PauseUI out");
    // The game goes on at once, while the window closes only after the 0.25 s of its animation.
    GameSystemManager::Instance().PauseGame(false, true, true);
    m_Leaving = AfterClosingAnimation(
        *this, [this] { Close(kPauseKeepTime); }, kWayOutTime);
}

void PauseUI::DoSwitchAnim(Callback<void()> cb) {
    // A callback that comes while a switch is running is dropped, not kept for later.
    if (m_Switching.IsDone()) m_Switching = StartRoutine(SwitchAnim(std::move(cb)));
}

// cb runs 0.25 s after the start, when the first animation has had its time. The strip goes back
// to its first title 0.1 s later, and the whole takes 0.7 s.
Routine PauseUI::SwitchAnim(Callback<void()> cb) {
    m_anim->Play("PauseUI switch");
    co_await RealSeconds(0.25f);
    cb();
    co_await RealSeconds(0.1f);
    m_pagiScroll->SetScrollToItem(m_pagiScroll->GetItems().front());
    co_await RealSeconds(0.1f);
    // When the menu has begun to leave in the meantime, this animation would replace the one of
    // the way out.
    if (beShowing()) m_anim->Play("PauseUI switch back");
    co_await RealSeconds(0.25f);
}

// The buttons

void PauseUI::SelectContinue() { Focus::Select(m_btns[MenuBtnType::Continue]->Object()); }

template <class Window>
Ref<Window> PauseUI::OpenChild() {
    const Ref<Window> window = UIManager::Instance().LoadUI<Window>();
    // The menu hides only when the other window has loaded; otherwise the player would be left
    // with neither.
    if (window) Show(false);
    return window;
}

void PauseUI::OnBtnClick(MenuBtnType type) {
    if (!beShowing()) return; // on its way out
    // Set before the switch, because AskForRestart passes it on to the confirm window.
    UIManager::ParentBtn = m_btns[type]->Object();
    PlayUiSound(Util::UiAudioType::uiClick);
    switch (type) {
        case MenuBtnType::Continue:
            return DoClose();
        case MenuBtnType::Reset:
            return AskForRestart();
        case MenuBtnType::Load:
            return void(OpenChild<LoadUI>());
        case MenuBtnType::Control:
            return void(OpenChild<CtrlUI>());
        case MenuBtnType::Controller:
            return void(OpenChild<ControllerUI>());
        case MenuBtnType::Module:
            if (const Ref<ModuleUI> window = OpenChild<ModuleUI>()) window->DoInit(true, true);
            return;
        case MenuBtnType::Achievement:
            return SdkManager::Instance().ShowSdkAchievementUI();
    }
}

void PauseUI::AskForRestart() {
    const auto answer = [this](bool yes) {
        if (!yes) return;
        GameSystemManager::Instance().PauseGame(false, true, true);
        Close(kPauseKeepTime);
        // Captures nothing of this window, which has been told to close by the time the mask gets
        // the callback.
        const auto restart = [] { LevelManager::Instance().Restart(); };
        UIManager::Instance().ShowMask(true, restart, true);
    };
    ShowConfirmUI(ResetTxtId, {*this, answer}, 10101, 10102, UIManager::ParentBtn);
}

// The pages

void PauseUI::OnFrame() {
    // OnGetComp has loaded the first page; the other four follow here, at least 0.1 s apart.
    if (int(m_Pages.size()) < PageCount() && Clock::RealTime() >= m_NextPageTime) LoadNextPage();
    if (beShowing() && !IsCovered()) SwitchByShoulders();
}

// One after the other, so that the menu opens without a stop.
void PauseUI::LoadNextPage() {
    m_NextPageTime = Clock::RealTime() + kPageInterval;
    // The number of loaded pages is also the index of the next, which keeps m_Pages, the scroller
    // and PausePanel in the same order. Callers must not ask for more once all are loaded.
    const Ref<UIPanel> page = LoadPanel(NameOf(AllOf<PausePanel>()[m_Pages.size()]));
    m_panelScroll->Add(page->Object());
    m_Pages.push_back(page);
}

// A jump does not wait for the timed loading: with one page loaded, index 3 loads three more at
// once, since the scroller and FocusPage need the page to be there.
void PauseUI::GoToPanel(int index) {
    // A step up from the last page, 4, asks for 5 and ends here, so callers need not check the
    // ends themselves.
    if (index < 0 || index >= PageCount()) return;
    while (int(m_Pages.size()) <= index) LoadNextPage();
    m_panelScroll->GoTo(index);
    FocusPage(index);
    // A player who turns pages with m_Turner keeps it selected for the next turn. Anything else,
    // such as a row on the page just left, gives way to Continue.
    if (Focus::Selected() != &m_Turner->Object()) SelectContinue();
}

// A drag turns pages too.
void PauseUI::OnPanelSelected() { FocusPage(m_panelScroll->Target()); }

void PauseUI::FocusPage(int index) {
    for (int i = 0; i < int(m_Pages.size()); ++i)
        i == index ? m_Pages[size_t(i)]->GainFocus() : m_Pages[size_t(i)]->LostFocus();
    // Page 0 can only go up and page 4 only down.
    m_Turner->ShowLimits(index > 0, index + 1 < PageCount());
    m_pagiScroll->SetAndStickItem(m_pagiScroll->GetItems()[size_t(index)], false);
}

// A toggle that goes on runs the handler of PauseItem, which calls GoToPanel, so choosing a title
// by scrolling the strip turns the page as well.
void PauseUI::OnPagiChanged(Ref<QvTool::QvUiScrollItem> item) { item.As<PauseItem>()->toggle->SetIsOn(true); }

// On the keyboard they are Page Up and Page Down.
void PauseUI::SwitchByShoulders() {
    using InputModule::InputBtnType;
    InputModule::InputMgr& input = InputModule::InputMgr::Instance();
    // With both down in the same frame, right wins.
    const int step = input.GetButtonDown(InputBtnType::SwitchRight)  ? 1
                     : input.GetButtonDown(InputBtnType::SwitchLeft) ? -1
                                                                     : 0;
    // A press that comes too soon is lost, but it does not move the timer, so quick pressing still
    // turns a page every SwitchDelta seconds or so.
    if (step == 0 || Clock::RealTime() - m_changeTimer < SwitchDelta) return;
    m_changeTimer = Clock::RealTime();
    GoToPanel(m_panelScroll->Target() + step);
}

} // namespace game
