// The file that stores the players. A crash while it is written leaves the last version intact. There are two backups
// beside it: the version before (.old), in case the disk damages the file, and the version that was loaded at a server
// start, kept for at least a day (.start), in case a bug of the game damages the data. A lock keeps other servers away.
#pragma once
#include <chrono>
#include <string>
#include <string_view>

class SaveFile {
public:
    // Waits up to `lockTimeout` for another server to release the file, then throws.
    SaveFile(const std::string& path, std::chrono::seconds lockTimeout);
    ~SaveFile();
    SaveFile(const SaveFile&) = delete;

    std::string Read() const;            // empty without a file; throws on read errors or if all versions are damaged
    void MakeStartBackup() const;        // makes the backup .start; to be called once the data read has proved usable
    void Write(std::string_view bytes);  // throws if they aren't safely on the disk

private:
    void Replace(std::string_view bytes, const std::string& former) const;  // `former`: new name of the present file
    std::string m_path, m_old, m_start;
    std::string m_written;  // checksum of what Write has written last
    int m_lock;
};
