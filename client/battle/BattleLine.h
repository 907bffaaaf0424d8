// A line of the battle report. It knows its text's key and whom it names, so that tests can hold it against what has
// happened.
#pragma once
#include <functional>

#include "Ref.h"
#include "Texts.h"

class XwCharacterEntity;

struct BattleLine {
    BattleLine() = default;
    template <class... A>
    explicit BattleLine(const std::string& key, const A&... words) : key(key), text(Text(key, Word(words)...)) {
        (Note(words), ...);
    }

    std::string key, text;
    Ref<XwCharacterEntity> about;   // whose portrait stands beside it, if anybody's
    int64_t first = 0, second = 0;  // the creatures among its words, by their ids
    double number = 0;              // the last one among them

    static inline std::function<void(const BattleLine&)> told;  // hears each as it is told; for tests

private:
    static std::string Word(const std::string& text) { return text; }
    static std::string Word(const XwCharacterEntity& who);
    static std::string Word(const Ref<XwCharacterEntity>& who);
    template <class T>
        requires std::is_arithmetic_v<T>
    static T Word(T number) {
        return number;
    }
    void Note(const std::string&) {}
    void Note(const XwCharacterEntity& who);
    void Note(const Ref<XwCharacterEntity>& who);
    template <class T>
        requires std::is_arithmetic_v<T>
    void Note(T value) {
        number = double(value);
    }
};
