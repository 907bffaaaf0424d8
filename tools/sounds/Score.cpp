#include "Score.h"

#include <sstream>

namespace {

constexpr int SCALE[] = {0, 2, 4, 5, 7, 9, 11};

int HalfTones(int step) { return SCALE[(step + 70) % 7] + 12 * ((step + 70) / 7 - 10); }  // step 0 is the tonic

}  // namespace

Score::Score(float beatsAMinute, int tonic, int beatsABar)
    : m_beat(60 / beatsAMinute * (s_setting == Setting::Night ? 1.1f : 1)), m_tonic(tonic), m_beatsABar(beatsABar) {}

void Score::Put(const Instrument& instrument, int half, float beat, float beats, float volume) {
    m_hand = m_hand * 1664525 + 1013904223;
    const float chance = float(m_hand >> 8) / float(1 << 24);
    const float weight = std::fmod(beat, float(m_beatsABar)) < 0.01f ? 1.08f : 1;
    m_sound.Add(beat * m_beat + chance * 0.008f, instrument(Note(m_tonic + half), beats * m_beat),
                volume * weight * (0.88f + 0.12f * chance));
}

Score& Score::Play(const Instrument& instrument, std::string_view notes, float volume, int octave, int from) {
    struct Tone {
        int half;
        float at, beats;
    };
    std::vector<Tone> tones;
    float beat = float(from * m_beatsABar);
    std::istringstream words{std::string(notes)};
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        if (word == "-") {
            if (!tones.empty()) ++tones.back().beats;
            ++beat;
            continue;
        }
        if (word[0] < '0' || word[0] > '7') throw std::runtime_error("invalid note: " + word);
        int half = HalfTones(word[0] - '1') + 12 * octave;
        float beats = 1;
        for (char sign : std::string_view(word).substr(1)) {
            if (sign == '\'') half += 12;
            else if (sign == ',') half -= 12;
            else if (sign == '#') ++half;
            else if (sign == '_') beats /= 2;
            else if (sign == '=') beats /= 4;
            else if (sign == '.') beats *= 1.5f;
            else throw std::runtime_error("invalid note: " + word);
        }
        if (word[0] == '0') half = INT_MIN;
        tones.push_back({half, beat, beats});
        beat += beats;
    }
    if (std::fabs(std::remainder(beat, float(m_beatsABar))) > 0.01f)
        throw std::runtime_error("the last bar is not full: " + std::string(notes));
    for (const Tone& tone : tones)
        if (tone.half != INT_MIN) Put(instrument, tone.half, tone.at, tone.beats, volume);
    m_end = std::max(m_end, std::round(beat));
    return *this;
}

Score& Score::Break(const Instrument& instrument, std::string_view chords, std::string_view pattern, float volume,
                    int octave, int from) {
    static constexpr int steps[] = {0, 4, 7, 9, 11, 14};  // root, fifth, octave, tenth, twelfth, double octave
    const float part = float(m_beatsABar) / float(pattern.size());
    float beat = float(from * m_beatsABar);
    for (char chord : chords) {
        if (chord == ' ') continue;
        for (char letter : pattern) {
            if (letter != '.')
                Put(instrument, HalfTones(chord - '1' + steps[letter - 'a']) + 12 * octave, beat, part * 2, volume);
            beat += part;
        }
    }
    m_end = std::max(m_end, std::round(beat));
    return *this;
}

Score& Score::Hold(const Instrument& instrument, std::string_view chords, float volume, int octave, int from) {
    float beat = float(from * m_beatsABar);
    for (char chord : chords) {
        if (chord == ' ') continue;
        for (int step : {0, 4, 9})
            Put(instrument, HalfTones(chord - '1' + step) + 12 * octave, beat, float(m_beatsABar), volume);
        beat += float(m_beatsABar);
    }
    m_end = std::max(m_end, beat);
    return *this;
}

Score& Score::Beat(const Sound& sound, std::string_view pattern, int bars, float volume, int from) {
    const float part = float(m_beatsABar) / float(pattern.size());
    if (s_setting == Setting::Night) bars = 0;
    for (int bar = from; bar < from + bars; ++bar)
        for (size_t i = 0; i < pattern.size(); ++i)
            if (pattern[i] == 'x' || pattern[i] == 'o')
                Put([&](float, float) { return sound; }, 0, float(bar * m_beatsABar) + part * float(i), part,
                    volume * (pattern[i] == 'x' ? 1 : 0.5f));
    m_end = std::max(m_end, float((from + bars) * m_beatsABar));
    return *this;
}

Sound Score::Loop(float room, float share) { return m_sound.Room(room, share).Wrap(m_end * m_beat); }
Sound Score::End(float room, float share) { return m_sound.Room(room, share).Trim(); }
