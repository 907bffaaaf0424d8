#include "Synth.h"

#include <numeric>

namespace {

// White noise, the same in every build.
struct Noise {
    uint32_t state;
    explicit Noise(int seed) : state(uint32_t(seed) * 2654435761u | 1) {}
    float operator()() {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return float(int32_t(state)) / 2147483648.0f;
    }
};

float Decay(float time, float half) { return std::exp2(-time / half); }

template <class F>
Sound Make(float seconds, F&& sample) {
    Sound sound(seconds);
    for (size_t i = 0; i < sound.Samples().size(); ++i) sound.Samples()[i] = sample(float(i) / RATE);
    return sound;
}

// A resonant filter with two poles and two zeros. Its gain is 1 at the peak.
struct Resonance {
    float a1 = 0, a2 = 0, gain = 0, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    void Tune(float hertz, float width) {
        const float w = TAU * std::min(hertz, RATE * 0.45f) / RATE, alpha = std::sin(w) * width / 2;
        a1 = -2 * std::cos(w) / (1 + alpha);
        a2 = (1 - alpha) / (1 + alpha);
        gain = alpha / (1 + alpha);
    }
    float operator()(float x) {
        const float y = gain * (x - x2) - a1 * y1 - a2 * y2;
        x2 = x1;
        x1 = x;
        y2 = y1;
        y1 = y;
        return y;
    }
};

}  // namespace

Sound& Sound::Add(float at, const Sound& other, float volume) {
    const size_t start = size_t(std::lround(std::max(at, 0.0f) * RATE));
    if (m_samples.size() < start + other.m_samples.size()) m_samples.resize(start + other.m_samples.size());
    for (size_t i = 0; i < other.m_samples.size(); ++i) m_samples[start + i] += other.m_samples[i] * volume;
    return *this;
}

Sound& Sound::Volume(float factor) {
    for (float& sample : m_samples) sample *= factor;
    return *this;
}

Sound& Sound::Fade(float in, float out) {
    const float end = Seconds();
    for (size_t i = 0; i < m_samples.size(); ++i) {
        const float time = float(i) / RATE;
        m_samples[i] *= std::min({1.0f, in > 0 ? time / in : 1, out > 0 ? (end - time) / out : 1});
    }
    return *this;
}

Sound& Sound::Low(float hertz) {
    const float share = 1 - std::exp(-TAU * hertz / RATE);
    float first = 0, second = 0;
    for (float& sample : m_samples) {
        first += (sample - first) * share;
        sample = second += (first - second) * share;
    }
    return *this;
}

Sound& Sound::High(float hertz) {
    const float share = 1 - std::exp(-TAU * hertz / RATE);
    float low = 0;
    for (float& sample : m_samples) sample -= low += (sample - low) * share;
    return *this;
}

Sound& Sound::Ring(float hertz, float width) {
    Resonance resonance;
    resonance.Tune(hertz, width);
    for (float& sample : m_samples) sample = resonance(sample);
    return *this;
}

// Reverb: comb filters that damp the treble, then all-pass filters.
Sound& Sound::Room(float size, float share) {
    const size_t dry = m_samples.size();
    const float stretch = 0.4f + 0.9f * size, keep = 0.55f + 0.3f * size;
    m_samples.resize(dry + size_t((0.3f + 1.9f * size) * RATE));
    std::vector<float> echo(m_samples.size());
    for (const float delay : {0.0297f, 0.0371f, 0.0411f, 0.0437f}) {
        std::vector<float> line(size_t(delay * stretch * RATE));
        float dull = 0;
        for (size_t i = 0; i < echo.size(); ++i) {
            float& past = line[i % line.size()];
            echo[i] += past;
            dull += (past - dull) * 0.6f;
            past = m_samples[i] + dull * keep;
        }
    }
    for (const float delay : {0.005f, 0.0017f}) {
        std::vector<float> line(size_t(delay * RATE));
        for (size_t i = 0; i < echo.size(); ++i) {
            float& past = line[i % line.size()];
            const float in = echo[i] + past * 0.6f;
            echo[i] = past - in * 0.6f;
            past = in;
        }
    }
    for (size_t i = 0; i < echo.size(); ++i) m_samples[i] += echo[i] * share * 0.25f;
    const size_t tail = m_samples.size() - dry;  // fades out, however long the echo would last
    for (size_t i = dry; i < m_samples.size(); ++i) m_samples[i] *= 1 - float(i - dry) / float(tail);
    return *this;
}

