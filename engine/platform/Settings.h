// Settings that are kept between runs, by key. Each change is written immediately to /settings.json in the writable
// root. For secrets, use Secrets.h. Main thread only.
//
// Each player on this machine has their own settings, with keys that end in `player`. The key without that end has the
// value for players who haven't changed it.
#pragma once
#include <string>
#include <string_view>

namespace Settings {

// Name of another player's server, while the player plays there. It decides much of what the game stores, such as ids
// and what a level allows. Therefore settings change only for that server: their keys end in this name. All players of
// this machine share them there.
inline std::string visitedServer;
inline std::string player;  // set at the login; empty at the login screen and on a visited server

enum Scope {
    OWN,         // for the player who is logged in
    EVERYWHERE,  // for all players of this machine, such as the volume and the versions of installed files
};

// These return the fallback if the key is missing or its value has another type.
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = "");
bool Has(std::string_view key);
bool HasText(std::string_view prefix, std::string_view value);  // whether any key with this prefix has this value

void SetInt(std::string_view key, int value, Scope scope = OWN);
void SetFloat(std::string_view key, float value, Scope scope = OWN);
void SetText(std::string_view key, std::string_view value, Scope scope = OWN);
void Delete(std::string_view key);  // the value for all players
void DeleteAll();

}  // namespace Settings
