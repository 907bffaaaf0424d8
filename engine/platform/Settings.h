// What the game remembers between runs, by key; written at once into /settings.json of the writable root.
// Secrets don't belong here: see Secrets.h. Main thread.
#pragma once
#include <string>
#include <string_view>

namespace Settings {

// A key that is missing, or holds another kind of value, gives the fallback.
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = "");
bool Has(std::string_view key);
bool HasText(std::string_view value);  // under whatever key

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
void Delete(std::string_view key);
void DeleteAll();

}  // namespace Settings
