// The file that keeps the players. Whatever happens while it is written, the last one stays; beside it lies the one
// before (.old), for the day on which a disk damages what was good, and one of an earlier day (.start), for the day on
// which the game itself does. Only one server at a time has it.
#pragma once
#include <chrono>
#include <string>
#include <string_view>

class SaveFile {
public:
    // Another server may be about to end: waits so long for it, then throws.
    SaveFile(const std::string& path, std::chrono::seconds patience);
    ~SaveFile();
    SaveFile(const SaveFile&) = delete;

    std::string Read() const;            // empty when there is no file; throws when it can't be read or none is whole
    void KeepStart() const;              // once it is sure that the game can use what was read
    void Write(std::string_view bytes);  // throws when they don't lie on the disk afterwards

private:
    void Put(std::string_view bytes, const std::string& former) const;  // which is what the present file is called then
    std::string m_path, m_old, m_start;
    std::string m_written;  // the checksum of what Write has left there
    int m_lock;
};
