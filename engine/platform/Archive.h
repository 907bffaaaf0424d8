// Reads a zip archive entry by entry, in its order. Paths are those of Files.h. An object belongs to one thread at a
// time, a worker too.
//
//     Archive archive("/res_12.zip");
//     while (archive.Next()) archive.Extract("/", [&](int64_t written) { return !stop; });
//
// Every operation throws ArchiveError: for a missing or damaged file, a wrong password, a name that is absolute or
// holds
// "..", an entry longer than it says, more than the limits, a full disk.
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
struct ArchiveNotWritten : ArchiveError {  // the disk is to blame, not the archive
    using ArchiveError::ArchiveError;
};

class Archive {
public:
    static constexpr int64_t MAX_SIZE = int64_t(8) << 30;    // of all entries, unpacked
    static constexpr int64_t MAX_READ = int64_t(512) << 20;  // of an entry read into memory

    explicit Archive(std::string_view path, const std::string& password = "");
    ~Archive();

    int64_t TotalSize() const;  // of all files, unpacked
    int Count() const;          // entries, folders included

    void Check();  // throws unless there is something in it and all of it can be unpacked; Next begins anew

    bool Next();  // to the next entry, at first to the first; false after the last
    const std::string& Name() const;
    bool IsFolder() const;  // its name ends in "/"
    int64_t Size() const;   // unpacked

    std::string Read();  // the whole entry
    // Writes the entry below a folder, with the folders it needs; a folder entry makes that folder. `progress` hears
    // after every piece how many bytes of this entry are written. When it answers false, nothing is left of the entry
    // and the result is false.
    bool Extract(std::string_view folder, const std::function<bool(int64_t)>& progress = {});

private:
    struct Zip;
    std::unique_ptr<Zip> m_zip;
};
