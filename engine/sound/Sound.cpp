#include "engine/sound/Sound.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace engine::sound {

PlayingId Post(const Ref<SceneObject>&, std::string_view, Callback<void(PlayingId)>) {
    NotBuilt("sound::Post");
    return 0;
}
void Stop(PlayingId) { NotBuilt("sound::Stop"); }
void StopAll() { NotBuilt("sound::StopAll"); }
void SetParameter(std::string_view, float) { NotBuilt("sound::SetParameter"); }
void SetState(std::string_view, std::string_view) { NotBuilt("sound::SetState"); }
void Open() { NotBuilt("sound::Open"); }
void Update() {}
void Mix(std::span<int16_t> samples) { std::ranges::fill(samples, int16_t(0)); }

} // namespace engine::sound