Sound& Sound::Tremble(float hertz, float depth) {
    for (size_t i = 0; i < m_samples.size(); ++i)
        m_samples[i] *= 1 - depth * (0.5f + 0.5f * std::sin(TAU * hertz * float(i) / RATE));
    return *this;
}

Sound& Sound::Wrap(float seconds) {
    const size_t length = size_t(std::lround(seconds * RATE));
    for (size_t i = length; i < m_samples.size(); ++i) m_samples[i % length] += m_samples[i];
    m_samples.resize(length);
    return *this;
}

Sound& Sound::Blend(float seconds) {
    const size_t length = size_t(std::lround(seconds * RATE)), more = m_samples.size() - length;
    for (size_t i = 0; i < more; ++i) {
        const float share = float(i) / float(more) * TAU / 4;
        m_samples[i] = m_samples[i] * std::sin(share) + m_samples[length + i] * std::cos(share);
    }
    m_samples.resize(length);
    return *this;
}

Sound& Sound::Trim() {
    size_t end = m_samples.size();
    while (end > 0 && std::fabs(m_samples[end - 1]) < 0.0005f) --end;
    m_samples.resize(end);
    return Fade(0, 0.005f);
}

Sound& Sound::Press(float most) {
    const float knee = most * 0.6f;
    for (float& sample : m_samples)
        if (const float over = std::fabs(sample) - knee; over > 0)
            sample = std::copysign(knee + (most - knee) * std::tanh(over / (most - knee)), sample);
    return *this;
}

float Sound::Peak() const {
    float peak = 0;
    for (float sample : m_samples) peak = std::max(peak, std::fabs(sample));
    return peak;
}

float Sound::Loudness(bool isTune) const {
    Sound weighed = *this;
    weighed.High(250).High(250);
    const size_t window = RATE / 10;
    const std::vector<float>& s = weighed.m_samples;
    std::vector<float> tenths(1);  // power of each tenth of a second, measured at overlapping positions
    float sum = 0;
    for (size_t i = 0; i < s.size(); ++i) {
        sum += s[i] * s[i] - (i >= window ? s[i - window] * s[i - window] : 0);
        if (i % (window / 20) == 0 || i + 1 == s.size()) tenths.push_back(std::max(sum, 0.0f) / float(window));
    }
    const auto average = [&](float least) {
        std::erase_if(tenths, [&](float power) { return power < least; });
        return std::accumulate(tenths.begin(), tenths.end(), 0.0f) / float(tenths.size());
    };
    return std::sqrt(isTune ? average(average(0) / 10) : std::ranges::max(tenths));
}

// Noise circulates in a delay line that is one period long, and loses treble in each turn, like a string.
Sound Pluck(float pitch, float seconds, float bright) {
    const float period = RATE / pitch, life = std::clamp(2000 / pitch, 2.5f, 6.0f);
    // `loss` is the part that each turn should lose. Where averaging neighbouring samples would lose more, they are
    // mixed unequally.
    const float loss = 6.9f / (pitch * life), most = loss / (1 - std::cos(TAU / period));
    const float mix = most < 0.25f ? (1 - std::sqrt(1 - 4 * most)) / 2 : 0.5f, keep = most < 0.25f ? 1 : 1 - loss;
    const size_t length = size_t(period - mix - 0.1f);
    const float rest = period - mix - float(length), tune = (1 - rest) / (1 + rest);
    std::vector<float> line(length);
    Noise noise(static_cast<int>(pitch));
    float dull = 0;
    for (float& sample : line) sample = dull += (noise() - dull) * (0.12f + 0.7f * bright);
    const float middle = std::accumulate(line.begin(), line.end(), 0.0f) / float(length);
    const size_t place = std::max<size_t>(1, length / 7);  // where the string is plucked: near its end
    std::vector<float> plucked(length);
    for (size_t i = 0; i < length; ++i) plucked[i] = line[i] - middle - (line[(i + place) % length] - middle) * 0.7f;
    line = plucked;
    float before = 0, in = 0, out = 0;
    Sound sound = Make(seconds, [&, i = size_t(0)](float) mutable {
        float& sample = line[i++ % length];
        const float soft = keep * (sample + (before - sample) * mix);
        before = sample;
        out = tune * (soft - out) + in;  // all-pass filter that delays by the missing fraction of a sample
        in = soft;
        return std::exchange(sample, out);
    });
    return sound.Fade(0.003f, 0.08f).Volume(0.7f / std::max(sound.Peak(), 0.01f));
}

