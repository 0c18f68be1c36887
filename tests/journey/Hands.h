#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/input/Key.h"
#include "engine/object/Ref.h"

namespace engine {
class SceneObject;
}

namespace journey {

using namespace engine;

enum class Device {
    Keys,
    KeysBesidePad, // which is plugged in and lies idle
    Pad,
    Thumb,  // on the screen, steering from where it lies
    Arrows, // on the screen
};

// Play on any device what a walkthrough says in keys. Fingers press what the screen shows: a button that
// isn't there yet is pressed as soon as it is, and one that goes lets the finger off.
class Hands {
public:
    explicit Hands(Device device) : m_Device(device) {}

    bool AreOnScreen() const { return m_Device >= Device::Thumb; }
    void TakeUp(); // the device, once a game runs
    void Press(Key key, bool down);
    bool IsPressed(Key key) const; // false while its button is awaited
    void Look();                   // before each frame
    void TurnWheel(float seconds); // in place of Look, where up and down turn one
    void Point(Vector2 place);     // the mouse, or the finger that drags
    void Grab(bool grabs);         // at that place: the left button, or that finger

private:
    void PushPad(Key key) const;
    std::optional<Vector2> PlaceOf(Key key) const;
    bool HasNoEffect(Key key);
    void Touch(Key key, Vector2 place);
    void Lift(Key key);
    void MoveThumb();
    int Side(Key negative, Key positive) const;

    Device m_Device;
    std::vector<Key> m_Held;
    std::map<Key, Vector2> m_Fingers; // by the key whose button each is on
    bool m_HasThumbDown = false, m_IsDragging = false;
    Vector2 m_Place;    // where he points
    int m_Idle = 0;     // frames for which an arrow has had a finger on it and done nothing
    Vector2 m_ThumbWay; // from where it went down
    float m_Turned = 0; // degrees, of a pad's stick at a wheel
};

} // namespace journey
