/*
 * Pairs names with functions that compose stereo sound, in two lists.
 */
#pragma once

#include "Synth.h"

struct Composition {
    const char* name;
    Stereo (*compose)();
};
const std::vector<Composition>& Pieces(); // of music
const std::vector<Composition>& Ambiences();