Sound Flute(float pitch, float seconds) {
    float phase = 0;
    Sound sound = Make(seconds, [&](float t) {
        const float vibrato = 0.006f * std::clamp((t - 0.25f) * 3, 0.0f, 1.0f) * std::sin(TAU * 5.2f * t);
        const float scoop = -0.02f * Decay(t, 0.02f);
        phase += TAU * pitch * (1 + vibrato + scoop) / RATE;
        const float rise = 1 - Decay(t, 0.02f),
                    swell = 0.85f + 0.15f * std::sin(TAU * 5.2f * t) * std::min(t * 2, 1.0f);
        return rise * swell *
               (std::sin(phase) + 0.5f * rise * std::sin(2 * phase) + 0.32f * rise * std::sin(3 * phase) +
                0.16f * rise * std::sin(4 * phase) + 0.08f * std::sin(5 * phase));
    });
    const Sound breath = Hiss(seconds, int(pitch)).Ring(pitch * 2, 0.3f).Low(pitch * 3);
    return sound.Add(0, breath, 0.2f).Volume(0.42f).Fade(0, std::min(0.09f, seconds * 0.4f));
}

Sound Bell(float pitch, float seconds, float hard) {
    struct Partial {
        float ratio, volume, life;
    };
    static constexpr Partial partials[] = {{1, 1, 1},           {2.005f, 0.5f, 0.6f}, {2.76f, 0.45f, 0.45f},
                                           {4.07f, 0.3f, 0.3f}, {5.4f, 0.3f, 0.18f},  {8.9f, 0.2f, 0.08f}};
    return Make(seconds,
                [&](float t) {
                    float sum = 0;
                    for (const Partial& p : partials) {
                        if (pitch * p.ratio > RATE * 0.45f) break;
                        const float strength = p.ratio == 1 ? 1 : hard * 2;
                        sum += p.volume * strength * Decay(t, seconds * 0.16f * p.life) *
                               std::sin(TAU * pitch * p.ratio * t);
                    }
                    return 0.45f * sum * std::min(t * 800, 1.0f);
                })
        .Fade(0, seconds * 0.3f);
}

Sound Reed(float pitch, float seconds) {
    return Make(seconds,
                [&](float t) {
                    float sum = 0;
                    for (int k = 1; k <= 7 && pitch * float(k) < RATE * 0.4f;
                         k += k == 1 ? 1 : 2)  // harmonics 1, 2, 4 and 6
                        sum += std::sin(TAU * pitch * float(k) * t + 0.3f * std::sin(TAU * 3.1f * t)) / float(k * k);
                    return 0.4f * sum;
                })
        .Fade(std::min(0.25f, seconds / 3), std::min(0.4f, seconds / 2));
}

Sound Fiddle(float pitch, float seconds) {
    float phase = 0;
    Sound sound = Make(seconds, [&](float t) {
        phase += pitch * (1 + 0.007f * std::clamp((t - 0.2f) * 3, 0.0f, 1.0f) * std::sin(TAU * 5.6f * t)) / RATE;
        phase -= std::floor(phase);
        float sum = 0;
        for (int k = 1; k <= 9 && pitch * float(k) < RATE * 0.4f; ++k)
            sum += std::sin(TAU * phase * float(k)) / float(k);
        return sum;
    });
    const Sound box = Sound(sound).Ring(1100, 0.9f);
    return sound.Low(1500)
        .Add(0, box, 0.5f)
        .Volume(0.4f)
        .Fade(std::min(0.07f, seconds / 4), std::min(0.12f, seconds / 3));
}

Sound Jar(float pitch, float seconds) {
    Sound sound = Make(seconds, [&](float t) {
        const float w = TAU * pitch * (1 - 0.015f * Decay(t, 0.03f)) * t;
        return 0.6f * std::sin(w) + 0.09f * std::sin(2 * w) + 0.07f * std::sin(3 * w);
    });
    return sound.Add(0, Hiss(seconds, int(pitch)).Ring(pitch, 0.25f), 0.35f)
        .Volume(0.65f)
        .Fade(std::min(0.06f, seconds / 3), std::min(0.16f, seconds / 2));
}

