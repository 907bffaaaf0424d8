// The game's files. Paths begin with "/" and are relative to a root: the writable one is searched first, then the
// game's package. Paths that lead out of their root are invalid. Thread-safe.
//
// Full paths in a root are accepted, too: GetWritableRoot() + "/x" and "/x" are the same file.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {

// Must be called first: without roots, no files are found.
void SetRoots(const std::string& writable, const std::string& package);
std::string UserFolder();  // the default folder for the player's data on this machine
std::string GetWritableRoot();
std::string GetPackageRoot();

std::optional<std::string> Find(std::string_view path);  // the full path in the first root that has the file
bool Exists(std::string_view path);                      // a file or a folder, in either root
std::optional<std::string> Read(std::string_view path);  // the whole file; nullopt if it can't be read
std::vector<std::string> List(std::string_view folder);  // names in both roots, sorted; folders end in "/"

// These change only the writable root. On failure, for example if the disk is full, they log an error and return false.
bool Write(std::string_view path, std::string_view bytes);  // completely or not at all; creates folders as needed
bool Append(std::string_view path, std::string_view bytes);
bool Rename(std::string_view from, std::string_view to);  // replaces an existing file
bool Delete(std::string_view path);                       // also returns true if there was no such file
bool DeleteFolder(std::string_view path);                 // with everything in it
bool MakeFolder(std::string_view path);                   // with its parent folders

// The full path in the writable root, for code that writes the file itself; nullopt if the path is invalid.
std::optional<std::string> GetWritablePath(std::string_view path);

}  // namespace Files
