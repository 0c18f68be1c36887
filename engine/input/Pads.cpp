/*
 * Keeps the list of pads, merges their buttons and times the vibration. Plugging and deflections
 * come in through PadList::Take(), which numbers new pads, remembers the one used last and
 * refreshes the latches that all pads share. ReportNew() announces arrivals later, and only pads
 * announced there are reported when they leave.
 */
#include "engine/input/Pads.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/input/InputState.h"
#include "engine/run/Clock.h"
#include "engine/type/Enum.h"

ENUM_NAMES(engine::PadElement, 0, int(engine::PadElement::Count) - 1);

namespace engine {

constexpr float kPushed = 0.5f; // deflection from which he means it

Listeners<const PadInfo&>& Pads::Connected() { return InputState::Current().pads.connected; }
Listeners<const PadInfo&>& Pads::Leaving() { return InputState::Current().pads.leaving; }
Listeners<const PadInfo&>& Pads::Disconnected() { return InputState::Current().pads.disconnected; }

std::string Pads::FirstName() {
    const auto& pads = InputState::Current().pads.All();
    return pads.empty() ? "" : pads.front().info.name;
}

PadInfo Pads::LastUsed() {
    const PadList::Pad* pad = InputState::Current().pads.LastUsed();
    return pad ? pad->info : PadInfo();
}

void Pads::Vibrate(int motor, float level, float seconds) {
    // Checked before the motor number, so a bad value throws even for a motor that does not exist.
    if (!std::isfinite(level) || std::isnan(seconds)) throw Error("a pad cannot vibrate at no number");
    if (motor < 0 || motor >= int(InputState::Current().motors.size())) return;
    // Two seconds asked for at 10 s end at 12 s; an infinite time gives an end that never comes.
    InputState::Current().motors[motor] = {Clamp01(level), Clock::RealTime() + seconds};
}
void Pads::Vibrate(int motor, float level) { Vibrate(motor, level, INFINITY); }

float Pads::Vibration(int motor) {
    if (motor < 0 || motor >= int(InputState::Current().motors.size())) return 0;
    const auto& [level, end] = InputState::Current().motors[motor];
    return Clock::RealTime() < end ? level : 0;
}

bool PadList::Take(const PadPlugInput& input) {
    const auto pad = std::ranges::find(m_All, input.pad, &Pad::source);
    if (input.there) {
        if (pad != m_All.end()) return false;
        m_All.push_back({input.pad, input.info});
        m_All.back().info.id = ++m_LastId;
        m_LastUsed = input.pad;
        return true;
    }
    if (pad == m_All.end()) return false;
    // A copy, because a handler runs and the entry is erased before its last use.
    const Pad left = *pad;
    if (left.reported) leaving.Call(left.info); // its maps can still be saved
    std::erase_if(m_All, [&](const Pad& p) { return p.source == left.source; });
    // Buttons that only this pad held go up now, before Disconnected is called.
    UpdateButtons();
    if (left.reported) disconnected.Call(left.info);
    return false;
}

bool PadList::Take(const PadInput& input) {
    const auto pad = std::ranges::find(m_All, input.pad, &Pad::source);
    if (pad == m_All.end() || input.element <= PadElement::None || input.element >= PadElement::Count)
        return false;
    pad->elements[size_t(input.element)] = input.deflection;
    UpdateButtons();
    // A stick resting at 0.1 is stored above, but does not make its pad the one used last.
    const bool isPushed = std::abs(input.deflection) > kPushed;
    if (isPushed) m_LastUsed = input.pad;
    return isPushed;
}

const PadList::Pad* PadList::LastUsed() const {
    if (m_All.empty()) return nullptr;
    // When the pad used last has gone, the newest one stands in.
    const auto used = std::ranges::find(m_All, m_LastUsed, &Pad::source);
    return used == m_All.end() ? &m_All.back() : &*used;
}

void PadList::UpdateButtons() {
    // Sticks and triggers, from LeftX on, get no latch. A button stays down as long as one pad
    // holds it.
    for (int i = 1; i < int(PadElement::LeftX); ++i)
        m_Buttons[PadElement(i)].Set(
            std::ranges::any_of(m_All, [&](const Pad& pad) { return pad.elements[i] > kPushed; }));
}

void PadList::ReportNew() {
    // Goes by index and copies the info, since a handler could change m_All. The mark is set
    // before the call, so no pad is announced twice.
    for (size_t i = 0; i < m_All.size(); ++i) {
        if (std::exchange(m_All[i].reported, true)) continue;
        const PadInfo info = m_All[i].info;
        connected.Call(info);
    }
}

const PadList::Pad* PadList::Find(int id) const {
    const auto found = std::ranges::find(m_All, id, [](const Pad& pad) { return pad.info.id; });
    return found == m_All.end() ? nullptr : &*found;
}

const PressLatch* PadList::Button(PadElement button) const {
    const auto found = m_Buttons.find(button);
    return found == m_Buttons.end() ? nullptr : &found->second;
}

bool PadList::AnyDown() const {
    // Asks for WentDown, not Held: a button that stays down counts only in its first step or
    // frame.
    return std::ranges::any_of(m_Buttons, [](const auto& entry) { return entry.second.WentDown(); });
}

} // namespace engine
