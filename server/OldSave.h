// Saved games of the versions before SQLite, which stored the members of structs by position, without names.
// OldSave.cpp can be deleted once nobody has such a file any more.
#pragma once
#include <chrono>
#include <optional>
#include <string>

#include "Database.h"

// Returns nullopt if the file is something else, or damaged.
std::optional<Database::Players> ReadOldSave(const std::string& path);

// The lock of such a file. A server of an older version would replace the file by its own once more when it ends.
class OldLock {
public:
    // Throws if the file isn't released until then.
    OldLock(const std::string& path, std::chrono::steady_clock::time_point end);
    ~OldLock();
    OldLock(const OldLock&) = delete;

private:
    int m_file;
};
