/*
 * Watches the angular velocity of a rigid body and posts a sound when a fast enough swing goes the
 * other way.
 */
#include "game/frame/audio/RotatePipelineAudio.h"

#include <cmath>

#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(RotatePipelineAudio) {
    FIELD(rig, "rig");
    FIELD(extent, "extent");
    CALL(Drop);
    CALL(Reset);
}

void RotatePipelineAudio::OnFrame() {
    if (!isAudio || std::abs(rig->AngularVelocity()) <= extent) return;
    const int direction = rig->AngularVelocity() > 0 ? 1 : 2;
    // At an extent of 2, speeds of 3, 1 and 3 sound once; 3, 1 and -3 sound twice, as slow frames
    // leave curAudio alone.
    if (std::exchange(curAudio, direction) == direction) return;
    pid = Util::AudioTool::Instance().PlayPipeSwingSound(Object(), direction);
}

void RotatePipelineAudio::Drop() {
    isAudio = false;
    sound::Stop(pid);
}

void RotatePipelineAudio::Reset() { isAudio = true; }

} // namespace game
