// sounds OUT [WORD]        writes all sounds, or those whose path contains the word, to OUT/<folder>/<name>.wav
// sounds --measure [WORD]  prints length, peak, loudness, and for loops the jump between end and beginning
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>
#include <thread>

#include "Sets.h"
#include "Wav.h"

namespace fs = std::filesystem;

void Set::Add(const std::string& names, std::function<Sound()> make, Kind kind) {
    for (size_t at = 0; at < names.size();) {
        const size_t end = std::min(names.find(' ', at), names.size());
        entries.push_back({folder + "/" + names.substr(at, end - at), kind, make});
        at = end + 1;
    }
}

std::vector<Set*>& Set::All() {
    static std::vector<Set*> sets;
    return sets;
}

namespace {

constexpr float LOUDEST = 0.9f;  // peak; leaves headroom for several sounds at the same time

bool IsLoop(Kind kind) { return kind == Kind::Loop || kind == Kind::Lull || kind == Kind::Air; }
bool IsLong(Kind kind) { return IsLoop(kind) || kind == Kind::Jingle; }
float LoudnessOf(Kind kind) {
    switch (kind) {
        case Kind::Effect: return 0.15f;
        case Kind::Quiet: return 0.07f;
        case Kind::Jingle: return 0.075f;
        case Kind::Loop: return 0.058f;
        case Kind::Lull: return 0.04f;
        case Kind::Air: return 0.012f;
    }
    return 0;
}

// The largest difference between adjacent samples, and that between the last and the first one.
std::pair<float, float> Steps(const Sound& sound) {
    const std::vector<float>& s = sound.Samples();
    float inside = 0;
    for (size_t i = 1; i < s.size(); ++i) inside = std::max(inside, std::fabs(s[i] - s[i - 1]));
    return {inside, s.empty() ? 0 : std::fabs(s.front() - s.back())};
}

// Normalizes a sound to the loudness of its kind. Throws if it is silent or invalid, or if a loop has an audible seam.
Sound Finish(const Set::Entry& entry) {
    Sound sound = entry.make();
    for (float sample : sound.Samples())
        if (!std::isfinite(sample)) throw std::runtime_error("it contains infinite or undefined samples");
    const float loudness = sound.Loudness(IsLong(entry.kind));
    if (loudness < 1e-5f) throw std::runtime_error("it is silent");
    sound.Volume(std::min(LoudnessOf(entry.kind) / loudness, 2 * LOUDEST / sound.Peak())).Press(LOUDEST);
    if (!IsLoop(entry.kind)) return sound.Fade(0.001f, 0).Trim();
    const auto [inside, seam] = Steps(sound);
    if (seam > inside) throw std::runtime_error("it doesn't loop smoothly");
    return sound;
}

// Leaves an unchanged file untouched, so that it isn't packed again.
void Write(const fs::path& file, const std::string& bytes) {
    std::ifstream old(file, std::ios::binary);
    if (std::string(std::istreambuf_iterator<char>(old), {}) == bytes) return;
    fs::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    if (!out.write(bytes.data(), std::streamsize(bytes.size()))) throw std::runtime_error("can't be written");
}

}  // namespace

int main(int count, char** words) {
    if (count < 2) {
        std::cerr << "sounds OUT [WORD] | sounds --measure [WORD]\n";
        return 2;
    }
    const bool measure = words[1] == std::string("--measure");
    const std::string word = count > 2 ? words[2] : "";
    std::map<std::string, Set::Entry> chosen;
    for (Set* set : Set::All()) {
        set->fill(*set);
        for (Set::Entry& entry : set->entries)
            if (entry.path.find(word) != std::string::npos && !chosen.emplace(entry.path, entry).second) {
                std::cerr << "two sounds are called " << entry.path << '\n';
                return 1;
            }
    }
    std::atomic<bool> good = true;
    std::mutex lock;
    auto next = chosen.begin();
    const auto work = [&] {
        while (true) {
            const Set::Entry* entry;
            {
                std::lock_guard guard(lock);
                if (next == chosen.end()) return;
                entry = &(next++)->second;
            }
            try {
                const Sound sound = Finish(*entry);
                if (!measure)
                    Write(fs::path(words[1]) / (entry->path + ".wav"),
                          IsLoop(entry->kind) ? SmallWav(sound) : Wav(sound));
                else
                    std::printf("%-48s %6.2f s  peak %.2f  loud %.3f  seam %.3f of %.3f\n", entry->path.c_str(),
                                double(sound.Seconds()), double(sound.Peak()), double(sound.Loudness()),
                                double(Steps(sound).second), double(Steps(sound).first));
            } catch (const std::exception& error) {
                std::lock_guard guard(lock);
                std::cerr << entry->path << ": " << error.what() << '\n';
                good = false;
            }
        }
    };
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(work);
    threads.clear();
    return !good;
}
