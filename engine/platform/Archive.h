// Reads a zip archive entry by entry, in its order. Each object belongs to one thread, any will do.
//
//     Archive archive(path, password);
//     while (archive.Next())
//         if (!archive.IsFolder()) archive.Extract(folder, [&](int64_t written) { return !stop; });
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

struct ArchiveError : std::runtime_error {
    using runtime_error::runtime_error;
};

class Archive {
public:
    // All operations throw ArchiveError: a missing or damaged file, a wrong password, a name that is absolute or holds
    // "..", more data than an entry announced, or more than the limits.
    struct Limits {
        int64_t entries = 200'000, entryBytes = int64_t(1) << 30, totalBytes = int64_t(8) << 30;
    };
    explicit Archive(const std::string& fullPath, const std::string& password = "");
    Archive(const std::string& fullPath, const std::string& password, Limits limits);
    ~Archive();

    int64_t TotalSize() const;  // of all files, unpacked
    int Count() const;          // of entries, folders included

    bool Next();  // to the next entry, at first to the first; false after the last
    const std::string& Name() const;
    bool IsFolder() const;  // its name ends in "/"
    int64_t Size() const;   // unpacked

    std::string Read();  // the whole entry
    // Writes the entry below a folder, with the folders it needs. `progress` hears the bytes written of this entry
    // after every piece; when it answers false, the half-written file is deleted and the result is false.
    bool Extract(const std::string& fullFolder, const std::function<bool(int64_t)>& progress = {});

private:
    struct Zip;
    std::unique_ptr<Zip> m_zip;
};
