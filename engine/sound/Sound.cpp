/*
 * Passes the public functions on. Those about events, parameters and states go to the current
 * run's Player, while Open, Pause and Mix go to the mixer that outlives it.
 */
#include "engine/sound/Sound.h"

#include "engine/sound/Player.h"

namespace engine::sound {

PlayingId Post(const Ref<SceneObject>& object, std::string_view event, Callback<void(PlayingId)> onEnd) {
    return Player::Current().Post(object, event, std::move(onEnd));
}

void Stop(PlayingId id) {
    // 0 is what Post() returns when nothing started, so there is nothing to look for.
    if (id != 0) Player::Current().Stop([id](const Voice& voice) { return voice.id == id; });
}

void StopAll() {
    Player::Current().Stop([](const Voice&) { return true; });
}

void SetParameter(std::string_view name, float value) { Player::Current().SetParameter(name, value); }
void SetState(std::string_view group, std::string_view state) { Player::Current().SetState(group, state); }
void Open() { OpenDevice(&Player::Output()); }
void Pause(bool isPaused) { Player::Output().Pause(isPaused); }
void Update() { Player::Current().Update(); }
void Mix(std::span<int16_t> samples) { Player::Output().Mix(samples); }

} // namespace engine::sound
