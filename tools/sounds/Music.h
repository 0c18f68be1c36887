#pragma once

#include "Synth.h"

Stereo MenuMusic();
Stereo FirstChapterMusic();
Stereo DangerMusic();
Stereo FlashbackMusic();
Stereo FactoryHum();
Stereo Wind();
