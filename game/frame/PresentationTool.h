#pragma once

#include <string>

#include "engine/sound/SoundEvent.h"
#include "engine/ui/UiImage.h"
#include "game/foundation/Names.h"

// Between the game and how it sounds and looks. Whatever is missing: nothing happens.
namespace game::Util::ExtendTool {

sound::PlayingId PostSound(const SoundEvent& _sound, const Ref<SceneObject>& _obj); // 0 when nothing plays
void StopSound(const SoundEvent& _sound, const Ref<SceneObject>& _obj);             // at once
// The object hears from now on, or no longer; with _playerRelated the player's ears rest meanwhile.
void SetDefaultListener(SceneObject& _obj, bool _isSet, bool _playerRelated);

std::string GetNumFormat(int num);                                             // "1,234,567"
std::string uiToColor(const std::string& text, const std::string& GameColors); // in that colour: "#ff0000"

} // namespace game::Util::ExtendTool
