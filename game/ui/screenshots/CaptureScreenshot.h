#pragma once

#include <string>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game::Util {

// Writes the screen as it is into the folder of the logs.
class CaptureScreenshot final : public Component {
    COMPONENT(CaptureScreenshot, Component)
public:
    static inline Ref<CaptureScreenshot> ins;
    static void Init(SceneObject& go);

    void CaptureScreenshots(std::string name); // at the frame's end; without a name the time is its name
    static std::string Paths(const std::string& name); // "<logs>/<name>/<name>.png"; makes the folder
    static std::string CollectPata();

private:
    Routine CutImage(std::string name);
};

} // namespace game::Util
