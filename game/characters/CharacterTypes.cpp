/*
 * Registers the enums' names; the numbers are the last value or, for flags, the highest bit:
 * Locked::State is 1 << 12.
 */
#include "game/characters/CharacterTypes.h"

#include "engine/type/Enum.h"

ENUM_NAMES(game::CharacterType, 0, 24);
ENUM_NAMES(game::PressLv, 0, 9);
ENUM_NAMES(game::UpdateType, 0, 2);
ENUM_NAMES(game::DieType, 0, 12);
FLAG_NAMES(game::Locked, 12);
FLAG_NAMES(game::Environment, 7);
FLAG_NAMES(game::CharacterAttributeType, 1);
