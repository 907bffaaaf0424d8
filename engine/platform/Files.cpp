#include "Files.h"

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "Log.h"

namespace fs = std::filesystem;

namespace Files {
namespace {

std::mutex s_lock;
std::string s_writable, s_package;

std::string WithoutSlash(std::string root) {
    while (root.size() > 1 && root.ends_with('/')) root.pop_back();
    return root;
}

bool LeadsOut(std::string_view path) {
    if (!path.starts_with('/') || path.find('\0') != path.npos) return true;
    for (size_t at = 0; at < path.size();) {
        const size_t end = std::min(path.find('/', at + 1), path.size());
        if (path.substr(at, end - at) == "/..") return true;
        at = end;
    }
    return false;
}

bool IsBelow(std::string_view path, std::string_view root) {
    return !root.empty() && path.starts_with(root) && (path.size() == root.size() || path[root.size()] == '/');
}

// The full paths where the file may be, in the order of the search.
std::vector<std::string> Places(std::string_view path) {
    const std::string writable = GetWritableRoot(), package = GetPackageRoot();
    if (LeadsOut(path)) return {};
    if (IsBelow(path, writable) || IsBelow(path, package)) return {std::string(path)};
    std::vector<std::string> places;
    for (const std::string& root : {writable, package})
        if (!root.empty()) places.push_back(root + std::string(path));
    return places;
}

bool LogFailure(const char* what, std::string_view path, const std::string& why) {
    Log::Error(std::string(what) + " " + std::string(path) + ": " + why);
    return false;
}

// Runs an operation on a path in the writable root, and logs its error.
template <class F>
bool ChangeFile(const char* what, std::string_view path, F&& step) {
    const auto place = GetWritablePath(path);
    if (!place) return LogFailure(what, path, "not in the writable folder");
    std::error_code error;
    step(fs::path(*place), error);
    return !error || LogFailure(what, path, error.message());
}

std::error_code PutBytes(const std::string& file, const char* mode, std::string_view bytes) {
    std::FILE* const out = std::fopen(file.c_str(), mode);
    if (!out) return {errno, std::generic_category()};
    errno = 0;
    bool good = std::fwrite(bytes.data(), 1, bytes.size(), out) == bytes.size();
    good = std::fflush(out) == 0 && good;
    const int error = errno;
    if (std::fclose(out) == 0 && good) return {};
    return {error ? error : EIO, std::generic_category()};
}

}  // namespace

std::string UserFolder() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    const char* const home = std::getenv("HOME");
    if (data && *data) return std::string(data) + "/bellwild";
    return std::string(home ? home : "") + "/.local/share/bellwild";
}

void SetRoots(const std::string& writable, const std::string& package) {
    std::lock_guard guard(s_lock);
    s_writable = WithoutSlash(writable);
    s_package = WithoutSlash(package);
}

std::string GetWritableRoot() {
    std::lock_guard guard(s_lock);
    return s_writable;
}

std::string GetPackageRoot() {
    std::lock_guard guard(s_lock);
    return s_package;
}

std::optional<std::string> GetWritablePath(std::string_view path) {
    const std::string root = GetWritableRoot();
    if (root.empty() || LeadsOut(path) || IsBelow(path, GetPackageRoot())) return {};
    return IsBelow(path, root) ? std::string(path) : root + std::string(path);
}

std::optional<std::string> Find(std::string_view path) {
    std::error_code error;
    for (std::string& place : Places(path))
        if (fs::exists(place, error)) return std::move(place);
    return {};
}

bool Exists(std::string_view path) { return Find(path).has_value(); }

std::optional<std::string> Read(std::string_view path) {
    const auto place = Find(path);
    std::error_code error;
    if (!place || !fs::is_regular_file(*place, error)) return {};
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> in(std::fopen(place->c_str(), "rb"), std::fclose);
    if (!in) return {};
    std::string bytes(fs::file_size(*place, error), '\0');
    if (error || std::fread(bytes.data(), 1, bytes.size(), in.get()) != bytes.size()) return {};
    return bytes;
}

std::vector<std::string> List(std::string_view folder) {
    std::set<std::string> names;
    std::error_code error;
    for (const std::string& place : Places(folder))
        for (const fs::directory_entry& entry : fs::directory_iterator(place, error))
            names.insert(entry.path().filename().string() + (entry.is_directory(error) ? "/" : ""));
    return {names.begin(), names.end()};
}

bool Write(std::string_view path, std::string_view bytes) {
    static std::atomic<int> s_count = 0;  // two threads may write the same file
    return ChangeFile("can't write", path, [&](const fs::path& place, std::error_code& error) {
        if (fs::create_directories(place.parent_path(), error); error) return;
        const std::string beside = place.string() + ".new" + std::to_string(++s_count);
        error = PutBytes(beside, "wb", bytes);
        if (!error) fs::rename(beside, place, error);
        if (error) std::remove(beside.c_str());
    });
}

bool Append(std::string_view path, std::string_view bytes) {
    return ChangeFile("can't append to", path, [&](const fs::path& place, std::error_code& error) {
        if (fs::create_directories(place.parent_path(), error); !error) error = PutBytes(place, "ab", bytes);
    });
}

bool Rename(std::string_view from, std::string_view to) {
    return ChangeFile("can't rename", from, [&](const fs::path& place, std::error_code& error) {
        const auto target = GetWritablePath(to);
        if (target) fs::rename(place, *target, error);
        else error = std::make_error_code(std::errc::invalid_argument);
    });
}

bool Delete(std::string_view path) {
    return ChangeFile("can't delete", path,
                      [](const fs::path& place, std::error_code& error) { fs::remove(place, error); });
}

bool DeleteFolder(std::string_view path) {
    return ChangeFile("can't delete", path,
                      [](const fs::path& place, std::error_code& error) { fs::remove_all(place, error); });
}

bool MakeFolder(std::string_view path) {
    return ChangeFile("can't create", path,
                      [](const fs::path& place, std::error_code& error) { fs::create_directories(place, error); });
}

}  // namespace Files
