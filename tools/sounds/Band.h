#pragma once

#include "Synth.h"

// Instruments: the wave of one note, from its pitch in Hz and the time for which it is held in s.
// Those that are struck have no use for the second, drums not even for the first.
using Instrument = Wave (*)(float pitch, float seconds);

Wave Pad(float, float);     // soft, swells slowly
Wave Strings(float, float); // low ones are a cello
Wave Choir(float, float);
Wave Flute(float, float);
Wave Horn(float, float);
Wave LowTone(float, float); // a round bass
Wave Growl(float, float);   // a bass with an edge

Wave Glass(float, float);
Wave Piano(float, float); // with felt on its hammers
Wave Harp(float, float);
Wave Wire(float, float);  // plucked, short
Wave Thumb(float, float); // small tongues of metal on wood

Wave Drum(float, float); // big and soft
Wave Kick(float, float);
Wave Snare(float, float);
Wave Shaker(float, float);
Wave Anvil(float, float);
Wave Press(float, float); // comes down on iron
