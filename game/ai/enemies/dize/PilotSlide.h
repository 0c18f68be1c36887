#pragma once

#include "engine/object/Callback.h"
#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// The pilot of a Dize comes forward from the dark of his cabin.
class PilotSlide {
public:
    static void Hide(SceneObject& pilot);
    // "owner" has this as a field. Who still waits for an earlier slide is called at once.
    void Show(Component& owner, SceneObject& pilot, float seconds, Callback<void()> callback);
    void Stop(); // nobody is called

private:
    Routine Slide(Ref<Transform> pilot, float seconds);

    RoutineHandle m_Sliding;
    Callback<void()> m_Callback;
};

} // namespace game
