#pragma once

#include "Synth.h"

struct Composition {
    const char* name;
    Stereo (*compose)();
};
const std::vector<Composition>& Compositions(); // music and ambience
