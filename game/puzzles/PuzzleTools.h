#pragma once

#include "engine/object/Component.h"
#include "game/characters/input/InputMgr.h"
#include "game/frame/audio/AudioNames.h"

namespace game::Puzzle {

using InputModule::InputAxisType, InputModule::InputBtnType, InputModule::InputMgr;
using Util::PuzzleAudioType;

// Of keys and pads. A finger on the board is no stick: while there is one, these are zero.
Vector2 Stick(InputAxisType axis);
Vector2 RawStick(InputAxisType axis);

bool IsPaused();
void PlaySound(const Component& where, PuzzleAudioType sound, bool isPlay = true);

constexpr int Beyond(float value, float threshold) { return (value > threshold) - (value < -threshold); }
constexpr int Wrapped(int index, int count) { return (index % count + count) % count; }

} // namespace game::Puzzle
