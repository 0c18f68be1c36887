/*
 * Saves the screen as a PNG in a folder of its own below the logs. A routine takes the picture at
 * the end of a frame and writes it in the next.
 */
#include "game/ui/screenshots/CaptureScreenshot.h"

#include "engine/base/Application.h"
#include "engine/codec/Files.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/files/FileIO.h"
#include "game/foundation/files/PathConfig.h"
#include "game/foundation/time/TimeTool.h"

namespace game::Util {

COMPONENT_FIELDS(CaptureScreenshot) {}

void CaptureScreenshot::Init(SceneObject& go) {
    debug::log(Application::SaveFolder());
    ins = go.Add<CaptureScreenshot>();
}

std::string CaptureScreenshot::CollectPata() { return PathConfig::Logs(); }

// The name serves twice: "a" gives a.png in the folder a, which is created before the path is
// returned.
std::string CaptureScreenshot::Paths(const std::string& name) {
    const std::string folder = CollectPata() + "/" + name;
    FileIO::CreateSavePath(folder);
    return folder + "/" + name + ".png";
}

void CaptureScreenshot::CaptureScreenshots(std::string name) {
    StartRoutine(CutImage(name.empty() ? TimesUtil::GetCurTime() : name));
}

// The name comes by value, because the routine goes on after its caller has returned and a
// reference could outlive the string.
Routine CaptureScreenshot::CutImage(std::string name) {
    co_await EndOfFrame();
    const Image picture = Screen::Picture();
    // Encoding and writing thus do not fall into the frame that took the picture.
    co_await NextFrame();
    codec::WriteFile(Paths(name), picture.Png());
}

} // namespace game::Util
