// Saved games of the versions before SQLite, which stored the members of structs by position, without names.
// OldSave.cpp can be deleted once players have no such files any more.
#pragma once
#include <optional>
#include <string>

#include "Database.h"

// Returns nullopt if the file is something else, or damaged.
std::optional<Database::Players> ReadOldSave(const std::string& path);
