/*
 * Shows the text in SDL's simple message box, titled with the application's name.
 */
#include "engine/picture/MessageBox.h"

#include <SDL.h>

#include "engine/base/Application.h"

namespace engine {

void ShowMessage(const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, Application::Name().c_str(), text.c_str(), nullptr);
}

} // namespace engine
