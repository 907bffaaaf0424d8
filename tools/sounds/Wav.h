// Converts sounds to WAV files.
#pragma once
#include "Synth.h"

std::string Wav(const Sound& sound);
// Compressed to a quarter of the size, with some noise 33 dB below the sound. Used for loops, which would take up most
// of the package otherwise.
std::string SmallWav(const Sound& sound);
