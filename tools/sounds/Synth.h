// Sounds out of numbers: instruments make them, `Sound` lays them over each other.
//
// One channel, RATE samples a second; times in seconds, pitches in hertz, volumes 0 to 1.
#pragma once
#include "../../wire/Standard.h"

inline constexpr int RATE = 22050;
inline constexpr float TAU = 6.2831853f;

class Sound {
public:
    explicit Sound(float seconds = 0) : m_samples(size_t(seconds * RATE)) {}

    // All of these change the sound and return it, so that calls can be chained.
    Sound& Add(float at, const Sound& other, float volume = 1);  // grows when the other one is longer
    Sound& Volume(float factor);
    Sound& Fade(float in, float out);          // seconds of rising and of dying away
    Sound& Low(float hertz);                   // keeps what lies below
    Sound& High(float hertz);                  // keeps what lies above
    Sound& Ring(float hertz, float width);     // keeps a band, as a hollow body does
    Sound& Room(float size, float share);      // size 0 to 1: a kitchen to a valley; the sound grows by its echo
    Sound& Tremble(float hertz, float depth);  // louder and softer
    Sound& Wrap(float seconds);                // a loop: what sounds beyond its end goes on at its beginning
    Sound& Blend(float seconds);               // the same for noises: what is longer than the loop fades into its start
    Sound& Trim();                             // drops the silence at the end
    Sound& Press(float most);                  // rounds peaks off instead of cutting them

    float Seconds() const { return float(m_samples.size()) / RATE; }
    float Peak() const;
    // About as ears weigh it on a small speaker: of its loudest tenth of a second, or of all of a tune that isn't soft.
    float Loudness(bool isTune = false) const;

    std::vector<float>& Samples() { return m_samples; }
    const std::vector<float>& Samples() const { return m_samples; }

private:
    std::vector<float> m_samples;
};

// Instruments. Every one dies away by itself.
Sound Pluck(float pitch, float seconds = 2, float bright = 0.5f);  // a string; bright 0 is a thumb, 1 a nail
Sound Flute(float pitch, float seconds);                           // bamboo, with some breath
Sound Bell(float pitch, float seconds = 1.5f, float hard = 0.5f);  // a little one; hard brings the high partials
Sound Reed(float pitch, float seconds);                            // a mouth organ, for soft chords
Sound Fiddle(float pitch, float seconds);                          // two strings and a bow
Sound Jar(float pitch, float seconds);                             // blown over its rim
Sound Tile(float pitch);                                           // off a roof, struck with a spoon
Sound Wood(float pitch);                                           // a knock on a wood block
Sound Drum(float pitch);
Sound Shaker(float seconds = 0.08f);
Sound Clapper();  // two boards, on the beats at which one claps

// Raw material for effects.
using Curve = std::vector<std::pair<float, float>>;  // (time, value), straight lines between
float At(const Curve& curve, float time);
enum class Tone { Soft, Hollow, Sharp };  // sine, triangle, saw
Sound Glide(const Curve& pitch, float seconds, Tone tone = Tone::Soft);
Sound Hiss(float seconds, int seed = 1);                                          // white noise
Sound Wind(const Curve& pitch, float seconds, float width = 0.5f, int seed = 1);  // noise whose pitch can be heard
Sound Shape(Sound sound, const Curve& volume);

// Notes one after another: `1` to `7` are steps of the scale of C, `8` and `9` go on above; a blank waits.
Sound Run(const std::function<Sound(float)>& instrument, std::string_view steps, float gap, int octave = 1);

float Note(int half);  // hertz of a number of half tones above middle C
