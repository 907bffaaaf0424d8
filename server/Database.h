// The SQLite database that stores the players. Other programs can read it at any time. A lock file beside it keeps
// other servers away, also those of versions before SQLite.
//
// What was written survives a crash of the server. A power cut can lose the last ten seconds, but damages nothing.
// The folder .backups beside the file has a backup of the last start or hour, in case the disk damages the file, and
// one of a start on each of the last days, in case a bug of the game damages the data. A file that was damaged, changed
// by another program or converted is kept there, too. Other files there are left alone.
#pragma once
#include <chrono>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class DateTime;
struct sqlite3;
struct sqlite3_stmt;

class Database {
public:
    // Creates the file if there is none, and replaces a damaged one by its newest intact backup. Throws if another
    // server doesn't release it in time, if there is no intact backup, and if a newer version of the game has saved the
    // file.
    Database(const std::string& path, std::chrono::seconds lockTimeout);
    ~Database();

    using Players = std::map<std::string, std::map<std::string, std::string>>;
    Players Read() const;  // data by account and name of the part; the account "" has what all players share
    struct Part {
        std::string_view account, name, data;
    };
    void Write(const std::vector<Part>& parts);     // all or nothing; throws if it fails
    static inline thread_local size_t written = 0;  // bytes that this thread has written

    // Puts everything on the disk, and makes a backup every hour. Another thread may write meanwhile. Throws if it
    // fails.
    void Sync();

    // Returns whether another program has deleted, replaced or overwritten the file since the last Sync. Must be called
    // by the same thread as Sync.
    bool IsForeign() const;
    // Begins a new file with these parts, and keeps the foreign one beside it.
    void Renew(const std::vector<Part>& all);

private:
    struct Close {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Connection = std::unique_ptr<sqlite3, Close>;
    using Statement = std::unique_ptr<sqlite3_stmt, Close>;
    struct Lock {
        Lock(const std::string& path, std::chrono::seconds timeout);
        ~Lock();
        int file;
    };
    void Open();
    Connection Connect(const std::string& path) const;
    Statement Prepare(const Connection& connection, const std::string& sql) const;
    std::string Run(const Connection& connection, const std::string& sql) const;  // returns the first value
    int GetVersion(const Connection& connection) const;                           // 0 for an empty file, or DAMAGED
    void Write(const Connection& connection, const Statement& write, const std::vector<Part>& parts) const;
    void ReturnJournal() const;
    void WriteNew(const std::string& path, const std::vector<Part>& parts) const;  // replaces the file
    void TakeOver(const std::string& path) const;
    void MoveOldBackups() const;
    std::string NameBackup(const std::string& kind, DateTime time) const;
    std::vector<std::string> FindBackups(const std::string& kind) const;            // newest first
    std::string AddBackup(const std::string& kind, const std::string& file) const;  // returns its name
    void Restore() const;
    void BackUp(const Connection& connection, bool isStart);

    const std::string m_path, m_backups;  // the file, and the folder with a slash at its end
    const Lock m_lock;
    const char* m_system = nullptr;  // SQLite's module for files and locks; null is the usual one
    std::chrono::steady_clock::time_point m_lastBackup = std::chrono::steady_clock::now();
    // When the file was last changed by Sync: everything else writes only to the journal. Zero if there is no journal.
    std::filesystem::file_time_type m_changed;
    Connection m_connection, m_other;  // m_other is used by Sync
    Statement m_write;
};
