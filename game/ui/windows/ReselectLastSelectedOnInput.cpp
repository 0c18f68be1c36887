/*
 * Remembers the selection frame by frame and restores it when a key or pad is used while nothing
 * is selected.
 */
#include "game/ui/windows/ReselectLastSelectedOnInput.h"

#include "engine/object/SceneObject.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"

namespace game {

COMPONENT_FIELDS(ReselectLastSelectedOnInput) {}

void ReselectLastSelectedOnInput::OnFrame() {
    if (const Ref<SceneObject> selected = Focus::Selected()) {
        lastSelectedObject = selected;
        return;
    }
    const bool isUsed = Focus::Direction() != Vector2() || Focus::SubmitWentDown() || Focus::CancelWentDown();
    // The test is on the newest instance, though the object selected is this one's own.
    if (isUsed && instance && instance->IsActive()) Focus::Select(lastSelectedObject);
}

} // namespace game
