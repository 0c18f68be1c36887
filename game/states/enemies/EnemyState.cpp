/*
 * Ties an enemy's sound to the visit of a state: it is started at once and its stop is booked with
 * AtEnd, so a state that is broken off leaves nothing playing.
 */
#include "game/states/enemies/EnemyState.h"

#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(EnemyState) {}
COMPONENT_FIELDS(AttackingState) {}

void EnemyState::PlayMeanwhile(Util::AiAudioType sound) {
    Util::AudioTool::Instance().PostSound(Object(), sound);
    AtEnd({*this, [this, sound] { Util::AudioTool::Instance().PostSound(Object(), sound, false); }});
}

} // namespace game
