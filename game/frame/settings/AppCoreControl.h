#pragma once

#include "engine/object/Component.h"
#include "engine/picture/text/TextMesh.h"
#include "game/foundation/Names.h"

namespace game {

// Sets up the program for one scene when it starts. While this is active, Escape ends the game.
class AppCoreControl final : public Component {
    COMPONENT(AppCoreControl, Component)
public:
    enum class AASetting { None, x2, x4, x8 };

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void ShowFrameRate();

    int frameRateLimit = 90;
    bool showFps = false;
    bool enableVsync = false;
    bool pauseOnFocusLoss = false;
    AASetting antialiasing = AASetting::x4;
    Ref<TextMesh> m_Fps;
};

} // namespace game
