// The game's files. Paths begin with "/" and are appended to a root: the writable one is searched first, then the
// game's own package. A path that leads out of its root names nothing. Any thread may call.
//
// A full path below a root is taken as well, so GetWritableRoot() + "/x" and "/x" are the same file.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {

// At the start, before anything else. Without roots no file exists.
void SetRoots(const std::string& writable, const std::string& package);
std::string UserFolder();  // where the player's own data belongs on this machine
std::string GetWritableRoot();
std::string GetPackageRoot();

std::optional<std::string> Find(std::string_view path);  // the full path, in whichever root has it
bool Exists(std::string_view path);                      // a file or a folder, in either root
std::optional<std::string> Read(std::string_view path);  // the whole file; none when it can't be read
std::vector<std::string> List(std::string_view folder);  // names in both roots, sorted; folders end in "/"

// These write in the writable root alone. False, with a line in the log, when it failed: a full disk, for example.
bool Write(std::string_view path, std::string_view bytes);  // whole or not at all; makes the folders it needs
bool Append(std::string_view path, std::string_view bytes);
bool Rename(std::string_view from, std::string_view to);  // replaces what is there
bool Delete(std::string_view path);                       // true also when there was no such file
bool DeleteFolder(std::string_view path);                 // with all that is in it
bool MakeFolder(std::string_view path);                   // with those above it

// The full path to write at, for streams of one's own; none for a path that leads out of the root.
std::optional<std::string> Place(std::string_view path);

}  // namespace Files
