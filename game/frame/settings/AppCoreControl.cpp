/*
 * Applies the application's display and run settings once at the start, then watches for Escape in
 * each frame and shows the frame rate if wanted.
 */
#include "game/frame/settings/AppCoreControl.h"

#include <cmath>

#include "engine/base/Application.h"
#include "engine/input/Keyboard.h"
#include "engine/picture/Screen.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

ENUM_NAMES(game::AppCoreControl::AASetting, 0, 3);

namespace game {

COMPONENT_FIELDS(AppCoreControl) {
    FIELD(frameRateLimit, "frameRateLimit");
    FIELD(showFps, "showFps");
    FIELD(enableVsync, "enableVsync");
    FIELD(pauseOnFocusLoss, "pauseOnFocusLoss");
    FIELD(antialiasing, "antialiasing");
}

// The fields are read only here, so changing one of these four later has no effect until OnStart
// runs again. showFps is different: OnFrame looks at it each time.
void AppCoreControl::OnStart() {
    Application::SetRunsInBackground(!pauseOnFocusLoss);
    Application::SetFrameRate(frameRateLimit);
    Application::SetVSync(enableVsync);
    Screen::SetAntiAliasing(int(antialiasing));
}

void AppCoreControl::OnFrame() {
    if (Keyboard::WentDown(Key::Escape)) Application::Quit();
    if (showFps) ShowFrameRate();
}

void AppCoreControl::ShowFrameRate() {
    // The canvas and its text are made at the first need, below this object, and reused
    // afterwards.
    if (!m_Fps) {
        SceneObject& canvas = SceneObject::Create("Fps", &Object()).Add<Canvas>().Object();
        SceneObject& text = SceneObject::Create("Text", &canvas);
        // Anchors from 0, 0 to 1, 1 span the whole canvas.
        text.GetOrAdd<UiRect>()->SetAnchorMin({0, 0});
        text.GetOrAdd<UiRect>()->SetAnchorMax({1, 1});
        m_Fps = text.Add<TextMesh>();
    }
    const float time = Clock::SmoothFrameTime();
    // 0.02 s gives "~50 fps". A time of 0 shows 0 instead of dividing by it.
    m_Fps->SetText("~" + std::to_string(time > 0 ? std::lround(1 / time) : 0) + " fps");
}

} // namespace game
