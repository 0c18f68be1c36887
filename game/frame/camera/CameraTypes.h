#pragma once

#include "game/foundation/Names.h"

// The numbers stand in tables and content.
namespace game::Util {

// The colour filters: rows of DRFilters.
enum class GlobalFilter {
    None = 0,
    Warehouse_Init_101 = 101,
    Warehouse_Open_102 = 102,
    Warehouse_Wall_103 = 103,
    Surface_Indoor_201 = 201,
    Surface_Outdoor_202 = 202,
    Factory_General_301 = 301,
    Mine_Cave_401 = 401,
    Mine_Outdoor_402 = 402,
    Mine_Dawn_403 = 403,
    Escape_Outdoor_501 = 501,
    Garden_General_601 = 601,
    Base_General_701 = 701,
    Base_End_702 = 702,
    Dead = 1000,
    Clear = 1100,
    Breach = 1200,
    Portal = 1300,
};

// What lies over the whole picture; the templates stand in DataDefine::SeName.
enum class ScreenEffect { NormalGlitch, Water, Glitch, Breach };

} // namespace game::Util
