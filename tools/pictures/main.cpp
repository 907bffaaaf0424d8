// pictures OUT [WORD]            writes OUT/<Folder>/<name>.png: all pictures, or those whose path holds the word
// pictures --sheet SET FILE.png  all pictures of a set side by side, to look at
#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>
#include <thread>

#include "Sets.h"

namespace fs = std::filesystem;

namespace {

std::string Read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// A file that would not change keeps its time, so that nobody packs it anew.
void Write(const fs::path& file, const std::string& bytes) {
    if (Read(file) == bytes) return;
    std::ofstream out(file, std::ios::binary);
    if (!out.write(bytes.data(), std::streamsize(bytes.size())))
        throw std::runtime_error("can't write " + file.string());
}

// Runs work(0) to work(count - 1) on all cores; answers whether all went well.
bool Each(size_t count, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    std::atomic<bool> good = true;
    std::mutex log;
    {
        std::vector<std::jthread> threads;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            threads.emplace_back([&] {
                for (size_t index; (index = next++) < count;) try {
                        work(index);
                    } catch (const std::exception& error) {
                        std::scoped_lock lock(log);
                        std::cerr << error.what() << '\n';
                        good = false;
                    }
            });
    }
    return good;
}

bool WriteAll(const fs::path& out, const std::string& word) {
    std::vector<const Set::Entry*> chosen;
    std::set<std::string> names;
    for (Set* set : Set::All())
        for (const Set::Entry& entry : set->entries) {
            std::string path = entry.folder + "/" + entry.name;
            if (!names.insert(path).second) throw std::runtime_error("two pictures are called " + path);
            if (path.find(word) == std::string::npos) continue;
            chosen.push_back(&entry);
            fs::create_directories(out / entry.folder);
        }
    return Each(chosen.size(), [&](size_t i) {
        Write(out / chosen[i]->folder / (chosen[i]->name + ".png"), chosen[i]->draw().Png());
    });
}

bool WriteSheet(const std::string& name, const fs::path& file) {
    std::vector<Picture> pictures;
    for (Set* set : Set::All())
        if (set->name == name)
            for (const Set::Entry& entry : set->entries) pictures.push_back(entry.draw());
    if (pictures.empty()) throw std::runtime_error("there is no set " + name);
    constexpr int Width = 784, Gap = 4;  // shown doubled
    std::vector<Point> places;
    int x = Gap, y = Gap, high = 0;
    for (const Picture& picture : pictures) {
        if (x + picture.Width() + Gap > Width && x > Gap) x = Gap, y += high + Gap, high = 0;
        places.push_back({float(x), float(y)});
        x += picture.Width() + Gap, high = std::max(high, picture.Height());
    }
    Picture sheet(Width, y + high + Gap);
    sheet.Fill(0, 0, sheet.Width(), sheet.Height(), {150, 190, 140});
    for (size_t i = 0; i < pictures.size(); ++i) sheet.Draw(pictures[i], int(places[i].x), int(places[i].y));
    Write(file, sheet.Scaled(2).Png());
    return true;
}

}  // namespace

int main(int count, char** words) try {
    for (Set* set : Set::All()) set->fill(*set);
    if (count == 4 && words[1] == std::string("--sheet")) return !WriteSheet(words[2], words[3]);
    if (count == 2 || count == 3) return !WriteAll(words[1], count == 3 ? words[2] : "");
    std::cerr << "pictures OUT [WORD] | pictures --sheet SET FILE.png\n";
    return 2;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
