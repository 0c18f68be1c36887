/*
 * Shows a preview of the touch controls and changes it along with the settings. Init lays the
 * preview out for a phone or a tablet, marks the stored choices and hides the buttons of skills
 * that the hero lacks. Presses go to TouchLayout first and the preview is then drawn from what is
 * stored. Close may also have to end the pause of the game.
 */
#include "game/ui/controls/CtrlUI.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;

COMPONENT_FIELDS(CtrlUI) {
    FIELD(Scales, "Scales");
    FIELD(Joystick, "Joystick");
    FIELD(JsContent, "JsContent");
    FIELD(Arrows, "Arrows");
    FIELD(Dpad, "Dpad");
    FIELD(Buttons, "Buttons");
    FIELD(TextNoPad, "TextNoPad");
    FIELD(TextPad, "TextPad");
    FIELD(magBtn, "magBtn");
    FIELD(swapBtn, "swapBtn");
    FIELD(magT, "magT");
    FIELD(swapT, "swapT");
    FIELD(anim, "anim");
    FIELD(jbtn, "jbtn");
    FIELD(tbtn, "tbtn");
    FIELD(jMark, "jMark");
    FIELD(tMark, "tMark");
    CALL(SwitchDpadScale);
}

void CtrlUI::Init() {
    UIBase::Init();
    const bool isPad = GlobalData().IsPad;
    if (anim) anim->Play("LoadUI in");
    ShowDpadScale();
    // The focus starts on the choice that is in force.
    Focus::Select((GlobalData().IsDpadOn ? jbtn : tbtn)->Object());
    ShowLayout();
    Buttons->Object().SetActive(true);
    TextNoPad->SetActive(!isPad);
    TextPad->SetActive(isPad);
    Dpad->SetAnchoredPosition(Vector2(isPad ? DataDefine::DpadPos_Pad : DataDefine::DpadPos_NoPad));
    // Phones get the buttons at 1.2 times the size, tablets at their own.
    Buttons->GetTransform().SetLocalScale(Vector3(1, 1, 1) * (isPad ? 1.0f : 1.2f));
    ShowSkills();
}

void CtrlUI::ShowSkills() {
    // There may be no hero, as when no level runs; both skill buttons are then hidden with their
    // texts.
    const Ref<CharacterController> robot = Robot();
    const auto show = [](const Ref<SceneObject>& button, const std::vector<Ref<SceneObject>>& texts,
                         bool has) {
        button->SetActive(has);
        for (const Ref<SceneObject>& text : texts) text->SetActive(has);
    };
    show(magBtn, magT, robot && robot->IsZephCom(SkillType::Magnetic));
    show(swapBtn, swapT, robot && robot->IsZephCom(SkillType::Exchange));
}

void CtrlUI::RegisterAllMessages() {
    UIBase::RegisterAllMessages();
    jbtn->ButtonPressedFirstTime.Add({Ref<Referable>(*this), [this] { SwitchVj(true); }});
    tbtn->ButtonPressedFirstTime.Add({Ref<Referable>(*this), [this] { SwitchVj(false); }});
}

void CtrlUI::UnregisterAllMessages() {
    UIBase::UnregisterAllMessages();
    jbtn->ButtonPressedFirstTime.RemoveAll();
    tbtn->ButtonPressedFirstTime.RemoveAll();
}

void CtrlUI::ShowLayout() {
    // The two loops use opposite conditions, so one control and its mark show while the other pair
    // is hidden.
    for (const Ref<SceneObject>& part : {Joystick, jMark}) part->SetActive(GlobalData().IsDpadOn);
    for (const Ref<SceneObject>& part : {Arrows, tMark}) part->SetActive(!GlobalData().IsDpadOn);
}

void CtrlUI::SwitchVj(bool isOn) {
    if (TouchLayout::Choose(isOn)) ShowLayout();
}

void CtrlUI::SwitchDpadScale(int s) {
    // The number comes from the wiring of the buttons, so it is checked before it is cast to one
    // of the three sizes.
    if (s < 0 || s > 2) return;
    TouchLayout::SetScale(Util::DpadScale(s));
    ShowDpadScale();
}

void CtrlUI::ShowDpadScale() {
    const Util::DpadScale scale = TouchLayout::Scale();
    JsContent->SetLocalScale(Vector3(1, 1, 1) * TouchLayout::Factor(scale));
    // Scales holds the phone marks at 0 to 2 and the tablet marks at 3 to 5: size 1 on a tablet is
    // 1 + 3 = 4.
    const size_t shown = size_t(scale) + (GlobalData().IsPad ? 3 : 0);
    for (size_t i = 0; i < Scales.size(); ++i) Scales[i]->SetActive(i == shown);
}

// Opened from the HUD it has paused the game itself.
void CtrlUI::Close(float time) {
    // Asked before the base closes the window, since afterwards the answer could no longer tell a
    // first Close from a repeated one.
    const bool wasOpen = !beClose();
    UIBase::Close(time);
    GameSystemManager& system = GameSystemManager::Instance();
    // While the pause menu exists the pause belongs to it, and the game stays paused on return.
    if (wasOpen && system.IsPause && !UIManager::Instance().GetUI<PauseUI>())
        system.PauseGame(false, true, true);
}

} // namespace game
