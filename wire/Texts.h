// Every text that a player reads, by its key: Text("MAILBOX_DAYS_LEFT", days).
#pragma once
#include <functional>

#include "Format.h"

std::string Text(std::string_view key);  // a missing key shows itself

template <class A, class... B>
std::string Text(std::string_view key, const A& first, const B&... more) {
    return Format(Text(key), first, more...);
}

namespace Texts {

// Replaces the whole table. Lines are `key = text`, `//` begins a comment, backslash and n are a line break; of two
// lines with one key the later wins.
void Replace(std::string_view table);
// The same form for other files: calls `entry` for each line.
void Read(std::string_view lines, const std::function<void(std::string key, std::string value)>& entry);
bool Has(std::string_view key);

}  // namespace Texts
