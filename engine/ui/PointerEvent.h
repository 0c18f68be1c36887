#pragma once

#include "engine/base/Vector.h"
#include "engine/input/Pointer.h"
#include "engine/object/SceneObject.h"

namespace engine {

// What happened with one pointer: a finger, or one button of the mouse. Places are screen pixels.
// Pictures are hit, and rectangles of components that have a pointer hook; texts alone are not.
struct PointerEvent {
    int pointer = 0;                            // tells several fingers apart
    PointerButton button = PointerButton::Left; // fingers count as the left one
    bool isFinger = false;
    bool rested = false; // there already when this came below it
    Vector2 position;
    Vector2 movement;         // since the last event; zero when something came below a pointer that rests
    Vector2 pressPosition;    // where it went down
    Vector2 wheel;            // notches
    Ref<SceneObject> pressed; // what got its OnPointerDown; may be empty
    Ref<SceneObject> hit;     // the topmost thing below it now; may be empty
};

} // namespace engine
