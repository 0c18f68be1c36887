/*
 * Registers the names of the audio enums, each with its first and last value. NameOf builds event,
 * state and parameter names from them, so renaming an enumerator also changes the sound that is
 * asked for.
 */
#include "game/frame/audio/AudioNames.h"

#include "engine/type/Enum.h"

ENUM_NAMES(game::Util::AudioTypes, 0, 6);
ENUM_NAMES(game::Util::GroundType, 0, 4);
ENUM_NAMES(game::Util::CarrierAudioType, 0, 9);
ENUM_NAMES(game::Util::UiAudioType, 0, 7);
ENUM_NAMES(game::Util::MusicEventType, 0, 8);
ENUM_NAMES(game::Util::PuzzleAudioType, 0, 22);
ENUM_NAMES(game::Util::CtrlType, 0, 25);
ENUM_NAMES(game::Util::RTPCType, 0, 25);
ENUM_NAMES(game::Util::AmbientType, 101, 703);
ENUM_NAMES(game::Util::MusicType, 0, 903);
ENUM_NAMES(game::Util::CharacterAudioType, 0, 51);
ENUM_NAMES(game::Util::AiAudioType, 0, 63);
ENUM_NAMES(game::Util::ObjectAudioType, 0, 100);
