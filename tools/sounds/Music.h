#pragma once

#include "Synth.h"

Stereo MenuMusic();
Stereo FirstChapterMusic();
Stereo FactoryHum();
