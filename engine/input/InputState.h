#pragma once

#include <array>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/input/PressLatch.h"
#include "engine/picture/images/Texture.h"

namespace engine {

// The fingers on the screen, as Touches lists them.
class TouchList {
public:
    void BeginFrame(); // those that ended leave the list
    void Take(const FingerInput& input);
    const std::vector<Touch>& All() const { return m_All; }

private:
    struct Finger {
        int source;
        Touch::Phase next; // in the next frame, unless it does something: one that came and went ends then
    };
    std::vector<Touch> m_All;
    std::vector<Finger> m_Fingers; // beside m_All
    int m_LastId = 0;
};

class PadList {
public:
    struct Pad {
        int source;
        PadInfo info;
        std::array<float, size_t(PadElement::Count)> elements{};
        bool reported = false;
    };

    // Both return whether the player has taken the pad up.
    bool Take(const PadPlugInput& input);
    bool Take(const PadInput& input);
    void ReportNew(); // those that came since the last report
    const std::vector<Pad>& All() const { return m_All; }
    const Pad* LastUsed() const;                       // null without a pad
    const Pad* Find(int id) const;                     // null when it is gone
    const PressLatch* Button(PadElement button) const; // of all pads together; null while there was no pad
    bool AnyDown() const;

    Listeners<const PadInfo&> connected, leaving, disconnected;

private:
    void UpdateButtons();

    std::vector<Pad> m_All;
    std::map<PadElement, PressLatch> m_Buttons;
    int m_LastId = 0, m_LastUsed = 0; // the source of that
};

// What the devices of this run say, for the classes of this folder and for engine/ui.
struct InputState {
    static InputState& Current();

    std::vector<InputEvent> waiting;         // fed since the last frame
    std::multimap<int, InputEvent> recorded; // by the number of the frame that reads them
    std::vector<InputEvent> events;          // of this frame, without keys that a KeyListener took

    std::map<Key, PressLatch> keys;
    std::set<Key> taken; // by a KeyListener, until they are up

    Vector2 position, movement, wheel;
    bool hasPointer = false; // a mouse was moved in this run
    int lastFinger = -1;     // acts as the left button while it is down
    std::map<PointerButton, PressLatch> buttons;

    TouchList touches;
    PadList pads;
    std::optional<InputDevice> lastUsed;

    struct Motor {
        float level = 0;
        double end = 0; // in real time
    };
    std::array<Motor, 2> motors;

    struct CursorPicture {
        Ref<Texture> picture; // empty: the system's
        bool isNew = false;   // not yet shown
    } cursor;
    bool isLocked = false;
};

} // namespace engine