Sound Tile(float pitch) {
    const float life = std::clamp(60 / pitch, 0.05f, 0.25f);
    return Make(8 * life,
                [&](float t) {
                    return 0.6f * Decay(t, life) * std::sin(TAU * pitch * t) +
                           0.22f * Decay(t, life * 0.25f) * std::sin(TAU * pitch * 3.93f * t) +
                           0.12f * Decay(t, 0.008f) * std::sin(TAU * std::min(pitch * 9.2f, RATE * 0.4f) * t);
                })
        .Fade(0.001f, life);
}

Sound Wood(float pitch) {
    return Make(0.18f,
                [&](float t) {
                    return 0.8f * (Decay(t, 0.012f) * std::sin(TAU * pitch * t) +
                                   0.5f * Decay(t, 0.006f) * std::sin(TAU * pitch * 2.6f * t));
                })
        .Fade(0.0005f, 0.05f);
}

// Small speakers play nothing below 400 Hz. There only the overtones and the stick make a drum audible.
Sound Drum(float pitch) {
    float phase = 0;
    Sound skin = Make(0.6f, [&](float t) {
        phase += TAU * pitch * (1 + 0.9f * Decay(t, 0.015f)) / RATE;
        return 0.55f * std::tanh(2 * Decay(t, 0.07f) * std::sin(phase)) +
               0.4f * Decay(t, 0.03f) * std::sin(phase * 6.7f);
    });
    const Sound stick = Shape(Hiss(0.07f).High(400).Low(2200), {{0, 1}, {0.015f, 0.6f}, {0.07f, 0}});
    return skin.Add(0, stick, 1.6f).Fade(0.001f, 0.1f);
}

Sound Shaker(float seconds) {
    return Shape(Hiss(seconds, 5).High(4500), {{0, 0}, {seconds * 0.1f, 2.5f}, {seconds * 0.4f, 0.8f}, {seconds, 0}});
}

Sound Clapper() {
    const Sound slap = Shape(Hiss(0.16f, 7).High(900).Low(4200), {{0, 1}, {0.012f, 0.3f}, {0.16f, 0}});
    return Wood(1150).Volume(0.5f).Add(0, slap, 0.7f).Add(0.011f, slap, 1.2f).Fade(0.0005f, 0.03f);
}

float At(const Curve& curve, float time) {
    if (curve.empty()) return 0;
    for (size_t i = 1; i < curve.size(); ++i)
        if (time < curve[i].first) {
            const auto [from, low] = curve[i - 1];
            const auto [to, high] = curve[i];
            return low + (high - low) * std::max(0.0f, (time - from) / (to - from));
        }
    return curve.back().second;
}

Sound Glide(const Curve& pitch, float seconds, Tone tone) {
    float phase = 0;  // in periods, 0 to 1
    return Make(seconds, [&](float t) {
        const float step = At(pitch, t) / RATE;
        phase += step;
        phase -= std::floor(phase);
        if (tone == Tone::Soft) return std::sin(TAU * phase);
        // Omits harmonics that are too high for the sample rate.
        float sum = 0;
        const int most = std::min(tone == Tone::Sharp ? 12 : 9, int(0.45f / std::max(step, 0.001f)));
        for (int k = 1; k <= std::max(most, 1); k += tone == Tone::Sharp ? 1 : 2)
            sum += std::sin(TAU * phase * float(k)) / float(tone == Tone::Sharp ? k : k * k);
        return sum * 0.6f;
    });
}

Sound Hiss(float seconds, int seed) {
    Noise noise(seed);
    return Make(seconds, [&](float) { return noise(); });
}

Sound Wind(const Curve& pitch, float seconds, float width, int seed) {
    Noise noise(seed);
    Resonance first, second;
    return Make(seconds, [&](float t) {
        first.Tune(At(pitch, t), width);
        second.Tune(At(pitch, t), width);
        return second(first(noise())) * 1.6f / std::sqrt(width);
    });
}

Sound Shape(Sound sound, const Curve& volume) {
    for (size_t i = 0; i < sound.Samples().size(); ++i) sound.Samples()[i] *= At(volume, float(i) / RATE);
    return sound;
}

Sound Run(const std::function<Sound(float)>& instrument, std::string_view steps, float gap, int octave) {
    static constexpr int scale[] = {0, 2, 4, 5, 7, 9, 11, 12, 14};
    Sound sound;
    for (size_t i = 0; i < steps.size(); ++i)
        if (steps[i] != ' ') sound.Add(float(i) * gap, instrument(Note(scale[steps[i] - '1'] + 12 * octave)));
    return sound;
}

float Note(int half) { return 261.63f * std::exp2(float(half) / 12); }
