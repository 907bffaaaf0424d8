#include "Wav.h"

#include <limits>

namespace {

struct Bytes {
    std::string text;
    void Put(int64_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) text += char(value >> (8 * i));
    }
};

std::string File(const Bytes& format, int samples, const std::string& data) {
    Bytes out;
    out.text = "RIFF";
    out.Put(int64_t(format.text.size() + data.size() + 32), 4);
    out.text += "WAVEfmt ";
    out.Put(int64_t(format.text.size()), 4);
    out.text += format.text;
    out.text += "fact";
    out.Put(4, 4);
    out.Put(samples, 4);
    out.text += "data";
    out.Put(int64_t(data.size()), 4);
    return out.text + data;
}

std::vector<int> Whole(const Sound& sound) {
    std::vector<int> samples;
    for (float sample : sound.Samples()) samples.push_back(int(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)));
    return samples;
}

// Adaptive differential PCM (WAV format 2). Each sample is predicted from the two before it, and four bits store the
// error in steps. The size of a step adapts to the previous errors.
constexpr int GUESSES[][2] = {{256, 0}, {512, -256}, {0, 0}, {192, 64}, {240, 0}, {460, -208}, {392, -232}};
constexpr int GROWTH[] = {230, 230, 230, 230, 307, 409, 512, 614, 768, 614, 512, 409, 307, 230, 230, 230};
constexpr int BLOCK = 256, SAMPLES_A_BLOCK = (BLOCK - 7) * 2 + 2, SMALLEST_STEP = 16;

int Guess(int old, int older, int guess) { return (old * GUESSES[guess][0] + older * GUESSES[guess][1]) / 256; }

// The size of the first step: half of the average prediction error in the first samples.
int FirstStep(std::span<const int> samples, int guess) {
    constexpr int SOON = 24;
    int wrong = 0;
    for (size_t i = 2; i < 2 + SOON; ++i) wrong += std::abs(samples[i] - Guess(samples[i - 1], samples[i - 2], guess));
    return std::clamp(wrong / SOON / 2, SMALLEST_STEP, 32767);
}

struct Block {
    double error = std::numeric_limits<double>::max();
    int guess = 0, step = 0;
    std::array<int, SAMPLES_A_BLOCK> codes{};

    void Try(std::span<const int> samples, int newGuess, int firstStep) {
        Block tried{.error = 0, .guess = newGuess, .step = firstStep};
        int older = samples[0], old = samples[1], size = firstStep;
        for (size_t i = 2; i < samples.size() && tried.error < error; ++i) {
            const int guessed = Guess(old, older, newGuess);
            const int code = std::clamp(int(std::lround(float(samples[i] - guessed) / float(size))), -8, 7);
            older = old;
            old = std::clamp(guessed + code * size, -32768, 32767);
            tried.error += double(old - samples[i]) * double(old - samples[i]);
            tried.codes[i] = code & 15;
            size = std::max(SMALLEST_STEP, size * GROWTH[code & 15] / 256);
        }
        if (tried.error < error) *this = tried;
    }
};

}  // namespace

std::string Wav(const Sound& sound) {
    Bytes format, data;
    format.Put(1, 2);
    format.Put(1, 2);
    format.Put(RATE, 4);
    format.Put(RATE * 2, 4);
    format.Put(2, 2);
    format.Put(16, 2);
    for (int sample : Whole(sound)) data.Put(sample, 2);
    return File(format, int(sound.Samples().size()), data.text);
}

std::string SmallWav(const Sound& sound) {
    Bytes format, data;
    format.Put(2, 2);
    format.Put(1, 2);
    format.Put(RATE, 4);
    format.Put(RATE * BLOCK / SAMPLES_A_BLOCK, 4);
    format.Put(BLOCK, 2);
    format.Put(4, 2);
    format.Put(32, 2);
    format.Put(SAMPLES_A_BLOCK, 2);
    format.Put(std::size(GUESSES), 2);
    for (const auto& guess : GUESSES) {
        format.Put(guess[0], 2);
        format.Put(guess[1], 2);
    }

    std::vector<int> samples = Whole(sound);
    const int length = int(samples.size());
    samples.resize((samples.size() + SAMPLES_A_BLOCK - 1) / SAMPLES_A_BLOCK * SAMPLES_A_BLOCK);
    for (size_t at = 0; at < samples.size(); at += SAMPLES_A_BLOCK) {
        const std::span part(samples.data() + at, SAMPLES_A_BLOCK);
        Block best;
        for (int guess = 0; guess < int(std::size(GUESSES)); ++guess) best.Try(part, guess, FirstStep(part, guess));
        for (const int step : {best.step / 2, best.step * 2}) best.Try(part, best.guess, std::max(step, SMALLEST_STEP));
        data.Put(best.guess, 1);
        data.Put(best.step, 2);
        data.Put(part[1], 2);
        data.Put(part[0], 2);
        for (size_t i = 2; i < part.size(); i += 2) data.Put(best.codes[i] * 16 + best.codes[i + 1], 1);
    }
    return File(format, length, data.text);
}
