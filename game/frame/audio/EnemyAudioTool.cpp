/*
 * Expands the list of sounds once more, into a field and a callable for each.
 */
#include "game/frame/audio/EnemyAudioTool.h"

#include "engine/type/Fields.h"

namespace game::Util {

COMPONENT_FIELDS(EnemyAudioTool) {
#define SOUND(name)     \
    FIELD(name, #name); \
    CALL(Play##name);
    ENEMY_SOUNDS(SOUND)
#undef SOUND
}

} // namespace game::Util
