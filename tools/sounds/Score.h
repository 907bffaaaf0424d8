// Music in numbered notation: `1` to `7` are the notes of the scale and `0` is a rest, each one beat long.
//
//     5' 5,   an octave higher, lower      5_ 5=   half a beat, a quarter      5.  1.5 times as long
//     5 -     one beat longer              4#      a semitone higher            |   bar line, ignored
//
//     Score(96, 2).Play(Zither, "3 5 6 1' | 5 - - -").Hold(Reed, "1 6", 0.1f).Loop()
#pragma once
#include "Synth.h"

using Instrument = std::function<Sound(float pitch, float seconds)>;

enum class Setting { Written, Anew, Night };

class Score {
public:
    static inline thread_local Setting s_setting = Setting::Written;  // set while a sound is made; see Band.h

    Score(float beatsAMinute, int tonic, int beatsABar = 4);  // tonic: in semitones above middle C

    // `from`: the bar in which it begins, counted from 0. Volume and timing vary a little, as if played by hand.
    Score& Play(const Instrument& instrument, std::string_view notes, float volume = 1, int octave = 0, int from = 0);
    // Broken chords. `chords` has the root of one chord per bar, as a note of the scale. `pattern` divides the bar into
    // equal parts: `a` to `f` play a note of the chord, from the lowest to the highest, and `.` is a rest. Only `d` is
    // a third, which clashes with some melodies.
    Score& Break(const Instrument& instrument, std::string_view chords, std::string_view pattern, float volume = 1,
                 int octave = 0, int from = 0);
    // Held chords, one per bar.
    Score& Hold(const Instrument& instrument, std::string_view chords, float volume = 1, int octave = 0, int from = 0);
    // Percussion. `pattern` divides the bar into equal parts: `x` loud, `o` soft, anything else silent. Silent at
    // night.
    Score& Beat(const Sound& sound, std::string_view pattern, int bars, float volume = 1, int from = 0);

    Sound Loop(float room = 0.3f, float share = 0.35f);  // a loop: the end fades into the beginning
    Sound End(float room = 0.4f, float share = 0.4f);    // ends with the last notes fading

private:
    void Put(const Instrument& instrument, int half, float beat, float beats, float volume);
    float m_beat;  // seconds
    int m_tonic, m_beatsABar;
    float m_end = 0;  // beats so far; always whole bars
    uint32_t m_hand = 1;
    Sound m_sound;
};
