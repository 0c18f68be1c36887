/*
 * Draws and shows the screen in Memory and Window modes, and lets MadeAssets end its frame in
 * every mode.
 */
#include "engine/picture/Picture.h"

#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Drawing.h"
#include "engine/picture/drawing/Window.h"
#include "engine/resource/MadeAssets.h"

namespace engine::picture {

void Draw() {
    if (Screen::Mode() == DrawingMode::Memory || Screen::Mode() == DrawingMode::Window) {
        Drawing::DrawScreen();
        ShowScreen();
    }
    MadeAssets::EndFrame();
}

} // namespace engine::picture
