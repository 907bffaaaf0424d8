#include "Settings.h"

#include <nlohmann/json.hpp>

#include "Files.h"
#include "Log.h"

namespace Settings {
namespace {

using Json = nlohmann::json;
constexpr const char* FILE = "/settings.json";

struct Store {
    std::string root;
    std::string file;  // the file's content when it was last read or written
    Json values = Json::object();
};

// Another game may be open, for example on a friend's server, and have changed the file.
void ReadChanges(Store& store) {
    const std::optional<std::string> file = Files::Read(store.root + FILE);
    if (!file || *file == store.file) return;
    store.file = *file;
    // Refuses deeply nested values, as writing them again would overflow the stack.
    constexpr int MAX_DEPTH = 100;
    bool isTooDeep = false;
    const auto accepts = [&](int depth, Json::parse_event_t, const Json&) {
        isTooDeep |= depth > MAX_DEPTH;
        return !isTooDeep;
    };
    Json values = Json::parse(*file, accepts, false);
    if (values.is_object()) store.values = std::move(values);
    else Log::Error(std::string(FILE) + " can't be read, and will be replaced.");
}

Store& GetStore() {
    static Store s_store;
    if (const std::string root = Files::GetWritableRoot(); root != s_store.root) {
        s_store = {.root = root};
        ReadChanges(s_store);
    }
    return s_store;
}
Json& Values() { return GetStore().values; }

std::string GetOwnKey(std::string_view key) { return std::string(key) + (player.empty() ? visitedServer : player); }

const Json* Find(std::string_view key) {
    const Json& values = Values();
    auto found = values.find(GetOwnKey(key));
    if (found == values.end()) found = values.find(key);
    return found == values.end() ? nullptr : &*found;
}

void Save() {
    if (Files::GetWritableRoot().empty()) return;  // in tests without files
    std::string file = Values().dump(1, '\t', false, Json::error_handler_t::replace);
    if (Files::Write(FILE, file)) GetStore().file = std::move(file);
}

template <class T>
void Set(std::string_view key, const T& value, Scope scope) {
    Json wanted = value;
    const Json* const now = Find(key);
    if (now && *now == wanted && now->is_number_float() == wanted.is_number_float()) return;
    ReadChanges(GetStore());
    Values()[scope == EVERYWHERE ? std::string(key) : GetOwnKey(key)] = std::move(wanted);
    Save();
}

}  // namespace

int GetInt(std::string_view key, int fallback) {
    const Json* const value = Find(key);
    if (!value || !value->is_number_integer()) return fallback;
    const int64_t number = value->get<int64_t>();
    return number == int(number) ? int(number) : fallback;
}

float GetFloat(std::string_view key, float fallback) {
    const Json* const value = Find(key);
    return value && value->is_number() ? value->get<float>() : fallback;
}

std::string GetText(std::string_view key, std::string_view fallback) {
    const Json* const value = Find(key);
    return value && value->is_string() ? value->get<std::string>() : std::string(fallback);
}

bool Has(std::string_view key) { return Find(key); }
bool HasText(std::string_view prefix, std::string_view value) {
    return std::ranges::any_of(
        Values().items(), [&](const auto& item) { return item.key().starts_with(prefix) && item.value() == value; });
}

void SetInt(std::string_view key, int value, Scope scope) { Set(key, value, scope); }
void SetFloat(std::string_view key, float value, Scope scope) { Set(key, value, scope); }
void SetText(std::string_view key, std::string_view value, Scope scope) { Set(key, value, scope); }

void Delete(std::string_view key) {
    ReadChanges(GetStore());
    if (Values().erase(std::string(key))) Save();
}

void DeleteAll() {
    Values() = Json::object();
    Save();
}

}  // namespace Settings
