#pragma once

#include "engine/physics/RigidBody.h"
#include "engine/sound/Sound.h"
#include "game/foundation/Names.h"

namespace game {

// The sound of a pipe that swings: once for each change of its direction.
class RotatePipelineAudio final : public Component {
    COMPONENT(RotatePipelineAudio, Component)
public:
    void Drop(); // silent from now on
    void Reset();

protected:
    void OnStart() override { isAudio = true; }
    void OnFrame() override;

private:
    Ref<RigidBody> rig;
    float extent = 2; // degrees a second; slower swings are not heard
    int curAudio = 0; // 1 and 2: the directions
    sound::PlayingId pid = 0;
    bool isAudio = true;
};

} // namespace game
