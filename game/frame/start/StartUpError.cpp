/*
 * Records that this run could not start, and keeps the reason in view.
 */
#include "game/frame/start/StartUpError.h"

#include "engine/base/Log.h"
#include "engine/run/Run.h"
#include "engine/run/Stream.h"
#include "engine/ui/Ui.h"
#include "game/foundation/Names.h"

namespace game {

namespace {
struct StartUp {
    bool hasFailed = false;
};
} // namespace

bool HasStartUpError() { return OfRun<StartUp>().hasFailed; }

void ReportStartUpError(const std::string& text) {
    const std::string message = "The game cannot start: " + text;
    OfRun<StartUp>().hasFailed = true;
    Log::Error(message);
    // The function holds its own copy of the message, because it draws in later frames, when the
    // caller's text may be gone.
    Streams::EveryFrame(nullptr, [message] { DevLabel(40, 40, message); });
}

} // namespace game
