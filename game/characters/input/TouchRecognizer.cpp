/*
 * Turns the touches of a frame into stick offsets and answers for the HUD's buttons. Update brings
 * _dataDict up to date finger by finger and then picks an offset for each half of the screen,
 * which GetAxisRaw and GetAxis read until the next Update. The button queries bypass that list and
 * ask the HUD's PressButtons; without a HUD they answer false.
 */
#include "game/characters/input/TouchRecognizer.h"

#include <algorithm>
#include <functional>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Screen.h"
#include "game/characters/input/PressButton.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game::InputModule {

constexpr float kNormFactor = 50; // pixels of drag that give the full deflection

// On a screen of 1920 by 1080 the zone reaches to x 960 and y 864, both included.
static bool IsInZone(Vector2 position) {
    return position.x <= Screen::Size().x / 2 && position.y <= Screen::Size().y * 0.8f;
}

void TouchRecognizer::Update() {
    const std::vector<Touch>& touches = Touches::All();
    if (touches.empty()) return _dataDict.clear();
    for (const Touch& touch : touches) Process(touch);
    FindOffsets();
}

// A finger that comes into the zone from outside begins there. One that lifts ends wherever it is.
void TouchRecognizer::Process(const Touch& touch) {
    const auto known = std::ranges::find(_dataDict, touch.id, &TouchData::finger);
    if (touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled) {
        if (known != _dataDict.end()) _dataDict.erase(known);
        return;
    }
    // A known finger that slides out of the zone keeps its last offset, so the stick stays
    // deflected until the finger lifts or comes back.
    if (!IsInZone(touch.position)) return;
    if (known == _dataDict.end()) {
        const bool isLeft = touch.position.x < Screen::Size().x / 2;
        return _dataDict.push_back({touch.id, touch.position, touch.position, {}, isLeft});
    }
    known->Position = touch.position;
    known->Offset = touch.position - known->StartPosition;
}

void TouchRecognizer::FindOffsets() {
    const auto first = [&](bool isLeft) {
        // In order of arrival, but a finger that has not moved is passed over: if the first rests
        // and the second is dragged by (30, 0), the result is (30, 0).
        for (const TouchData& data : _dataDict)
            if (data.IsLeft == isLeft && data.Offset != Vector2::Zero) return data.Offset;
        return Vector2::Zero;
    };
    _offsetFirst = first(true);
    _offsetSecond = first(false);
}

Vector2 TouchRecognizer::GetAxisRaw(InputAxisType axisType) const {
    return axisType == InputAxisType::Move ? _offsetFirst : _offsetSecond;
}

Vector2 TouchRecognizer::GetAxis(InputAxisType axisType) const {
    const Vector2 offset = GetAxisRaw(axisType);
    // Each component is limited by itself: a drag of (100, -25) gives (1, -0.5), and (50, 50)
    // gives (1, 1), which is longer than 1.
    return {Clamp(offset.x / kNormFactor, -1, 1), Clamp(offset.y / kNormFactor, -1, 1)};
}

Vector2 TouchRecognizer::GetTouchPos() const {
    return _dataDict.empty() ? Vector2() : _dataDict.front().Position;
}

// The HUD's buttons

Ref<GameUI> TouchRecognizer::Hud() const {
    // Asked for again as long as the reference is empty, so queries may come before the HUD
    // exists.
    if (!_gameUI) _gameUI = UIManager::Instance().GetUI<GameUI>();
    return _gameUI;
}

Vector2 TouchRecognizer::GetDpad() const {
    const Ref<GameUI> hud = Hud();
    return hud ? hud->dpad->GetDirection() : Vector2();
}

// The HUD hides the button of an arm that the robot lacks.
static bool IsInRange(const Ref<PressButton>& button, Vector2 pos) {
    constexpr float kRange = 64; // pixels
    // A button at (100, 100) is hit at (164, 100), just 64 away, but not at (150, 150), about 71
    // away.
    return button && button->Object().ActiveSelf() &&
           Distance(Vector2(button->GetTransform().Position()), pos) <= kRange;
}

bool TouchRecognizer::IsInSelect1Range(Vector2 pos) const { return Hud() && IsInRange(Hud()->magBtn, pos); }
bool TouchRecognizer::IsInSelect2Range(Vector2 pos) const {
    return Hud() && IsInRange(Hud()->exchangeBtn, pos);
}

template <class Question>
static bool IsAny(const Ref<GameUI>& hud, InputBtnType btnType, Question question) {
    if (!hud) return false;
    const auto is = [&](const Ref<PressButton>& button) { return button && std::invoke(question, *button); };
    switch (btnType) {
        case InputBtnType::Jump:
            return is(hud->jumpBtn);
        case InputBtnType::Interact:
            // Either button will do, so GetButtonUp can report a release while the other is still
            // held.
            return is(hud->interactBtn) || is(hud->boxInteractBtn);
        case InputBtnType::Select:
            return is(hud->magBtn);
        case InputBtnType::Select2:
            return is(hud->exchangeBtn);
        default:
            return false;
    }
}

bool TouchRecognizer::GetButton(InputBtnType btnType) const {
    return IsAny(Hud(), btnType, &PressButton::IsButtonPressed);
}
bool TouchRecognizer::GetButtonDown(InputBtnType btnType) const {
    return IsAny(Hud(), btnType, &PressButton::InButtonDown);
}
bool TouchRecognizer::GetButtonUp(InputBtnType btnType) const {
    return IsAny(Hud(), btnType, &PressButton::InButtonUp);
}

} // namespace game::InputModule
