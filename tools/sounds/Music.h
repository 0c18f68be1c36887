#pragma once

#include "Synth.h"

Stereo MenuMusic();
Stereo FirstChapterMusic();
Stereo DangerMusic();
Stereo FlashbackMusic();
Stereo SafeMusic();
Stereo RunMusic();
Stereo NervousMusic();
Stereo VideoMusic();
Stereo FactoryHum();
Stereo Wind();
