#pragma once

#include "game/ui/controls/KeyList.h"
#include "game/ui/windows/UISubBase.h"

namespace game {

// The controls: a page with the keys, and one for pads.
class ControlUI final : public UISubBase {
    COMPONENT(ControlUI, UISubBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;
    void SwitchPanel(bool isJs);
    void SwitchVibration();

protected:
    void OnFrame() override;
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    Ref<SceneObject> KeyBtn; // a row of the list
    int ResetTxtId = 0;
    Ref<Transform> m_keyPanel, m_jsPanel;
    Ref<MyTouchButton> m_keyBtn, m_jsBtn, m_resetBtn, m_vibBtn;
    Ref<SceneObject> m_vibCheck;
    KeyList m_Keys;
    bool m_vibrationOn = true;
};

} // namespace game
