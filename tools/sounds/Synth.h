// Synthesizes sounds: instruments create them, and `Sound` mixes and filters them.
//
// Mono, RATE samples per second. Times are in seconds, pitches in hertz, volumes from 0 to 1.
#pragma once
#include "../../wire/Standard.h"

inline constexpr int RATE = 22050;
inline constexpr float TAU = 6.2831853f;

class Sound {
public:
    explicit Sound(float seconds = 0) : m_samples(size_t(seconds * RATE)) {}

    // All of these change the sound and return it, so that calls can be chained.
    Sound& Add(float at, const Sound& other, float volume = 1);  // mixed in; extends the sound if needed
    Sound& Volume(float factor);
    Sound& Fade(float in, float out);          // fades in and out, in seconds
    Sound& Low(float hertz);                   // low-pass filter
    Sound& High(float hertz);                  // high-pass filter
    Sound& Ring(float hertz, float width);     // band-pass filter, like a hollow body
    Sound& Room(float size, float share);      // reverb; size 0 is a kitchen, 1 a valley. Makes the sound longer
    Sound& Tremble(float hertz, float depth);  // tremolo
    Sound& Wrap(float seconds);                // makes a loop of this length: what is longer is added to the beginning
    Sound& Blend(float seconds);               // the same for noise, with a crossfade
    Sound& Trim();                             // removes silence at the end
    Sound& Press(float most);                  // soft limiter: compresses peaks instead of clipping them

    float Seconds() const { return float(m_samples.size()) / RATE; }
    float Peak() const;
    // Perceived loudness on a small speaker: of the loudest tenth of a second, or for a tune, of all but its soft
    // parts.
    float Loudness(bool isTune = false) const;

    std::vector<float>& Samples() { return m_samples; }
    const std::vector<float>& Samples() const { return m_samples; }

private:
    std::vector<float> m_samples;
};

// Instruments. Each fades out by itself.
Sound Pluck(float pitch, float seconds = 2, float bright = 0.5f);  // string, plucked with a thumb (0) or nail (1)
Sound Flute(float pitch, float seconds);                           // bamboo flute with some breath
Sound Bell(float pitch, float seconds = 1.5f, float hard = 0.5f);  // small bell; hard: strength of the high partials
Sound Reed(float pitch, float seconds);                            // mouth organ, for soft chords
Sound Fiddle(float pitch, float seconds);                          // two-stringed fiddle
Sound Jar(float pitch, float seconds);                             // blown over the rim
Sound Tile(float pitch);                                           // roof tile, struck with a spoon
Sound Wood(float pitch);                                           // wood block
Sound Drum(float pitch);
Sound Shaker(float seconds = 0.08f);
Sound Clapper();  // two boards that clap

// Raw material for effects
using Curve = std::vector<std::pair<float, float>>;  // points (time, value), connected by straight lines
float At(const Curve& curve, float time);
enum class Tone { Soft, Hollow, Sharp };  // sine, triangle, saw
Sound Glide(const Curve& pitch, float seconds, Tone tone = Tone::Soft);
Sound Hiss(float seconds, int seed = 1);                                          // white noise
Sound Wind(const Curve& pitch, float seconds, float width = 0.5f, int seed = 1);  // noise with an audible pitch
Sound Shape(Sound sound, const Curve& volume);

// Plays notes at intervals of `gap`: `1` to `9` are notes of the C major scale, and a space is a rest.
Sound Run(const std::function<Sound(float)>& instrument, std::string_view steps, float gap, int octave = 1);

float Note(int half);  // frequency in hertz, `half` semitones above middle C
