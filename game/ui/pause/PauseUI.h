#pragma once

#include <map>

#include "engine/object/RoutineHandle.h"
#include "engine/run/Tween.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class Animator;
class PageScroller;
} // namespace engine

namespace game {

class SettingNode;

namespace QvTool {
class QvUiScrollCtrl;
class QvUiScrollItem;
} // namespace QvTool

namespace Util {
// The numbers are the text ids of the captions.
enum class MenuBtnType { Continue = 10001, Reset, Load, Control, Module, Controller, Achievement };
} // namespace Util

// The pause menu: a column of buttons, and beside it pages below a strip of their titles.
class PauseUI final : public UIBase {
    COMPONENT(PauseUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;
    void Show(bool show) override; // plays its way in, or out
    void ShowNoScroll() { Show(true); }
    void DoClose(); // plays its way out and lets the game go on

    void GoToPanel(int index);
    void DoSwitchAnim(Callback<void()> cb); // calls it behind a curtain; not while that is drawn already

protected:
    void OnFrame() override;
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    using MenuBtnType = Util::MenuBtnType;

    void MakeButtons();
    void InitPagi();
    void OnBtnClick(MenuBtnType type);
    void AskForRestart();
    template <class Window>
    Ref<Window> OpenChild();
    void SelectContinue();
    Routine SwitchAnim(Callback<void()> cb);

    void LoadNextPage();
    void FocusPage(int index);
    void OnPanelSelected();
    void OnPagiChanged(Ref<QvTool::QvUiScrollItem> item);
    void SwitchByShoulders();

    Ref<SceneObject> Btn; // the buttons are copies of it
    int ResetTxtId = 0;
    float SwitchDelta = 0; // s of real time between two turns of the page

    Ref<Animator> m_anim;
    Ref<PageScroller> m_panelScroll;
    Ref<QvTool::QvUiScrollCtrl> m_pagiScroll;
    Ref<SettingNode> m_Turner; // the frame of the strip: keys and its arrows turn the pages
    std::map<MenuBtnType, Ref<Button>> m_btns;
    std::vector<Ref<UIPanel>> m_Pages;            // those that are loaded so far
    double m_NextPageTime = 0, m_changeTimer = 0; // real time
    Tween m_Leaving;
    RoutineHandle m_Switching;
};

} // namespace game
