#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "engine/object/Callback.h"

// Sounds by the names of their events. What an event does stands in the files of content/SoundEvents/.
namespace engine {

class SceneObject;

namespace sound {

// Names one playing sound; never 0, never used twice in a run.
using PlayingId = uint32_t;

// 0 when nothing starts: the object is gone, the event unknown or one that stops or pauses others, a file
// missing, the event's limit reached. "onEnd" comes once for every other id, after the frame's late hooks.
PlayingId Post(const Ref<SceneObject>& object, std::string_view event, Callback<void(PlayingId)> onEnd = {});
void Stop(PlayingId id); // fades out as its event says; nothing when it has ended
void StopAll();

// For the whole game. Unknown names are logged once and change nothing.
void SetParameter(std::string_view name, float value); // throws for a value that is not finite
void SetState(std::string_view group, std::string_view state);

// Opens the sound card. Without it, as in tests, sounds go on silently and end at the same time.
void Open();
void Pause(bool isPaused); // falls silent at once, without a click, and goes on from there
void Update(); // called by the frame. Goes on by its unscaled time and reports the sounds that ended.
// What the sound card asks for: the next moments as pairs of left and right, 44100 a second.
void Mix(std::span<int16_t> samples);
constexpr int kSampleRate = 44100;

} // namespace sound
} // namespace engine
