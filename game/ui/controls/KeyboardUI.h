/*
 * Declares a window that leaves the rows to KeyList and adds the reset button, the blocking of its
 * input and the way back to the menu.
 */
#pragma once

#include "game/ui/controls/KeyList.h"
#include "game/ui/windows/UIBase.h"

namespace game {

// The keys alone.
class KeyboardUI final : public UIBase {
    COMPONENT(KeyboardUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;
    void ReturnToParent() override;

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    void DoBlock(bool block); // in the next frame

    // The pattern that KeyList copies for its rows.
    Ref<SceneObject> KeyBtn;
    int ResetTxtId = 0;
    Ref<UiGroup> m_canvas;
    Ref<MyTouchButton> m_resetBtn;
    KeyList m_Keys;
};

} // namespace game
