#include "game/ui/windows/OpenWindow.h"

#include "engine/type/Fields.h"
#include "game/ui/windows/UIManager.h"

namespace game {

COMPONENT_FIELDS(OpenWindow) {
    FIELD(Window, "Window");
    CALL(Open);
}

void OpenWindow::Open() { UIManager::Instance().LoadUI(Window); }

} // namespace game
