// The pictures that the program can draw, in sets. Each source file registers its set when the program starts:
//
//     static Set animals("Animals", [](Set& set) { set.Add("cub", [] { return Cub(); }); });
//
// This writes Animals/cub.png.
#pragma once
#include "Paint.h"

struct Set {
    struct Entry {
        std::string folder, name;
        std::function<Picture()> draw;
    };
    std::string name;  // also the folder, except for AddTo()
    std::function<void(Set&)> fill;
    std::vector<Entry> entries;
    std::vector<std::pair<std::string, std::string>> texts;  // (path, text); same path: same file

    Set(std::string name, std::function<void(Set&)> fill) : name(std::move(name)), fill(std::move(fill)) {
        All().push_back(this);
    }
    Set(const Set&) = delete;
    void Add(std::string picture, std::function<Picture()> draw) { AddTo(name, std::move(picture), std::move(draw)); }
    void AddTo(std::string folder, std::string picture, std::function<Picture()> draw) {
        entries.push_back({std::move(folder), std::move(picture), std::move(draw)});
    }
    // Scaled-down pixels look blurred. So a picture that windows show at several widths is drawn for each of them:
    // "coin", and "coin@28" for 28 units.
    void AddSizes(const std::string& folder, const std::string& picture, const std::vector<int>& widths,
                  const std::function<Picture(int)>& draw) {  // widths: in frame pixels, the original one first
        for (int width : widths)
            AddTo(folder, width == widths[0] ? picture : picture + "@" + std::to_string(2 * width),
                  [=] { return draw(width).Scaled(2); });
    }
    void AddText(std::string path, std::string text) { texts.push_back({std::move(path), std::move(text)}); }
    static std::vector<Set*>& All() {
        static std::vector<Set*> sets;
        return sets;
    }
};
