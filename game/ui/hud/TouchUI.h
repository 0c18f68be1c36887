#pragma once

#include "engine/object/RoutineHandle.h"
#include "engine/run/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiGroup.h"
#include "game/ui/windows/UIBase.h"

namespace game {

// The pause, screenshot and control buttons of a running level: a corner that opens at a tap and closes by
// itself.
class TouchUI final : public UIBase {
    COMPONENT(TouchUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Show(bool show) override;
    void ShowPanel();
    void PauseGame();
    void OpenCtrlPanel();
    void OpenScreenPanel();

protected:
    void OnFrame() override;
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    Routine HideLater();
    void Fade(float pauseAlpha, float panelAlpha, Callback<void()> done = {});
    void Leave(bool hideTouchUI);

    float SelfHideTime = 3; // s
    Ref<SceneObject> sel;   // selected when this is shown
    Ref<Button> panelBtn, pauseBtn, capScreenBtn, ctrlPanelBtn;
    Ref<UiGroup> panelBtnCavas, btnPanelCavas, pauseBtnCavas;
    bool m_showed = false;
    Tween m_tween, m_tween1;
    RoutineHandle m_co;
};

} // namespace game
