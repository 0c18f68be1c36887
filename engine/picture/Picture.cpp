#include "engine/picture/Picture.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Drawing.h"
#include "engine/picture/drawing/Window.h"
#include "engine/resource/MadeAssets.h"

namespace engine::picture {

static void DrawScreen() {
    gpu::Target& screen = ScreenTarget();
    screen.Clear(Colour::Black);
    for (const Ref<Camera>& camera : Camera::AllActive()) Drawing::Draw(*camera, screen);
    Drawing::DrawCanvases(nullptr, screen);
    ShowScreen();
}

void Draw() {
    if (Screen::Mode() != DrawingMode::Off) DrawScreen();
    MadeAssets::EndFrame();
}

} // namespace engine::picture
