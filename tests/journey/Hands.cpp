/*
 * Turns the keys that a simulated player means to press into the input of the device he plays
 * with: key events, a pad's stick and buttons, or fingers on the screen. Press notes the key in
 * m_Held and feeds a keyboard or pad at once, but on the screen it is Look that puts the fingers
 * down, and it has to be called again and again as buttons come and go. m_Fingers keeps the place
 * where each finger went down until Lift ends the touch there. TakeUp comes before all this, since
 * it plugs in the pad or readies the hud for touch.
 */
#include "tests/journey/Hands.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/input/Feed.h"
#include "engine/object/Transform.h"
#include "engine/picture/Screen.h"
#include "engine/ui/UiRect.h"
#include "game/characters/input/PressButton.h"
#include "game/frame/GlobalData.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace journey {

constexpr int kPad = 1, kThumb = 0, kTap = 1; // the other fingers go by their keys
constexpr float kThumbWay = 60;               // pixels, which is as far as it steers

static const std::map<Key, PadElement> kPadButtons = {
    {Key::Space, PadElement::South},   {Key::E, PadElement::West},         {Key::F, PadElement::North},
    {Key::J, PadElement::LeftTrigger}, {Key::K, PadElement::RightTrigger}, {Key::Escape, PadElement::Start},
};

static bool Steers(Key key) { return key == Key::A || key == Key::D || key == Key::W || key == Key::S; }

void Hands::TakeUp() {
    if (m_Device == Device::KeysBesidePad || m_Device == Device::Pad)
        input::Feed(PadPlugInput{kPad, true, {.name = "Pad"}});
    if (!AreOnScreen()) return;
    // The choice is stored before the hud is told to rescale; without a hud only the stored choice
    // is left.
    game::Util::GlobalData().IsDpadOn = m_Device == Device::Arrows;
    if (const Ref<game::GameUI> hud = game::UIManager::Instance().GetUI<game::GameUI>()) hud->SetDpadScale();
    const Vector2 nowhere{Screen::Size().x / 2, Screen::Size().y * 0.9f};
    input::Feed(FingerInput{kTap, Touch::Phase::Began, nowhere}); // the buttons show to him who touches
    input::Feed(FingerInput{kTap, Touch::Phase::Ended, nowhere});
}

void Hands::Press(Key key, bool down) {
    // This comes before any feeding, because PushPad works out its values from m_Held.
    down ? m_Held.push_back(key) : void(std::erase(m_Held, key));
    if (m_Device == Device::Keys || m_Device == Device::KeysBesidePad)
        return input::Feed(KeyInput{key, down});
    if (m_Device == Device::Pad) return PushPad(key);
    // A press on the screen only joins m_Held, and the finger follows at the next Look, as the
    // button may not be there yet.
    if (!down) Lift(key);
}

int Hands::Side(Key negative, Key positive) const {
    // With D alone held, A and D give 1, with A alone -1, and with both 0.
    return int(std::ranges::count(m_Held, positive)) - int(std::ranges::count(m_Held, negative));
}

void Hands::PushPad(Key key) const {
    if (Steers(key)) {
        // Both axes are worked out afresh from all held keys, so letting go of D while A is still
        // down swings the stick to -1 and not to 0.
        input::Feed(PadInput{kPad, PadElement::LeftX, float(Side(Key::A, Key::D))});
        return input::Feed(PadInput{kPad, PadElement::LeftY, float(Side(Key::S, Key::W))});
    }
    const auto button = kPadButtons.find(key);
    if (button == kPadButtons.end()) throw Error("the pad has no button for " + KeyName(key));
    input::Feed(PadInput{kPad, button->second, float(std::ranges::count(m_Held, key))});
}

// Fingers

static std::optional<Vector2> Centre(const Ref<SceneObject>& shown) {
    // An empty result means that there is nothing to touch now, and Look then lifts a finger that
    // is still down.
    if (!shown || !shown->IsActive()) return {};
    return shown->Get<UiRect>()->WorldArea().Centre();
}

std::optional<Vector2> Hands::PlaceOf(Key key) const {
    const Ref<game::GameUI> hud = game::UIManager::Instance().GetUI<game::GameUI>();
    // With no hud any key becomes a tap in the middle of the screen.
    if (!hud) return Screen::Size() / 2; // the title
    const auto arrow = [&](const char* name) {
        return Centre(hud->dpad->GetTransform().FindChild(name)->Object());
    };
    switch (key) {
        case Key::A:
            return arrow("left");
        case Key::D:
            return arrow("right");
        case Key::W:
            return arrow("up");
        case Key::S:
            return arrow("down");
        case Key::Space:
            return Centre(hud->jumpBtn->Object());
        case Key::J:
            return Centre(hud->magBtn->Object());
        case Key::K:
            return Centre(hud->exchangeBtn->Object());
        case Key::E: {
            const std::optional<Vector2> box = Centre(hud->boxInteractBtn->Object());
            // When both buttons are shown, the one for boxes wins.
            return box ? box : Centre(hud->interactBtn->Object());
        }
        case Key::Escape: {
            const Ref<game::UIBase> window = game::UIManager::Instance().GetTopUI();
            const Ref<Transform> close = window ? window->GetTransform().FindChild("CloseBtn") : nullptr;
            // Without a window, or in one that has no such button, there is no place to touch.
            return close ? Centre(close->Object()) : std::nullopt;
        }
        default:
            return {};
    }
}

