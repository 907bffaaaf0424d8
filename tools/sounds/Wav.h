// Sounds as files that the game's engine reads.
#pragma once
#include "Synth.h"

std::string Wav(const Sound& sound);
// A quarter as long, with a breath of noise 33 dB below what sounds: for loops, which would fill the package otherwise.
std::string SmallWav(const Sound& sound);
