/*
 * Turns pointer and submit events into press, hold and release events, and shows the button's
 * state by picture, opacity and animator flags. Pointer events change m_State, OnFrame displays it
 * and calls ButtonPressed during a hold, and OnLateFrame moves the short states ButtonDown and
 * ButtonUp on. A submit tells the listeners without touching m_State. The small buttons inside
 * keep their own colours and flags and are reached by name through SubBtnDic, which InitSubBtns
 * must have filled.
 */
#include "game/characters/input/MyTouchButton.h"

#include "engine/run/Clock.h"
#include "engine/run/Stream.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "engine/ui/PointerEvent.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/windows/UiSound.h"

namespace game {

// The small buttons

COMPONENT_FIELDS(MyButton) {
    FIELD(NormalColor, "NormalColor");
    FIELD(PressedColor, "PressedColor");
    FIELD(DisabledColor, "DisabledColor");
}

void MyButton::OnCreated() {
    btn = Get<Button>();
    img = Get<UiImage>();
}

void MyButton::SetBtnEvent(Callback<void()> _call, Ref<SceneObject> _parent) {
    parent = std::move(_parent);
    // Adds to the listeners that are there: set twice, an event comes twice for one click, unless
    // RemoveBtnEvent was called in between.
    if (btn) btn->Clicked().Add(std::move(_call));
}

void MyButton::RemoveBtnEvent() {
    if (btn) btn->Clicked().RemoveAll();
}

void MyButton::OnPointerDown(const PointerEvent&) {
    if (!btn || !btn->Interactable()) return;
    pressing = true;
    if (img) img->SetColour(PressedColor);
}

void MyButton::OnPointerUp(const PointerEvent&) {
    if (!btn || !btn->Interactable()) return;
    pressing = false;
    if (img) img->SetColour(NormalColor);
}

void MyButton::OnPointerEnter(const PointerEvent&) { inZone = true; }

void MyButton::OnPointerExit(const PointerEvent&) {
    inZone = false;
    Focus::Select(parent);
}

void MyButton::SetBtnEnable(bool _enable) {
    if (btn) btn->SetInteractable(_enable);
    // OnPointerUp does nothing on a button that is switched off, so the press has to end here;
    // pressing would otherwise stay true.
    if (!_enable) pressing = false;
    if (img && !pressing) img->SetColour(_enable ? NormalColor : DisabledColor);
}

// The button

COMPONENT_FIELDS(MyTouchButton) {
    FIELD(ButtonPressedFirstTime, "ButtonPressedFirstTime");
    FIELD(ButtonReleased, "ButtonReleased");
    FIELD(ButtonPressed, "ButtonPressed");
    FIELD(DefaultShow, "DefaultShow");
    FIELD(HighlightShow, "HighlightShow");
    FIELD(PressedShow, "PressedShow");
    FIELD(DisabledShow, "DisabledShow");
    FIELD(TextID, "TextID");
    FIELD(PressedOpacity, "PressedOpacity");
    FIELD(IdleOpacity, "IdleOpacity");
    FIELD(DisabledOpacity, "DisabledOpacity");
    FIELD(PressedFirstTimeDelay, "PressedFirstTimeDelay");
    FIELD(ReleasedDelay, "ReleasedDelay");
    FIELD(BufferDuration, "BufferDuration");
    FIELD(m_Animator, "Animator");
    FIELD(IdleAnimationParameterName, "IdleAnimationParameterName");
    FIELD(DisabledAnimationParameterName, "DisabledAnimationParameterName");
    FIELD(PressedAnimationParameterName, "PressedAnimationParameterName");
    FIELD(MouseMode, "MouseMode");
    FIELD(TouchWithSound, "TouchWithSound");
    FIELD(ResetOnEnable, "ResetOnEnable");
    FIELD(SubBtns, "SubBtns");
}

void MyTouchButton::OnCreated() {
    _selectable = Get<Control>();
    if (!m_Animator) m_Animator = Get<Animator>();
    _canvasGroup = Get<UiGroup>();
    SetOpacity(IdleOpacity);
    // Read back after IdleOpacity has been set, so that is the opacity ResetButton returns to.
    if (_canvasGroup) _initialOpacity = _canvasGroup->Alpha();
    InitSubBtns();
    ResetButton();
}

void MyTouchButton::OnEnabled() {
    if (ResetOnEnable) ResetButton();
}

void MyTouchButton::ResetButton() {
    SetOpacity(_initialOpacity);
    // Comes before m_State is set, as EnableButton acts only on a disabled button and would
    // otherwise leave the Control switched off.
    EnableButton();
    m_State = ButtonStates::Off;
}

void MyTouchButton::EnableButton() {
    if (m_State != ButtonStates::Disabled) return;
    m_State = ButtonStates::Off;
    EnableSelectable(true);
}

void MyTouchButton::InitText() {
    if (TextID == 0) return;
    for (const Ref<SceneObject>& show : {DefaultShow, HighlightShow})
        if (const Ref<LocalizationText> text = show ? show->GetBelow<LocalizationText>(true) : nullptr)
            text->SetData(TextID);
}

void MyTouchButton::SetText(int _id) {
    TextID = _id;
    InitText();
}

void MyTouchButton::SetText(const std::string& _txt) {
    // TextID is left alone, so a later InitText puts its text back unless it is 0.
    if (const Ref<LocalizationText> text = GetBelow<LocalizationText>(true)) text->SetData(_txt);
}

void MyTouchButton::SetOpacity(float newOpacity) {
    if (_canvasGroup) _canvasGroup->SetAlpha(newOpacity);
}
void MyTouchButton::EnableSelectable(bool _enable) {
    if (_selectable) _selectable->SetInteractable(_enable);
}

// Presses

void MyTouchButton::After(float delay, Callback<void()> call) {
    // The delay is skipped while TimeScale is 0, so that buttons still answer in a paused game.
    if (delay > 0 && Clock::TimeScale() != 0)
        CallAfter(*this, delay, std::move(call));
    else
        call();
}

bool MyTouchButton::IsUsable() const {
    return m_State != ButtonStates::Disabled && (!_selectable || _selectable->IsUsable());
}

void MyTouchButton::TellPress() {
    if (TouchWithSound) PlayUiSound(Util::UiAudioType::uiClick);
    ButtonPressedFirstTime.Call();
}

void MyTouchButton::OnPointerDown(const PointerEvent&) {
    if (!MouseMode || m_State != ButtonStates::Off || !IsUsable()) return;
    // Real time, so that it also runs in a paused game. With BufferDuration 0.5 and a press at
    // 10.0, one at 10.3 is dropped and one at 10.5 counts; a dropped press does not start the wait
    // anew.
    if (Clock::RealTime() - _lastClickTimestamp < BufferDuration) return;
    _lastClickTimestamp = Clock::RealTime();
    m_State = ButtonStates::ButtonDown;
    After(PressedFirstTimeDelay, [this] { TellPress(); });
}

void MyTouchButton::OnPointerUp(const PointerEvent&) {
    // A release counts only after a press that was taken. IsUsable is not asked, so the press also
    // ends when the Control has been switched off meanwhile.
    if (!MouseMode || (m_State != ButtonStates::ButtonDown && m_State != ButtonStates::ButtonPressed)) return;
    m_State = ButtonStates::ButtonUp;
    After(ReleasedDelay, [this] { ButtonReleased.Call(); });
}

void MyTouchButton::OnPointerEnter(const PointerEvent& event) {
    const bool hasMoved = event.isFinger || event.movement != Vector2::Zero; // else the keys' choice stays
    if (MouseMode && hasMoved && IsUsable()) Focus::Select(Object());
}

// Tells press and release in one go. As m_State stays as it was, a submit does not start
// ButtonPressed, and BufferDuration does not hold it back.
void MyTouchButton::OnSubmit() {
    if (!IsUsable()) return;
    After(PressedFirstTimeDelay, [this] { TellPress(); });
    ButtonReleased.Call();
}

// States

void MyTouchButton::OnLateFrame() {
    // A press that is let go of before this step goes to Off without ButtonPressed having been
    // called.
    if (m_State == ButtonStates::ButtonDown) m_State = ButtonStates::ButtonPressed;
    if (m_State == ButtonStates::ButtonUp) m_State = ButtonStates::Off;
}

void MyTouchButton::OnFrame() {
    if (m_State == ButtonStates::Off) {
        SetOpacity(IdleOpacity);
        const Ref<SceneObject> selected = Focus::Selected();
        if (selected) ShowOnly(selected == &Object() ? HighlightShow : DefaultShow);
    }
    if (m_State == ButtonStates::ButtonPressed) {
        SetOpacity(PressedOpacity);
        // Listeners may change m_State. The tests are separate, so a button that is disabled here
        // is shown as disabled in the same frame.
        if (MouseMode) ButtonPressed.Call();
        // Without a PressedShow the former picture stays; ShowOnly would hide all four for a null.
        if (PressedShow) ShowOnly(PressedShow);
    }
    if (m_State == ButtonStates::Disabled) {
        SetOpacity(DisabledOpacity);
        ShowOnly(DisabledShow);
        EnableSelectable(false);
    }
    UpdateAnimatorStates();
}

void MyTouchButton::ShowOnly(const Ref<SceneObject>& shown) {
    // One object may serve several states, so the one to be shown is not switched off first.
    for (const Ref<SceneObject>& show : {DefaultShow, HighlightShow, PressedShow, DisabledShow})
        if (show && show != shown) show->SetActive(false);
    if (shown) shown->SetActive(true);
}

void MyTouchButton::UpdateAnimatorStates() {
    if (!m_Animator) return;
    // In ButtonDown and ButtonUp all three flags are false. An empty name leaves its flag out.
    const std::pair<const std::string&, ButtonStates> flags[] = {
        {DisabledAnimationParameterName, ButtonStates::Disabled},
        {PressedAnimationParameterName, ButtonStates::ButtonPressed},
        {IdleAnimationParameterName, ButtonStates::Off}};
    for (const auto& [name, state] : flags)
        if (!name.empty()) m_Animator->SetBool(name, m_State == state);
}

// Small buttons

void MyTouchButton::InitSubBtns() {
    // Cleared so that this can be called again. Of two small buttons with the same object name,
    // the later one in SubBtns is kept.
    SubBtnDic.clear();
    for (const Ref<MyButton>& button : SubBtns)
        if (button) SubBtnDic[button->Object().Name()] = button;
}

void MyTouchButton::SetSubBtnEvent(const std::string& _name, Callback<void()> _call) {
    const auto found = SubBtnDic.find(_name);
    if (found != SubBtnDic.end()) found->second->SetBtnEvent(std::move(_call), Object());
}
void MyTouchButton::RemoveAllSubBtnEvents() {
    for (const auto& [name, button] : SubBtnDic) button->RemoveBtnEvent();
}
void MyTouchButton::SetSubBtnEnable(const std::string& _name, bool _enable) {
    const auto found = SubBtnDic.find(_name);
    if (found != SubBtnDic.end()) found->second->SetBtnEnable(_enable);
}

} // namespace game
