#include "Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <ranges>
#include <thread>

#include "Clock.h"
#include "Log.h"
#include "OldSave.h"
#include "rec_walk.h"

namespace fs = std::filesystem;

namespace {

// Increase it when something is saved that older versions of the game would lose or can't handle: they refuse to load
// the file then.
constexpr int VERSION = 2;
const std::string SET_VERSION = "PRAGMA user_version = " + std::to_string(VERSION);

// The views are for people who look into the database.
const std::string SCHEMA = R"(
BEGIN;
CREATE TABLE parts (account TEXT, name TEXT, data, PRIMARY KEY (account, name));
CREATE VIEW players AS
  SELECT account, data->>'$."info.name"' AS name, data->>'$."info.level"' AS level, data->>'$."info.gold"' AS gold,
         data->>'$."info.crystal"' AS dew,
         (SELECT datetime(data->>'seen' / 1000, 'unixepoch', 'localtime') FROM parts AS hours
          WHERE hours.account = parts.account AND name = 'hours') AS last_visit
  FROM parts WHERE name = 'player' AND data->>'$."info.id"';
CREATE VIEW creatures AS
  SELECT account, value->>'species' AS species, value->>'level' AS level
  FROM parts, json_each(data) WHERE name LIKE 'creatures %' AND json_valid(data);
CREATE VIEW items AS
  SELECT account, value->>'item' AS item, value->>'count' AS count FROM parts, json_each(data) WHERE name = 'items';
)" + SET_VERSION + "; COMMIT";

constexpr int DAMAGED = -1;

const std::string HOURLY = "hourly.save";      // the backup of the last start or hour
const std::string START = "start";             // kind of the backups of the last days
const std::string UNFINISHED = ".unfinished";  // added to the name of a file while it is written

const char* const WRITE = "INSERT INTO parts VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET data = excluded.data";

struct Error : std::runtime_error {
    Error(const std::string& what, sqlite3* connection)
        : runtime_error(what + ": " + sqlite3_errmsg(connection)), code(sqlite3_errcode(connection)) {}
    int code;
};

// Creates an empty file that other users can't read. SQLite gives the same rights to the files beside it.
void Create(const std::string& path) { close(open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600)); }

void Flush(const std::string& path, int kind = 0) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC | kind);
    if (file < 0 || fsync(file) != 0) Log::Warning(path + " may not have been written: " + std::strerror(errno));
    close(file);
}
// The file at `path` exists at every moment, in its old or its new version.
void Replace(const std::string& path, const std::string& next) {
    Flush(next);
    fs::rename(next, path);
    Flush(fs::path(path).parent_path(), O_DIRECTORY);
}

void Keep(const std::string& path, const std::string& backup) {
    const fs::path folder = fs::path(backup).parent_path(), next = folder / UNFINISHED;
    std::error_code noLinks;
    fs::create_directory(folder);
    fs::remove(next);  // may be left by a server that was killed
    fs::create_hard_link(path, next, noLinks);
    if (noLinks) fs::copy_file(path, next);
    Replace(backup, next);
}

// Backups of the same kind differ only in their digits.
std::string HideTime(std::string name) {
    for (char& c : name)
        if (c >= '0' && c <= '9') c = '0';
    return name;
}

// Whether a server uses the file, or was killed before it could move everything from the journal to the file.
bool NeedsJournal(const std::string& path) {
    constexpr std::streamoff JOURNAL_MODE = 18;  // a place in the header
    std::ifstream file(path);
    return file.seekg(JOURNAL_MODE).get() == 2;
}

}  // namespace