// An arrow that was hidden for a moment has forgotten the finger on it.
bool Hands::HasNoEffect(Key key) {
    constexpr int kPatience = 10; // frames
    const Ref<game::GameUI> hud = game::UIManager::Instance().GetUI<game::GameUI>();
    const bool has = !Steers(key) || !hud || hud->dpad->GetDirection() != Vector2::Zero;
    // Calls in a row without a direction are counted: ten are forgiven, and at the eleventh Look
    // is told to lift the finger. Keys that don't steer, and the time without a hud, count as
    // having an effect.
    m_Idle = has ? 0 : m_Idle + 1;
    return m_Idle > kPatience;
}

void Hands::Look() {
    if (!AreOnScreen()) return;
    // Touch and Lift change m_Fingers and leave m_Held alone, so the loop stays valid. A key whose
    // button vanishes is still held and gets a new finger when the button is back.
    for (const Key key : m_Held) {
        if (m_Device == Device::Thumb && Steers(key)) continue;
        const std::optional<Vector2> place = PlaceOf(key);
        if (place && !m_Fingers.contains(key)) Touch(key, *place);
        if (!place || HasNoEffect(key)) Lift(key);
    }
    if (m_Device == Device::Thumb) MoveThumb();
}

// A pad's stick turns it in circles, clockwise for up.
void Hands::TurnWheel(float seconds) {
    constexpr float kSpeed = 270; // degrees a second
    // The other devices have no stick to turn, so a caller can use this in place of Look for all
    // of them.
    if (m_Device != Device::Pad) return Look();
    const int side = Side(Key::S, Key::W);
    if (side == 0) return;
    // The angle is kept between calls, so the stick goes on from where it was. Up for 0.1 seconds
    // takes 27 degrees off: from 0 to -27, which feeds about 0.89 and -0.45.
    m_Turned -= float(side) * kSpeed * seconds;
    const float angle = m_Turned * kDegToRad;
    input::Feed(PadInput{kPad, PadElement::LeftX, std::cos(angle)});
    input::Feed(PadInput{kPad, PadElement::LeftY, std::sin(angle)});
}

void Hands::Touch(Key key, Vector2 place) {
    m_Fingers[key] = place;
    // The key's number serves as the finger's id, so it must differ from the 0 of the thumb and
    // the 1 of the tap.
    input::Feed(FingerInput{int(key), Touch::Phase::Began, place});
}

void Hands::Lift(Key key) {
    const auto finger = m_Fingers.find(key);
    if (finger == m_Fingers.end()) return;
    // The touch ends where it began, even if the button has since moved or gone.
    input::Feed(FingerInput{int(key), Touch::Phase::Ended, finger->second});
    m_Fingers.erase(finger);
}

static Vector2 ThumbsRest() { return {Screen::Size().x / 5, Screen::Size().y / 3}; }

void Hands::MoveThumb() {
    const Vector2 rest = ThumbsRest();
    const Vector2 way = Vector2(float(Side(Key::A, Key::D)), float(Side(Key::S, Key::W))) * kThumbWay;
    // The thumb isn't put down before there is somewhere to steer.
    if (!m_HasThumbDown && way == Vector2()) return;
    if (!m_HasThumbDown)
        input::Feed(FingerInput{kThumb, Touch::Phase::Began, rest});
    else if (way != m_ThumbWay)
        input::Feed(FingerInput{kThumb, Touch::Phase::Moved, rest + way});
    // A touch has to begin before it can move, so the first call only sets the thumb down at rest
    // and notes no way. With D held, the second call sees (60, 0) differ from that and moves it,
    // and the third feeds nothing. When D is let go the thumb slides back to rest and stays down.
    m_ThumbWay = m_HasThumbDown ? way : Vector2();
    m_HasThumbDown = true;
}

void Hands::Point(Vector2 place) {
    // Grab has no place of its own and uses this one, so Point has to come first.
    m_Place = place;
    if (!AreOnScreen()) return input::Feed(PointerInput{place});
    // A finger can't hover, so on the screen a new place is fed only during a drag.
    if (m_IsDragging) input::Feed(FingerInput{kTap, Touch::Phase::Moved, place});
}

void Hands::Grab(bool grabs) {
    if (!AreOnScreen()) return input::Feed(PointerButtonInput{PointerButton::Left, grabs});
    input::Feed(FingerInput{kTap, grabs ? Touch::Phase::Began : Touch::Phase::Ended, m_Place});
    m_IsDragging = grabs;
}

bool Hands::IsPressed(Key key) const {
    // Keys, pad and thumb need no button to appear, so for them the answer is yes, whether or not
    // the key is held. Otherwise the press counts only once a finger is on the button.
    return !AreOnScreen() || (m_Device == Device::Thumb && Steers(key)) || m_Fingers.contains(key);
}

} // namespace journey
