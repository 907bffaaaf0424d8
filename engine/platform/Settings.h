// Settings that are kept between runs, by key. Each change is written immediately to /settings.json in the writable
// root. For secrets, use Secrets.h. Main thread only.
#pragma once
#include <string>
#include <string_view>

namespace Settings {

// Name of another player's server, while the player plays there. It decides much of what the game stores, such as ids
// and what a level allows. Therefore settings change only for that server, under keys that end in this name; unchanged
// ones are the same as at home. Keys that already end in the name have no counterpart at home.
inline std::string visitedServer;

enum Scope {
    HERE,
    EVERYWHERE,  // for the player's choices about this machine, such as the volume, and for installed files
};

// These return the fallback if the key is missing or its value has another type.
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = "");
bool Has(std::string_view key);
bool HasText(std::string_view prefix, std::string_view value);  // whether any key with this prefix has this value

void SetInt(std::string_view key, int value, Scope scope = HERE);
void SetFloat(std::string_view key, float value, Scope scope = HERE);
void SetText(std::string_view key, std::string_view value, Scope scope = HERE);
void Delete(std::string_view key);
void DeleteAll();

}  // namespace Settings
