#pragma once

#include "engine/resource/ResourceFile.h"

// While it lives, the tables and rooms of tests/content/journey/ stand in for the game's: two short rooms
// side by side (10010, 10020), one without a file (10030), one without its ground (10040), one far away
// (10050).
struct SmallJourney : engine::ResourceFile::Overlay {
    SmallJourney() : Overlay("tests/content/journey") {}
};
