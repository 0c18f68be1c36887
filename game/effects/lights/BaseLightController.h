#pragma once

#include "engine/object/Callback.h"
#include "game/foundation/Singleton.h"
#include "game/frame/configs/LightConfig.h"

namespace game {

class BaseLight;

// The light of the running level. Outside a level nothing happens, and no "finishAct" comes; nor does it when
// another change cuts in.
class BaseLightController : public Singleton<BaseLightController> {
public:
    Ref<BaseLight> CurLight;
    LightSet CurRoomLightData; // what was seen before the sub-room, until it is back

    void InitBaseLight(); // makes the rig, lit as the current checkpoint has it
    void Dispose();

    void SetLights(int chapLightId, float time, Callback<void()> finishAct = {});
    void SetLights(const RoomLights& lights, float time);

    // A room inside a room: leaving it brings back what was seen before.
    void SetSubLights(const RoomLights& lights, float time);
    void RestoreSubLights(float time);

    // For a room that cuts into a change of the set: remembers it, goes back to where it was in "time", and
    // then ends it in the time that it had left. Without an interrupted one nothing happens.
    void TempStopLightChange();
    void RestoreTempLight(float time, Callback<void()> finishAct = {});
};

} // namespace game
