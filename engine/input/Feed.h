#pragma once

#include <variant>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/input/Key.h"
#include "engine/input/Pads.h"
#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"

namespace engine {

// What devices report. Places are screen pixels from the lower left corner. Fingers and pads go by the
// numbers that their source gives.
struct KeyInput {
    Key key;
    bool down;
};
struct PointerInput {
    Vector2 place;
    Vector2 movement = {}; // counts while the pointer is locked
};
struct PointerButtonInput {
    PointerButton button;
    bool down;
};
struct WheelInput {
    Vector2 notches;
};
struct FingerInput {
    int finger;         // 0 or more
    Touch::Phase phase; // any but Stationary
    Vector2 place;
};
struct PadPlugInput { // the pad came, or left
    int pad;
    bool there;
    PadInfo info = {}; // its id is given by the engine
};
struct PadInput {
    int pad;
    PadElement element;
    float deflection; // of buttons: 0 or 1
};
using InputEvent =
    std::variant<KeyInput, PointerInput, PointerButtonInput, WheelInput, FingerInput, PadPlugInput, PadInput>;

namespace input {

// The devices and tests tell everything here. The next frame reads it.
void Feed(InputEvent event);

} // namespace input

// Input by frame.
class Recording {
public:
    void Add(int frame, InputEvent event) { m_Entries.push_back({frame, std::move(event)}); }
    void Play() const; // its frame 0 is the next one

private:
    struct Entry {
        int frame;
        InputEvent event;
    };
    std::vector<Entry> m_Entries;
};

} // namespace engine
