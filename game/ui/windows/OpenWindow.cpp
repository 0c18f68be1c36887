/*
 * Picks one of three window names by the device used last and has UIManager load it.
 */
#include "game/ui/windows/OpenWindow.h"

#include "engine/input/Input.h"
#include "engine/type/Fields.h"
#include "game/ui/windows/UIManager.h"

namespace game {

COMPONENT_FIELDS(OpenWindow) {
    FIELD(Window, "Window");
    FIELD(PadWindow, "PadWindow");
    FIELD(TouchWindow, "TouchWindow");
    CALL(Open);
}

void OpenWindow::Open() {
    const InputDevice device = input::LastUsed();
    const std::string& suited = device == InputDevice::Pad     ? PadWindow
                                : device == InputDevice::Touch ? TouchWindow
                                                               : Window;
    // An empty name falls back to Window: with a pad in use and no PadWindow, the common window
    // opens.
    UIManager::Instance().LoadUI(suited.empty() ? Window : suited);
}

} // namespace game
