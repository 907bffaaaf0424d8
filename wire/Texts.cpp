#include "Texts.h"

#include <mutex>
#include <shared_mutex>
#include <unordered_map>

namespace {

struct Hash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
using Table = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;

std::shared_mutex s_lock;  // the server may run in another thread
Table s_table;

std::string_view Trim(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t"), last = text.find_last_not_of(" \t");
    return first == text.npos ? "" : text.substr(first, last - first + 1);
}

std::string WithBreaks(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); ++i)
        if (text.substr(i, 2) == "\\n") {
            out += '\n';
            ++i;
        } else out += text[i];
    return out;
}

}  // namespace

std::string Text(std::string_view key) {
    std::shared_lock guard(s_lock);
    const auto found = s_table.find(key);
    return found == s_table.end() ? std::string(key) : found->second;
}

namespace Texts {

void Read(std::string_view text, const std::function<void(std::string key, std::string value)>& entry) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // byte order mark
    while (!text.empty()) {
        const size_t end = std::min(text.find_first_of("\r\n"), text.size());
        std::string_view line = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        while (!line.empty() && static_cast<unsigned char>(line[0]) < 32) line.remove_prefix(1);
        const size_t equals = line.find('=');
        if (line.starts_with("//") || equals == line.npos || equals + 1 == line.size()) continue;
        const std::string_view key = Trim(line.substr(0, equals));
        if (!key.empty()) entry(std::string(key), WithBreaks(Trim(line.substr(equals + 1))));
    }
}

void Replace(std::string_view text) {
    Table table;
    Read(text, [&](std::string key, std::string value) { table.insert_or_assign(std::move(key), std::move(value)); });
    std::unique_lock guard(s_lock);
    s_table.swap(table);
}

bool Has(std::string_view key) {
    std::shared_lock guard(s_lock);
    return s_table.contains(key);
}

}  // namespace Texts
