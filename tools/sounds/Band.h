// The instruments of the valley's music. Each tune is made in three arrangements: as written, with other instruments
// (the "new" style of the settings), and for the night: slower, softer and without drums.
#pragma once
#include "Score.h"

struct Player {
    Instrument asWritten, anew, byNight;
    Sound operator()(float pitch, float seconds) const {
        return (Score::s_setting == Setting::Anew    ? anew
                : Score::s_setting == Setting::Night ? byNight
                                                     : asWritten)(pitch, seconds);
    }
};

namespace players {

inline Sound Strings(float pitch, float seconds) { return Pluck(pitch, seconds + 1.2f, 0.55f); }
inline Sound Thumbs(float pitch, float seconds) { return Pluck(pitch, seconds + 0.8f, 0.15f); }
inline Sound Breath(float pitch, float seconds) { return Flute(pitch, seconds * 0.94f); }
inline Sound Whisper(float pitch, float seconds) { return Breath(pitch, seconds).Volume(0.42f); }  // as loud as Strings
inline Sound Chimes(float pitch, float) { return Bell(pitch, 2.2f, 0.25f); }
inline Sound Chime(float pitch, float) { return Bell(pitch, 1.8f, 0.08f); }
inline Sound Slates(float pitch, float) { return Tile(pitch); }

}  // namespace players

inline const Player Zither{players::Strings, players::Whisper, players::Thumbs};
inline const Player Thumb{players::Thumbs, players::Strings, players::Thumbs};
inline const Player Pipe{players::Breath, players::Chimes, Jar};
inline const Player Bells{players::Chimes, players::Chimes, players::Chime};
inline const Player Bow{Fiddle, players::Breath, players::Breath};
inline const Player Jars{Jar, Reed, Jar};
inline const Player Tiles{players::Slates, players::Strings, players::Chime};
