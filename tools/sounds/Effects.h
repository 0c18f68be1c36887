/*
 * Lists sound effects as names with functions that make waves.
 */
#pragma once

#include "Synth.h"

struct Effect {
    const char* name;
    std::function<Wave()> make;
};
const std::vector<Effect>& Effects();
