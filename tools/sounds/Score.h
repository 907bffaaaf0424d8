// Music in numbered notation: `1` to `7` are the steps of the scale, `0` is a rest, each one beat long.
//
//     5' 5,   an octave higher, lower      5_ 5=   half a beat, a quarter      5.  half as long again
//     5 -     a beat longer                4#      half a tone higher          |   bars, for the eye
//
//     Score(96, 62).Play(Strings(), "3 5 6 1' | 5 - - -").Chords(Reeds(), "1 6 4 5").Loop()
#pragma once
#include "Synth.h"

using Instrument = std::function<Sound(float pitch, float seconds)>;

enum class Setting { Written, Anew, Night };

class Score {
public:
    static inline thread_local Setting s_setting = Setting::Written;  // see Band.h

    Score(float beatsAMinute, int tonic, int beatsABar = 4);  // tonic: half tones above middle C

    // `from`: the bar where it begins, counted from 0. Volumes vary a little, as hands do.
    Score& Play(const Instrument& instrument, std::string_view notes, float volume = 1, int octave = 0, int from = 0);
    // Broken chords: `chords` has one step of the scale a bar; `pattern` is as many letters as notes a bar, each a tone
    // of the chord from below: a b c d e f, `.` is a rest. Only d is a third, which not every melody likes.
    Score& Break(const Instrument& instrument, std::string_view chords, std::string_view pattern, float volume = 1,
                 int octave = 0, int from = 0);
    Score& Hold(const Instrument& instrument, std::string_view chords, float volume = 1, int octave = 0, int from = 0);
    // Percussion: a letter a part of the bar, `x` loud, `o` soft, anything else silent; repeated for so many bars.
    Score& Beat(const Sound& sound, std::string_view pattern, int bars, float volume = 1, int from = 0);

    Sound Loop(float room = 0.3f, float share = 0.35f);  // the end leads into the beginning
    Sound End(float room = 0.4f, float share = 0.4f);    // rings out

private:
    void Put(const Instrument& instrument, int half, float beat, float beats, float volume);
    float m_beat;  // seconds
    int m_tonic, m_beatsABar;
    float m_end = 0;  // beats written so far; always whole bars
    uint32_t m_hand = 1;
    Sound m_sound;
};
