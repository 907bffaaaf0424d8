// A line of the battle report. It keeps the key of its text and the creatures and number in it, so that tests can
// check whether the line is true.
#pragma once
#include <functional>

#include "Ref.h"
#include "Texts.h"

class XwCharacterEntity;

struct BattleLine {
    BattleLine() = default;
    template <class... A>
    explicit BattleLine(const std::string& key, const A&... words) : key(key), text(Text(key, ToArgument(words)...)) {
        (Note(words), ...);
    }

    std::string key, text;
    Ref<XwCharacterEntity> portraitOf;  // whose portrait is shown next to the line; may be null
    int64_t first = 0, second = 0;      // ids of the creatures in the text; 0 if there is none
    double number = 0;                  // the last number in the text

    // Called for each new line. Only for tests, so it may outlive the session.
    static inline std::function<void(const BattleLine&)> onShown;

private:
    static std::string ToArgument(const std::string& text) { return text; }
    static std::string ToArgument(const XwCharacterEntity& who);
    static std::string ToArgument(const Ref<XwCharacterEntity>& who);
    template <class T>
        requires std::is_arithmetic_v<T>
    static T ToArgument(T number) {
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
