#include "game/ui/windows/OpenWindow.h"

#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/ui/windows/UIManager.h"

namespace game {

COMPONENT_FIELDS(OpenWindow) {
    FIELD(Window, "Window");
    FIELD(PadWindow, "PadWindow");
    CALL(Open);
}

void OpenWindow::Open() {
    const bool isForPad = !PadWindow.empty() && Util::GlobalData().ControllerInUse();
    UIManager::Instance().LoadUI(isForPad ? PadWindow : Window);
}

} // namespace game
