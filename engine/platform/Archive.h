// Reads the entries of a zip archive in their order. Paths are as in Files.h. An Archive can be used by any thread, but
// only by one at a time.
//
//     Archive archive("/res_12.zip");
//     while (archive.Next()) archive.Extract("/", [&](int64_t written) { return !stop; });
//
// All functions throw ArchiveError: if the file is missing or damaged, the password is wrong, the name of an entry is
// absolute or contains "..", an entry is longer than declared, a limit is exceeded, or the disk is full.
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
struct ArchiveNotWritten : ArchiveError {  // a problem of the disk, not of the archive
    using ArchiveError::ArchiveError;
};

class Archive {
public:
    static constexpr int64_t MAX_SIZE = int64_t(8) << 30;    // of all entries, uncompressed
    static constexpr int64_t MAX_READ = int64_t(512) << 20;  // of an entry that is read into memory

    explicit Archive(std::string_view path, const std::string& password = "");
    ~Archive();

    int64_t TotalSize() const;  // of all files, uncompressed
    int Count() const;          // number of entries, including folders

    // Throws if the archive is empty, or if any entry can't be unpacked. Next then starts with the first entry again.
    void Check();

    bool Next();  // goes to the next entry, at first to the first one; returns false after the last one
    const std::string& Name() const;
    bool IsFolder() const;  // its name ends in "/"
    int64_t Size() const;   // uncompressed

    std::string Read();  // the whole entry
    // Writes the entry into a folder, and creates the folders that it needs. `progress` is called repeatedly with the
    // number of bytes written so far. If it returns false, the partial file is deleted and Extract returns false.
    bool Extract(std::string_view folder, const std::function<bool(int64_t)>& progress = {});

private:
    struct Zip;
    std::unique_ptr<Zip> m_zip;
};
