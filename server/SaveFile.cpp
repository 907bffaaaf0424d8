#include "SaveFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "Digest.h"
#include "Log.h"
#include "Serialize.h"

namespace {

constexpr std::string_view MAGIC = "bellwild ";  // then a checksum and a line feed; older files have no header
constexpr size_t HEADER_SIZE = MAGIC.size() + 32 + 1;

[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what + ": " + std::strerror(errno)); }

struct FileHandle {
    int file;
    FileHandle(const std::string& path, int how) : file(open(path.c_str(), how | O_CLOEXEC, 0600)) {}
    ~FileHandle() { Close(); }
    bool Close() { return file < 0 || close(std::exchange(file, -1)) == 0; }
};

bool WriteAll(const std::string& path, std::string_view head, std::string_view bytes) {
    FileHandle out(path, O_WRONLY | O_CREAT | O_EXCL);
    if (out.file < 0) return false;
    for (std::string_view rest : {head, bytes})
        while (!rest.empty()) {
            const ssize_t written = write(out.file, rest.data(), rest.size());
            if (written < 0) return false;
            rest.remove_prefix(size_t(written));
        }
    return fsync(out.file) == 0 && out.Close();
}

// nullopt if the file doesn't exist.
std::optional<std::string> ReadAll(const std::string& path) {
    FileHandle in(path, O_RDONLY);
    // A dangling link is an error, since its disk may not be mounted.
    if (in.file < 0 && errno == ENOENT && !std::filesystem::is_symlink(path)) return {};
    if (in.file < 0) Fail(path + " can't be read");
    std::string bytes, piece(1 << 16, 0);
    for (ssize_t length; (length = read(in.file, piece.data(), piece.size())) != 0;) {
        if (length < 0) Fail(path + " can't be read");
        bytes.append(piece, 0, size_t(length));
    }
    return bytes;
}

// Checks the data and removes the header. Returns false if the data is damaged.
bool CheckAndStripHeader(std::string& bytes) {
    if (bytes.starts_with(MAGIC)) {
        const std::string_view body = std::string_view(bytes).substr(std::min(HEADER_SIZE, bytes.size()));
        if (bytes.substr(0, HEADER_SIZE) != std::string(MAGIC) + Digest::Md5(body) + "\n") return false;
        bytes.erase(0, HEADER_SIZE);
        return true;
    }
    try {
        Deserializer pieces(bytes);
        for (std::string_view piece; pieces.Next(piece);) continue;
    } catch (const std::runtime_error&) { return false; }
    return !bytes.empty();
}

}  // namespace

SaveFile::SaveFile(const std::string& path, std::chrono::seconds lockTimeout)
    : m_path(std::filesystem::weakly_canonical(std::filesystem::absolute(path))),
      m_old(m_path + ".old"),
      m_start(m_path + ".start") {
    const std::string lock = m_path + ".lock";  // a file of its own, since each save replaces the save file
    m_lock = open(lock.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (m_lock < 0) Fail(lock + " can't be created");
    const auto start = std::chrono::steady_clock::now();
    for (bool isTold = false; flock(m_lock, LOCK_EX | LOCK_NB) != 0;) {
        const auto waited = std::chrono::steady_clock::now() - start;
        if (waited >= lockTimeout) {
            close(m_lock);
            throw std::runtime_error("another server is using " + m_path);
        }
        if (waited >= std::chrono::seconds(1) && !std::exchange(isTold, true))
            Log::Warning("The server of the last game is still ending. Waiting for it...");
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

SaveFile::~SaveFile() { close(m_lock); }

std::string SaveFile::Read() const {
    std::optional<std::string> bytes = ReadAll(m_path);
    if (!bytes) return {};
    if (CheckAndStripHeader(*bytes)) return *bytes;
    for (const std::string& copy : {m_old, m_start}) {
        std::optional<std::string> good = ReadAll(copy);
        if (!good || !CheckAndStripHeader(*good)) continue;
        const std::string damaged = m_path + ".damaged";
        Replace(*good, damaged);
        Log::Warning(m_path + " was damaged. The players were restored from " + copy +
                     "; the damaged file was kept as " + damaged);
        return *good;
    }
    throw std::runtime_error(m_path +
                             " is damaged, and it has no intact backup.\n"
                             "Replace it with a copy of your own, or move it away to start a new world");
}

// The copy is kept for a day, however often the server is restarted: by then players have noticed data that a bug has
// damaged.
void SaveFile::MakeStartBackup() const {
    std::error_code error;
    const auto now = std::filesystem::file_time_type::clock::now();
    const auto last = std::filesystem::last_write_time(m_start, error);
    if ((!error && std::chrono::abs(now - last) < std::chrono::days(1)) || !std::filesystem::exists(m_path, error))
        return;
    unlink(m_start.c_str());
    (void)!link(m_path.c_str(), m_start.c_str());
    std::filesystem::last_write_time(m_start, now, error);  // the time of the copy, not of the data
}

// Doesn't write if nothing has changed.
void SaveFile::Write(std::string_view bytes) {
    const std::string sum = Digest::Md5(bytes);
    if (sum == m_written && std::filesystem::exists(m_path)) return;
    m_written.clear();
    Replace(bytes, m_old);
    m_written = sum;
}

// The file exists at every moment: a server that finds none starts a new world.
void SaveFile::Replace(std::string_view bytes, const std::string& former) const {
    const std::string next = m_path + ".new";
    unlink(next.c_str());  // may be left by a server that was killed
    if (!WriteAll(next, std::string(MAGIC) + Digest::Md5(bytes) + "\n", bytes)) {
        const int why = errno;
        unlink(next.c_str());  // don't fill the disk
        errno = why;
        Fail("can't save the players to " + next);
    }
    unlink(former.c_str());
    (void)!link(m_path.c_str(), former.c_str());  // fails at the first save, when there is no file yet
    if (rename(next.c_str(), m_path.c_str()) != 0) Fail("can't save the players to " + m_path);
    const FileHandle folder(std::filesystem::path(m_path).parent_path(), O_RDONLY | O_DIRECTORY);
    if (folder.file < 0 || fsync(folder.file) != 0) Fail("the players may not have been saved to " + m_path);
}
