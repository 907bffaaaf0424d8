// Settings that are kept between runs, by key. Each change is written immediately to /settings.json in the writable
// root. For secrets, use Secrets.h. Main thread only.
#pragma once
#include <string>
#include <string_view>

namespace Settings {

// These return the fallback if the key is missing or its value has another type.
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = "");
bool Has(std::string_view key);
bool HasText(std::string_view value);  // whether any key has this value

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
void Delete(std::string_view key);
void DeleteAll();

}  // namespace Settings
