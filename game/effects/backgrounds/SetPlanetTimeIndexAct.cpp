/*
 * Hands a time index, an opacity and a speed from a script to the planet, and finishes in the same
 * call, so it does not wait for the glide to end.
 */
#include "engine/script/ScriptAction.h"
#include "engine/type/Fields.h"
#include "game/effects/backgrounds/Planet.h"

namespace game {

class SetPlanetTimeIndexAct final : public ScriptAction {
    SCRIPT_ACTION(SetPlanetTimeIndexAct, ScriptAction)
public:
    void OnEnter() override {
        Planet::Ins().SetTimeIndexToBg(timeIndex, planetAlpha, planetMoveSpeed);
        Finish();
    }

private:
    int timeIndex = 0;
    float planetAlpha = 0, planetMoveSpeed = 0;
};

SCRIPT_ACTION_FIELDS(SetPlanetTimeIndexAct) {
    FIELD(timeIndex, "timeIndex");
    FIELD(planetAlpha, "planetAlpha");
    FIELD(planetMoveSpeed, "planetMoveSpeed");
}

} // namespace game
