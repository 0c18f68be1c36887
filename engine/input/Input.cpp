/*
 * Collects input events and turns them into the run's InputState once a frame. Feed and
 * Recording::Play only queue; Read takes what is due and lets Reader apply one event after
 * another, with InputPlayer told after each that Reader lets through. KeyListener and the players
 * then get their turn for the frame. AnyDown and LastUsed answer from the state that this leaves.
 */
#include "engine/input/Input.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/input/InputPlayer.h"
#include "engine/input/InputState.h"
#include "engine/input/KeyListener.h"
#include "engine/input/SystemDevices.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"

namespace engine {

InputState& InputState::Current() { return OfRun<InputState>(); }

namespace {

// Each returns false for what nobody else shall hear of.
struct Reader {
    InputState& state;

    bool operator()(const KeyInput& input) {
        // The release of a key that a listener took is swallowed as its press was, and the key is
        // free again.
        if (!input.down && state.taken.erase(input.key)) return false;
        if (state.taken.contains(input.key)) return false;
        // Offered only on a fresh press: a key that is held and reported again isn't.
        if (input.down && !state.keys[input.key].IsDownNow() && KeyListener::Offer(input.key)) {
            state.taken.insert(input.key);
            return false;
        }
        state.keys[input.key].Set(input.down);
        if (input.down) state.lastUsed = InputDevice::Keys;
        return true;
    }
    bool operator()(const PointerInput& input) {
        state.movement += input.movement;
        state.position = input.place;
        state.hasPointer = true;
        return true;
    }
    bool operator()(const PointerButtonInput& input) {
        state.buttons[input.button].Set(input.down);
        if (input.down) state.lastUsed = InputDevice::Keys;
        return true;
    }
    bool operator()(const WheelInput& input) {
        state.wheel += input.notches;
        return true;
    }
    bool operator()(const FingerInput& input) {
        const bool ends = input.phase == Touch::Phase::Ended || input.phase == Touch::Phase::Cancelled;
        // A new finger takes the pointer over. Its place is set first, so the block below finds no
        // movement and the pointer jumps without a drag; letting go before pressing again makes it
        // a press of its own.
        if (input.phase == Touch::Phase::Began) {
            state.lastFinger = input.finger;
            state.position = input.place;
            state.buttons[PointerButton::Left].Set(false); // the one before has let go of it
        }
        if (input.finger == state.lastFinger) {
            state.movement += input.place - state.position;
            state.position = input.place;
            state.buttons[PointerButton::Left].Set(!ends);
            // -1 fits no finger, so those still down don't move the pointer until a new one
            // begins.
            if (ends) state.lastFinger = -1;
        }
        state.touches.Take(input);
        if (input.phase == Touch::Phase::Began) state.lastUsed = InputDevice::Touch;
        return true;
    }
    bool operator()(const auto& padInput) {
        if (state.pads.Take(padInput)) state.lastUsed = InputDevice::Pad;
        return true;
    }
};

std::vector<InputEvent> TakeDue(InputState& state) {
    // Taking the queue whole leaves what is fed from here on to the next frame.
    std::vector<InputEvent> due = std::exchange(state.waiting, {});
    // Up to and including this frame, so entries of a frame that was skipped still come.
    const auto end = state.recorded.upper_bound(Clock::FrameNumber());
    for (auto entry = state.recorded.begin(); entry != end; ++entry) due.push_back(entry->second);
    state.recorded.erase(state.recorded.begin(), end);
    return due;
}

} // namespace

void input::Feed(InputEvent event) { InputState::Current().waiting.push_back(std::move(event)); }

void Recording::Play() const {
    // Played in frame 100, an entry for frame 2 falls due in 100 + 1 + 2 = 103.
    for (const auto& [frame, event] : m_Entries)
        InputState::Current().recorded.emplace(Clock::FrameNumber() + 1 + frame, event);
}

void input::Read() {
    InputState& state = InputState::Current();
    PressLatch::BeginFrame();
    SystemDevices::Read();
    // Movement and wheel are sums over one frame; places and held buttons stay as they were.
    state.movement = state.wheel = {};
    state.touches.BeginFrame();
    state.events.clear();
    for (const InputEvent& event : TakeDue(state)) {
        if (!std::visit(Reader{state}, event)) continue;
        state.events.push_back(event);
        // Told after each event, not once at the end, so that a press and a release within one
        // frame both reach the action's latch.
        InputPlayer::OnInput();
    }
    KeyListener::BeginFrame();
    InputPlayer::BeginFrame();
    SystemDevices::Write();
}

bool input::AnyDown() {
    const InputState& state = InputState::Current();
    const auto wentDown = [](const auto& entry) { return entry.second.WentDown(); };
    return std::ranges::any_of(state.keys, wentDown) || std::ranges::any_of(state.buttons, wentDown) ||
           state.pads.AnyDown();
}

InputDevice input::LastUsed() {
    const InputState& state = InputState::Current();
    // With the last pad gone its mark no longer counts, and the kind of device decides as it does
    // before the first input.
    const bool isGone = state.lastUsed == InputDevice::Pad && state.pads.All().empty();
    if (state.lastUsed && !isGone) return *state.lastUsed;
    return Device::Kind() == DeviceKind::Handheld ? InputDevice::Touch : InputDevice::Keys;
}

} // namespace engine
