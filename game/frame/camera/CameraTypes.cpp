/*
 * Gives both enums their value names, over ranges ending at their highest values, 1300 and 3.
 */
#include "game/frame/camera/CameraTypes.h"

#include "engine/type/Enum.h"

ENUM_NAMES(game::Util::GlobalFilter, 0, 1300);
ENUM_NAMES(game::Util::ScreenEffect, 0, 3);
