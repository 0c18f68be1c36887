// The clips with which a timeline reports to the game.

#include "engine/animation/TimelineClip.h"
#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"

namespace game {
namespace {

// Tells of the start and the end of its whole timeline, wherever it lies on it.
class BaseEventPlayableBehaviour final : public TimelineClip {
    TIMELINE_CLIP(BaseEventPlayableBehaviour, TimelineClip)
    void OnTimelineStart() override { Report("OnTimelineStart ", "MSG_SCENARIO_START"); }
    void OnTimelineStop() override { Report("OnTimelineStop ", "MSG_SCENARIO_STOP"); }
    void Report(std::string hook, std::string_view message) const {
        Log::Note(hook.append(std::to_string(scenarioId)));
        Messages::Send(message, scenarioId);
    }

    int scenarioId = 0;
};
TIMELINE_CLIP_FIELDS(BaseEventPlayableBehaviour) { FIELD(scenarioId, "scenarioId"); }

class ScenarioEventPB final : public TimelineClip {
    TIMELINE_CLIP(ScenarioEventPB, TimelineClip)
    void OnClipStart() override { Messages::Send("MSG_SCENARIO_EVENT", eventContent); }

    std::string eventContent;
};
TIMELINE_CLIP_FIELDS(ScenarioEventPB) { FIELD(eventContent, "eventContent"); }

} // namespace
} // namespace game
