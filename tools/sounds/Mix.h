#pragma once

#include "Synth.h"

// Brings a sound to the loudness of its kind, which its name tells.
Wave Mixed(const std::string& name, Wave effect);
Stereo Mixed(const std::string& name, Stereo composition);
