#pragma once

#include <vector>

#include "engine/ui/UiRect.h"
#include "game/characters/input/MyTouchButton.h"
#include "game/ui/hud/TouchLayout.h"
#include "game/ui/windows/UIBase.h"

namespace game {

// The touch controls, with a preview.
class CtrlUI final : public UIBase {
    COMPONENT(CtrlUI, UIBase)
public:
    void Init() override;
    void Close(float time) override;
    void SwitchVj(bool isOn);
    void SwitchDpadScale(int s); // wired to the buttons of the sizes

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    void ShowDpadScale();
    void ShowLayout();
    void ShowSkills();

    std::vector<Ref<SceneObject>> Scales; // marks of the sizes: three for phones, three for tablets
    Ref<SceneObject> Joystick, Arrows, TextNoPad, TextPad, magBtn, swapBtn;
    Ref<Transform> JsContent; // grows with the size
    Ref<UiRect> Dpad, Buttons;
    std::vector<Ref<SceneObject>> magT, swapT;
    Ref<Animator> anim;
    Ref<MyTouchButton> jbtn, tbtn;
    Ref<SceneObject> jMark, tMark; // of the one that is chosen
};

} // namespace game