void Database::Close::operator()(sqlite3* database) const { sqlite3_close(database); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Lock::Lock(const std::string& path, std::chrono::seconds timeout)
    : file(open((path + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (file < 0) throw std::runtime_error(path + ".lock can't be created: " + std::strerror(errno));
    const auto end = std::chrono::steady_clock::now() + timeout;
    for (int tries = 0; flock(file, LOCK_EX | LOCK_NB) != 0; ++tries) {
        if (std::chrono::steady_clock::now() >= end) {
            close(file);
            throw std::runtime_error(
                path + " is used by a game server that is still running. End it, or restart the computer");
        }
        if (tries == 20) Log::Warning("The server of the last game is still ending. Waiting for it...");
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}
Database::Lock::~Lock() { close(file); }

Database::Database(const std::string& path, std::chrono::seconds lockTimeout)
    : m_path(fs::weakly_canonical(fs::absolute(path))), m_backups(m_path + ".backups/"), m_lock(m_path, lockTimeout) {
    if (fs::is_symlink(m_path)) throw std::runtime_error(m_path + " points to a missing file. Is its disk mounted?");
    try {
        Open();
    } catch (const Error&) {
        // Other programs can only read the file if there is shared memory beside it. That takes 32 KB, and some network
        // drives have none.
        m_system = "unix-excl";
        Open();
    }
}

void Database::Open() {
    m_write.reset();
    m_other.reset();
    m_connection.reset();
    const bool isNew = !fs::exists(m_path);
    if (isNew) Create(m_path);
    ReturnJournal();
    MoveOldBackups();
    TakeOver(m_path);
    m_connection = Connect(m_path);
    int version = GetVersion(m_connection);
    if (version < 0 || (!version && !isNew && fs::exists(m_backups + HOURLY))) {
        m_connection.reset();
        Restore();
        m_connection = Connect(m_path);
        version = GetVersion(m_connection);
    }
    if (version > VERSION)
        throw std::runtime_error(
            m_path + " was saved by a newer version of the game. Update this one; the file was not changed");
    if (version) BackUp(m_connection, true);
    else Run(m_connection, SCHEMA);
    Run(m_connection, "PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0");
    m_changed = {};
    try {
        if (version < VERSION) Run(m_connection, SET_VERSION);
        if (Run(m_connection, "PRAGMA journal_mode = WAL") == "wal") m_changed = fs::last_write_time(m_path);
    } catch (const Error& error) { Log::Warning(error.what()); }  // on a full disk, the game goes on
    m_write = Prepare(m_connection, WRITE);
    m_other = Connect(m_path);
    Run(m_other, "PRAGMA schema_version");  // opens the journal
}

Database::~Database() {
    m_write.reset();
    m_other.reset();
    // Moves everything from the journal to the file, so that the file can be copied.
    sqlite3_exec(m_connection.get(), "PRAGMA journal_mode = DELETE", nullptr, nullptr, nullptr);
}

Database::Connection Database::Connect(const std::string& path) const {
    constexpr int WAIT = 100;  // milliseconds, while another program locks the file
    sqlite3* made = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &made, SQLITE_OPEN_READWRITE, m_system);
    Connection connection(made);
    if (result != SQLITE_OK) throw Error(path + " can't be opened", made);
    sqlite3_busy_timeout(made, WAIT);
    return connection;
}

Database::Statement Database::Prepare(const Connection& connection, const std::string& sql) const {
    sqlite3_stmt* made = nullptr;
    if (sqlite3_prepare_v2(connection.get(), sql.c_str(), -1, &made, nullptr) != SQLITE_OK)
        throw Error(m_path, connection.get());
    return Statement(made);
}

std::string Database::Run(const Connection& connection, const std::string& sql) const {
    std::string value;
    const auto take = [](void* first, int, char** values, char**) {
        if (auto& text = *static_cast<std::string*>(first); text.empty() && values[0]) text = values[0];
        return 0;
    };
    if (sqlite3_exec(connection.get(), sql.c_str(), take, &value, nullptr) != SQLITE_OK)
        throw Error(m_path, connection.get());
    return value;
}

int Database::GetVersion(const Connection& connection) const try {
    if (Run(connection, "PRAGMA quick_check") != "ok") return DAMAGED;
    return std::stoi(Run(connection, "PRAGMA user_version"));
} catch (const Error& error) {
    if (error.code == SQLITE_CORRUPT || error.code == SQLITE_NOTADB) return DAMAGED;
    throw;
}

// A server that was killed leaves a journal, from which SQLite completes the file. If a backup has replaced the file
// since then, the journal belongs to the former file, which "cp --backup=numbered" has kept as .~1~, .~2~ or so.
void Database::ReturnJournal() const {
    const std::string journal = m_path + "-wal";
    if (NeedsJournal(m_path) || !fs::exists(journal)) return;
    for (const auto& file : fs::directory_iterator(fs::path(m_path).parent_path())) {
        const std::string kept = file.path();
        if (!kept.starts_with(m_path + ".~") || !NeedsJournal(kept)) continue;
        fs::rename(journal, kept + "-wal");
        return void(sqlite3_exec(Connect(kept).get(), "PRAGMA journal_mode = DELETE", nullptr, nullptr, nullptr));
    }
    fs::remove(journal);
}

void Database::WriteNew(const std::string& path, const std::vector<Part>& parts) const {
    const std::string next = m_path + UNFINISHED;
    fs::remove(next);  // may be left by a server that was killed
    Create(next);
    const Connection connection = Connect(next);
    Run(connection, SCHEMA);
    Write(connection, Prepare(connection, WRITE), parts);
    Replace(path, next);
}

// Converts a saved game of an older version.
void Database::TakeOver(const std::string& path) const {
    const auto old = ReadOldSave(path);
    if (!old) return;
    std::vector<Part> parts;
    for (const auto& [account, own] : *old)
        for (const auto& [name, data] : own) parts.push_back({account, name, data});
    if (path == m_path) AddBackup("old-format", path);
    WriteNew(path, parts);
}

// Until the end of 2026, the backups were beside the file. The one called .old also stays there, since players may have
// given this name to their own copy.
void Database::MoveOldBackups() const try {
    if (fs::exists(m_backups + HOURLY)) return;
    for (const std::string end :
         {".start.6", ".start.5", ".start.4", ".start.3", ".start.2", ".start.1", ".start", ".old"}) {
        const std::string old = m_path + end;
        if (!fs::exists(old)) continue;
        const std::chrono::duration<double> age = fs::file_time_type::clock::now() - fs::last_write_time(old);
        DateTime time = Clock::Now().AddSeconds(-age.count());
        while (fs::exists(NameBackup(START, time))) time = time.AddSeconds(60);  // copied files may have the same time
        TakeOver(old);  // a version before SQLite would restore it, since it takes all other files for damaged
        if (end == ".old") Keep(old, m_backups + HOURLY);
        else {
            Keep(old, NameBackup(START, time));
            fs::remove(old);
        }
    }
} catch (const std::exception& error) { Log::Warning(std::string("old backups were not moved: ") + error.what()); }

std::string Database::NameBackup(const std::string& kind, DateTime time) const {
    return m_backups + kind + time.ToString("-yyyy-MM-dd_HH-mm.") + "save";
}

std::vector<std::string> Database::FindBackups(const std::string& kind) const {
    const std::string now = NameBackup(kind, Clock::Now());
    std::vector<std::string> found;
    std::error_code isMissing;
    for (const auto& file : fs::directory_iterator(m_backups, isMissing))
        if (HideTime(file.path()) == HideTime(now)) found.push_back(file.path());
    std::ranges::sort(found, std::greater());
    // Those with a later time than now were made while the clock was wrong. They count as the oldest.
    std::ranges::rotate(found, std::ranges::lower_bound(found, now, std::greater()));
    return found;
}

std::string Database::AddBackup(const std::string& kind, const std::string& file) const {
    constexpr size_t MAX = 7;
    const std::string name = NameBackup(kind, Clock::Now());
    Keep(file, name);
    for (const std::string& old : FindBackups(kind) | std::views::drop(MAX)) fs::remove(old);
    return name;
}

void Database::Restore() const {
    std::vector<std::string> backups = FindBackups(START);
    backups.insert(backups.begin(), m_backups + HOURLY);
    for (const std::string& backup : backups) {
        if (!fs::exists(backup) || GetVersion(Connect(backup)) <= 0) continue;
        const std::string next = m_path + UNFINISHED;
        fs::copy_file(backup, next, fs::copy_options::overwrite_existing);
        const std::string damaged = AddBackup("damaged", m_path);
        Replace(m_path, next);
        ReturnJournal();
        Log::Warning(m_path + " was damaged. The players were restored from " + backup +
                     "; the damaged file was kept as " + damaged);
        return;
    }
    throw std::runtime_error(m_path +
                             " is damaged, and it has no intact backup.\n"
                             "Replace it with a copy of your own, or move it away to start a new world");
}

// The backups of starts are from different days, however often the server is restarted: players may notice some days
// later that a bug has damaged their data.
void Database::BackUp(const Connection& connection, bool isStart) try {
    fs::create_directory(m_backups);
    const std::string next = m_backups + UNFINISHED;
    fs::remove(next);  // may be left by a server that was killed
    Create(next);
    const Statement copy = Prepare(connection, "VACUUM INTO ?");
    sqlite3_bind_text(copy.get(), 1, next.c_str(), -1, SQLITE_STATIC);
    if (sqlite3_step(copy.get()) != SQLITE_DONE) {
        const Error error(next, connection.get());
        fs::remove(next);  // don't fill the disk
        throw error;
    }
    Replace(m_backups + HOURLY, next);
    m_lastBackup = std::chrono::steady_clock::now();
    constexpr double NEXT_DAY = 20 * 3600;  // seconds; the next evening may begin a little earlier
    const DateTime now = Clock::Now();
    const auto isOfToday = [&](const std::string& backup) {
        return backup > NameBackup(START, now.AddSeconds(-NEXT_DAY)) &&
               backup < NameBackup(START, now.AddSeconds(NEXT_DAY));
    };
    if (isStart && std::ranges::none_of(FindBackups(START), isOfToday)) AddBackup(START, m_backups + HOURLY);
} catch (const std::exception& error) { Log::Warning(std::string("no backup was made: ") + error.what()); }

void Database::Write(const std::vector<Part>& parts) {
    Write(m_connection, m_write, parts);
    for (const Part& part : parts) written += part.data.size();
}
void Database::Write(const Connection& connection, const Statement& write, const std::vector<Part>& parts) const {
    const auto bind = [&](int place, std::string_view value, bool isText = true) {
        const int size = int(value.size());
        if (isText) sqlite3_bind_text(write.get(), place, value.data(), size, SQLITE_STATIC);
        else sqlite3_bind_blob(write.get(), place, value.data(), size, SQLITE_STATIC);
    };
    Run(connection, "BEGIN");
    try {
        for (const auto& [account, name, data] : parts) {
            bind(1, account);
            bind(2, name);
            bind(3, data, !rec::Find(name));
            sqlite3_step(write.get());
            if (sqlite3_reset(write.get()) != SQLITE_OK) throw Error(m_path, connection.get());
        }
        Run(connection, "COMMIT");
    } catch (...) {
        sqlite3_exec(connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

Database::Players Database::Read() const {
    Players players;
    const Statement rows = Prepare(m_connection, "SELECT account, name, data FROM parts");
    const auto get = [&](int column) {
        const void* const text = sqlite3_column_blob(rows.get(), column);
        return std::string(static_cast<const char*>(text), size_t(sqlite3_column_bytes(rows.get(), column)));
    };
    while (sqlite3_step(rows.get()) == SQLITE_ROW) players[get(0)][get(1)] = get(2);
    if (sqlite3_reset(rows.get()) != SQLITE_OK) throw Error(m_path, m_connection.get());
    return players;
}

void Database::Sync() {
    constexpr int MAX_JOURNAL = 10'000;  // pages of 4 KB
    int journal = 0;
    int result = sqlite3_wal_checkpoint_v2(m_other.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, &journal, nullptr);
    // The journal grows as long as players always write something meanwhile. This makes them wait, so that it can begin
    // again.
    if (journal > MAX_JOURNAL)
        result = sqlite3_wal_checkpoint_v2(m_other.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    // Even if it has failed: on a full disk, it may have written a part.
    if (m_changed != fs::file_time_type()) m_changed = fs::last_write_time(m_path);
    if (result != SQLITE_OK && result != SQLITE_BUSY) throw Error(m_path, m_other.get());
    if (std::chrono::steady_clock::now() - m_lastBackup > std::chrono::hours(1)) BackUp(m_other, false);
}

bool Database::IsForeign() const {
    std::error_code isMissing;
    return !m_write || (m_changed != fs::file_time_type() && fs::last_write_time(m_path, isMissing) != m_changed);
}

void Database::Renew(const std::vector<Part>& all) {
    if (fs::exists(m_path)) AddBackup("changed", m_path);
    WriteNew(m_path, all);
    if (m_connection) sqlite3_db_config(m_connection.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    Open();
    Log::Warning("Another program has deleted or changed " + m_path +
                 " while the game runs, so the server has written it anew. To use a changed file, close the game and "
                 "copy it back from " +
                 m_backups);
}
