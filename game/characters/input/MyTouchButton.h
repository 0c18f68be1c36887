#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"
#include "game/foundation/Names.h"

namespace game {

// A small button inside another one.
class MyButton final : public Component {
    COMPONENT(MyButton, Component)
public:
    void SetBtnEvent(Callback<void()> _call,
                     Ref<SceneObject> _parent); // which is selected again when the pointer leaves
    void RemoveBtnEvent();
    bool IsPointerInBtn() const { return inZone; }
    bool IsPressingBtn() const { return pressing; }
    void SetBtnEnable(bool _enable);

protected:
    void OnCreated() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

private:
    Colour NormalColor, PressedColor, DisabledColor;
    Ref<Button> btn;
    Ref<UiImage> img;
    Ref<SceneObject> parent;
    bool inZone = false, pressing = false;
};

// The button of settings panels: has a picture, an opacity and an animation for each of its states, and may
// wait before it tells.
class MyTouchButton : public Component {
    COMPONENT(MyTouchButton, Component)
public:
    enum class ButtonStates { Off, ButtonDown, ButtonPressed, ButtonUp, Disabled };

    ControlEvent<> ButtonPressedFirstTime; // once a press
    ControlEvent<> ButtonReleased;
    ControlEvent<> ButtonPressed; // in each frame while it is held

    ButtonStates CurrentState() const { return m_State; }
    void ResetButton();
    void DisableButton() { m_State = ButtonStates::Disabled; }
    void EnableButton(); // nothing unless it is disabled
    void SetText(int _id);
    void SetText(const std::string& _txt); // as it is, in every language
    void SetOpacity(float newOpacity);
    void EnableSelectable(bool _enable);
    void InitSubBtns(); // they are known by their objects' names
    void SetSubBtnEvent(const std::string& _name, Callback<void()> _call);
    void RemoveAllSubBtnEvents();
    void SetSubBtnEnable(const std::string& _name, bool _enable);
    // For subclasses whose small buttons keep presses from the large one.
    virtual bool PointerInSubBtns() const { return false; }
    virtual bool IsPressingAnySubBtn() const { return false; }

protected:
    void OnCreated() override;
    void OnStart() override { InitText(); }
    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnSubmit() override;

    virtual void InitText();

private:
    bool IsUsable() const;
    void TellPress();
    void After(float delay, Callback<void()> call); // at once without a delay, and while time stands still
    void ShowOnly(const Ref<SceneObject>& shown);
    void UpdateAnimatorStates();

    Ref<SceneObject> DefaultShow, HighlightShow, PressedShow, DisabledShow;
    int TextID = 0;
    float PressedOpacity = 1, IdleOpacity = 1, DisabledOpacity = 1;
    float PressedFirstTimeDelay = 0, ReleasedDelay = 0, BufferDuration = 0; // seconds
    Ref<Animator> m_Animator;
    std::string IdleAnimationParameterName = "Idle", DisabledAnimationParameterName = "Disabled",
                PressedAnimationParameterName = "Pressed";
    bool MouseMode = false; // pointers count too
    bool TouchWithSound = true;
    bool ResetOnEnable = true;
    std::vector<Ref<MyButton>> SubBtns;

    std::map<std::string, Ref<MyButton>> SubBtnDic;
    Ref<Control> _selectable;
    Ref<UiGroup> _canvasGroup;
    float _initialOpacity = 1;
    double _lastClickTimestamp = -1000; // real time, s
    ButtonStates m_State = ButtonStates::Off;
};

} // namespace game
