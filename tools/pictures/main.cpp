// pictures OUT [WORD]                      writes OUT/<Folder>/<name>.png: all, or those whose path contains the word
// pictures --sheet SET FILE.png [PATTERN]  draws a set's pictures on one sheet, for checking, and prints their names
#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>
#include <regex>
#include <sstream>
#include <thread>

#include "Sets.h"

namespace fs = std::filesystem;

namespace {

std::string Read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// Leaves an unchanged file untouched, so that it isn't packed again.
void Write(const fs::path& file, const std::string& bytes) {
    if (Read(file) == bytes) return;
    std::ofstream out(file, std::ios::binary);
    if (!out.write(bytes.data(), std::streamsize(bytes.size())))
        throw std::runtime_error("can't write " + file.string());
}

// Runs work(0) to work(count - 1) on all cores. Returns whether all of them succeeded.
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

// Deletes pictures of an earlier run that no set draws any more. Their list is stored beside the folder.
void Forget(const fs::path& out, const std::set<std::string>& made) {
    fs::path list = (out / "").parent_path() += ".list";
    std::istringstream old(Read(list));
    for (std::string path; std::getline(old, path);)
        if (!made.contains(path)) fs::remove(out / path);
    std::string text;
    for (const std::string& path : made) text += path + '\n';
    Write(list, text);
}

bool WriteAll(const fs::path& out, const std::string& word) {
    std::vector<std::pair<std::string, std::function<std::string()>>> files;
    std::map<std::string, std::string> texts;
    for (Set* set : Set::All()) {
        for (const auto& [path, text] : set->texts) texts[path] += text;
        for (const Set::Entry& entry : set->entries)
            files.push_back({entry.folder + "/" + entry.name + ".png", [&] { return entry.draw().Png(); }});
    }
    for (const auto& [path, text] : texts) files.push_back({path, [&] { return text; }});
    std::set<std::string> made;
    for (const auto& [path, make] : files) {
        if (!made.insert(path).second) throw std::runtime_error("two pictures are called " + path);
        fs::create_directories((out / path).parent_path());
    }
    if (word.empty()) Forget(out, made);
    std::erase_if(files, [&](const auto& file) { return file.first.find(word) == std::string::npos; });
    return Each(files.size(), [&](size_t i) { Write(out / files[i].first, files[i].second()); });
}

// Scales the sheet to the size of a screen.
bool WriteSheet(const std::string& name, const fs::path& file, const std::string& pattern) {
    std::regex chosen(pattern);
    std::vector<const Set::Entry*> entries;
    for (Set* set : Set::All())
        for (const Set::Entry& entry : set->entries)
            if (set->name == name && std::regex_search(entry.name, chosen)) entries.push_back(&entry);
    if (entries.empty()) throw std::runtime_error("no such set or picture: " + name + " " + pattern);
    std::vector<Picture> pictures(entries.size(), Picture(1));
    if (!Each(entries.size(), [&](size_t i) { pictures[i] = entries[i]->draw(); })) return false;
    constexpr int Wide = 1560, High = 1100, Gap = 3;
    std::vector<std::pair<int, int>> places;
    int width = 0, height = 0, scale = 7;
    do {
        places.clear();
        width = 0;
        height = Gap;
        int x = Gap, high = 0;
        for (const Picture& picture : pictures) {
            if (x > Gap && (x + picture.Width() + Gap) * scale > Wide) {
                x = Gap;
                height += high + Gap;
                high = 0;
            }
            places.push_back({x, height});
            x += picture.Width() + Gap;
            high = std::max(high, picture.Height());
            width = std::max(width, x);
        }
        height += high + Gap;
    } while (scale > 1 && (height * scale > High || width * scale > Wide) && --scale);
    Picture sheet(width, height);
    sheet.Fill(0, 0, width, height, {150, 190, 140});
    for (size_t i = 0; i < pictures.size(); ++i) {  // prints one line of names per row
        std::cout << entries[i]->name
                  << (i + 1 < pictures.size() && places[i + 1].second == places[i].second ? ' ' : '\n');
        sheet.Draw(pictures[i], places[i].first, places[i].second);
    }
    Write(file, sheet.Scaled(scale).Png());
    return true;
}

}  // namespace

int main(int count, char** words) try {
    for (Set* set : Set::All()) set->fill(*set);
    if ((count == 4 || count == 5) && words[1] == std::string("--sheet"))
        return !WriteSheet(words[2], words[3], count == 5 ? words[4] : "");
    if ((count == 2 || count == 3) && *words[1] != '-') return !WriteAll(words[1], count == 3 ? words[2] : "");
    std::cerr << "pictures OUT [WORD] | pictures --sheet SET FILE.png [PATTERN]\nSets:";
    for (const Set* set : Set::All()) std::cerr << ' ' << set->name;
    std::cerr << '\n';
    return 2;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
