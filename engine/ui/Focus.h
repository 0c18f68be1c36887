#pragma once

#include "engine/base/Vector.h"
#include "engine/object/SceneObject.h"

namespace engine {

// The control that keys and pads act on.
class Focus {
public:
    static Ref<SceneObject> Selected(); // none when it was destroyed or is inactive
    static void Select(Ref<SceneObject> object);

    // Keys, pads and pointers reach only this object and what is below it; empty: everything.
    static void Confine(Ref<SceneObject> scope);
    static bool Reaches(const SceneObject& object);

    // Arrows, the letters that stand as they do (W, A, S, D), pad cross and left stick, not smoothed.
    static Vector2 Direction();
    static bool SubmitWentDown(); // Return, or the pad's lower button
    static bool CancelWentDown(); // Escape, or the pad's right button

    static void BeginFrame(); // moves the selection and submits
};

} // namespace engine
