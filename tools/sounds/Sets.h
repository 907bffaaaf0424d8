// Sets: what the sound maker can make. One source a set; it registers its sounds when the program starts:
//
//     static Set bells("SoundEffect/UI", [](Set& set) { set.Add("ding", [] { return Bell(880); }); });
//
// The sound is then written as SoundEffect/UI/ding.wav, as loud as all others of its kind.
#pragma once
#include "Synth.h"

enum class Kind {
    Effect,  // ends in silence
    Quiet,   // an effect that is heard all the time: clicks, steps
    Jingle,  // music that ends
    Loop,    // music that goes on
    Lull,    // the same by night
    Air,     // weather, goes on behind the music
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
    // Several names, parted by blanks, share one sound.
    void Add(const std::string& names, std::function<Sound()> make, Kind kind = Kind::Effect);
    static std::vector<Set*>& All();
};
