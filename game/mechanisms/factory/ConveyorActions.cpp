/*
 * Lets scripts steer a platform conveyor. The shared base supplies the target field and the text
 * for a conveyor that is not found, and each concrete action overrides Act with one call or
 * assignment on the conveyor handed to it. Values such as times come from the action's own fields.
 */
#include "engine/type/Fields.h"
#include "game/levels/scenes/ComponentAction.h"
#include "game/mechanisms/factory/PlatformConveyor.h"

namespace game {

class ConveyorAction : public ComponentAction<PlatformConveyor> {
    SCRIPT_ACTION(ConveyorAction, ScriptAction)
protected:
    ConveyorAction() : ComponentAction("Not found PlatformConveyor") {}
};
// Listed here once for the whole family, so the lists of the derived actions name just what they
// add.
SCRIPT_ACTION_FIELDS(ConveyorAction) { FIELD(target, "target"); }

class ConveyorStartAct final : public ConveyorAction {
    SCRIPT_ACTION(ConveyorStartAct, ConveyorAction)
    void Act(PlatformConveyor& conveyor) override { conveyor.StartMove(); }
};
SCRIPT_ACTION_FIELDS(ConveyorStartAct) {}

class ConveyorPauseAct final : public ConveyorAction {
    SCRIPT_ACTION(ConveyorPauseAct, ConveyorAction)
    void Act(PlatformConveyor& conveyor) override { conveyor.Pause(pTime); }

    float pTime = 1; // s
};
SCRIPT_ACTION_FIELDS(ConveyorPauseAct) { FIELD(pTime, "pTime"); }

class ConveyorResumeAct final : public ConveyorAction {
    SCRIPT_ACTION(ConveyorResumeAct, ConveyorAction)
    void Act(PlatformConveyor& conveyor) override { conveyor.Resume(rTime); }

    float rTime = 1; // s
};
SCRIPT_ACTION_FIELDS(ConveyorResumeAct) { FIELD(rTime, "rTime"); }

class ConveyorResetAct final : public ConveyorAction {
    SCRIPT_ACTION(ConveyorResetAct, ConveyorAction)
    void Act(PlatformConveyor& conveyor) override { conveyor.ResetState(); }
};
SCRIPT_ACTION_FIELDS(ConveyorResetAct) {}

// Takes no direction from content: each run simply calls Backward on the conveyor.
class SetConveyorMoveDirAct final : public ConveyorAction {
    SCRIPT_ACTION(SetConveyorMoveDirAct, ConveyorAction)
    void Act(PlatformConveyor& conveyor) override { conveyor.Backward(); }
};
SCRIPT_ACTION_FIELDS(SetConveyorMoveDirAct) {}

// Writes the target scale and leaves the rest to the conveyor. If content gives no timeScale, the
// value written is 0.
class SetConveyorTimescale final : public ConveyorAction {
    SCRIPT_ACTION(SetConveyorTimescale, ConveyorAction)
    void Act(PlatformConveyor& conveyor) override { conveyor.targetLocalTimeScale = timeScale; }

    float timeScale = 0;
};
SCRIPT_ACTION_FIELDS(SetConveyorTimescale) { FIELD(timeScale, "timeScale"); }

} // namespace game
