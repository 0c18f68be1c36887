/*
 * One macro list yields a method and a SoundEvent for each enemy sound, and the source file
 * registers both from the same list. SOUND is defined anew before each expansion and undefined
 * after it.
 */
#pragma once

#include "engine/object/Component.h"
#include "engine/sound/SoundEvent.h"
#include "game/foundation/Names.h"

// A new sound needs only a new row here; its name also becomes the name of the field in content,
// so renaming a row loses what was picked there.
#define ENEMY_SOUNDS(SOUND)       \
    SOUND(TerminatorNoise)        \
    SOUND(TerminatorFly)          \
    SOUND(TerminatorGround)       \
    SOUND(TerminatorJump)         \
    SOUND(TerminatorLight)        \
    SOUND(TerminatorAlert)        \
    SOUND(TerminatorFoot)         \
    SOUND(TerminatorCatchPrepare) \
    SOUND(TerminatorHookShoot)    \
    SOUND(TerminatorHookMove)     \
    SOUND(TerminatorCatch)        \
    SOUND(TerminatorShock)        \
    SOUND(TerminatorPierce)       \
    SOUND(TerminatorRoar)         \
    SOUND(TerminatorLookAround)   \
    SOUND(AlarmBotIdle)           \
    SOUND(AlarmBotScan)           \
    SOUND(AlarmBotAlarm)          \
    SOUND(AlarmBotMove)

namespace game::Util {

// The sounds of enemies, picked in content, for the events of clips: PlayTerminatorFoot(isPlay, emitter).
class EnemyAudioTool final : public Component {
    COMPONENT(EnemyAudioTool, Component)
public:
// The cast drops the id that Post returns, since both branches must have the type void.
#define SOUND(name) \
    void Play##name(bool isPlay, const Ref<SceneObject>& o) { isPlay ? void(name.Post(o)) : name.Stop(o); }
    ENEMY_SOUNDS(SOUND)
#undef SOUND

private:
#define SOUND(name) SoundEvent name;
    ENEMY_SOUNDS(SOUND)
#undef SOUND
};

} // namespace game::Util
