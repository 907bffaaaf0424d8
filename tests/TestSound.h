// Makes sounds for tests, and measures what the player would hear.
#pragma once
#include <cmath>

#include "Sound.h"

// A WAV file of 16-bit samples.
inline std::string Wav(const std::vector<int16_t>& samples, int rate = Sound::RATE) {
    const auto number = [](uint32_t value, int bytes) {
        return std::string(reinterpret_cast<const char*>(&value), size_t(bytes));
    };
    const uint32_t size = uint32_t(samples.size() * 2);
    return "RIFF" + number(size + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(uint32_t(rate), 4) + number(uint32_t(rate) * 2, 4) + number(2, 2) + number(16, 2) + "data" +
           number(size, 4) + std::string(reinterpret_cast<const char*>(samples.data()), size);
}

// A constant level, by which a test recognises the clip.
inline std::string FlatWav(float seconds, float level) {
    return Wav(std::vector<int16_t>(size_t(seconds * Sound::RATE), int16_t(level * 32767)));
}

inline float GetLevelAfter(float seconds) {  // the level after so many seconds
    const std::vector<float> samples = Sound::Step(seconds);
    return samples.empty() ? 0 : std::round(samples[samples.size() - 2] * 100) / 100;
}
