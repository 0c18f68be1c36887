#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

class UIBase;

// Keeps input and focus in the foremost window of those that cover others, and gives a window its focus back
// when it is uncovered.
class TopWindow {
public:
    void Follow();        // late in each frame, when windows have opened and closed
    bool NoteSelection(); // before another window takes it; false when it is not in the top window
    Ref<UIBase> Get() const { return m_Window; }

private:
    Ref<UIBase> m_Window;
};

} // namespace game
