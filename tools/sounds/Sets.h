// The sounds that the program can make, in sets. Each source file registers its set when the program starts:
//
//     static Set bells("SoundEffect/UI", [](Set& set) { set.Add("ding", [] { return Bell(880); }); });
//
// This writes SoundEffect/UI/ding.wav, normalized to the loudness of its kind.
#pragma once
#include "Synth.h"

enum class Kind {
    Effect,  // plays once
    Quiet,   // an effect that is heard all the time, such as a click or a step
    Jingle,  // music that ends
    Loop,    // music that repeats
    Lull,    // the same for the night, softer
    Air,     // weather and ambient sounds, repeated behind the music
};

struct Set {
    struct Entry {
        std::string path;
        Kind kind;
        std::function<Sound()> make;
    };
    std::string folder;
    std::function<void(Set&)> fill;
    std::vector<Entry> entries;

    Set(std::string folder, std::function<void(Set&)> fill) : folder(std::move(folder)), fill(std::move(fill)) {
        All().push_back(this);
    }
    Set(const Set&) = delete;
    // `names`: one or more names for the same sound, separated by spaces.
    void Add(const std::string& names, std::function<Sound()> make, Kind kind = Kind::Effect);
    static std::vector<Set*>& All();
};
