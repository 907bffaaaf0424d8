// All texts that players read, by key: Text("MAILBOX_DAYS_LEFT", days).
#pragma once
#include <functional>

#include "Format.h"

std::string Text(std::string_view key);  // returns the key if it is missing

template <class A, class... B>
std::string Text(std::string_view key, const A& first, const B&... more) {
    return Format(Text(key), first, more...);
}

namespace Texts {

// Replaces the whole table. Its lines are `key = text`. Lines that start with `//` are comments, and a backslash with
// an n is a line break. If a key occurs twice, the later line counts.
void Replace(std::string_view table);
// Reads other files with the same format. Calls `entry` for each line.
void Read(std::string_view lines, const std::function<void(std::string key, std::string value)>& entry);
bool Has(std::string_view key);

}  // namespace Texts
