#include "Archive.h"

#include <zip.h>

#include <filesystem>
#include <fstream>

#include "Files.h"

namespace fs = std::filesystem;

struct Archive::Zip {
    std::string path, name;
    zip_t* file = nullptr;
    int64_t total = 0, count = 0, at = -1, size = 0;

    ~Zip() {
        if (file) zip_discard(file);
    }
    template <class Error = ArchiveError>
    [[noreturn]] void Fail(const std::string& why) const {
        throw Error(path + (name.empty() ? "" : ", " + name) + ": " + why);
    }
    zip_stat_t Stat(int64_t index) const {
        zip_stat_t stat;
        zip_stat_init(&stat);
        constexpr zip_uint64_t needed = ZIP_STAT_NAME | ZIP_STAT_SIZE;
        if (zip_stat_index(file, zip_uint64_t(index), 0, &stat) || (stat.valid & needed) != needed)
            Fail(zip_strerror(file));
        return stat;
    }
    void CheckName() const {
        if (name.empty() || name[0] == '/' || name[0] == '\\') Fail("the name is an absolute path");
        for (size_t at = 0; at <= name.size();) {
            const size_t end = std::min(name.find_first_of("/\\", at), name.size());
            if (name.substr(at, end - at) == "..") Fail("the name contains \"..\"");
            at = end + 1;
        }
    }
    // Passes the uncompressed entry to `take` in pieces. Returns false if `take` has returned false.
    bool Unpack(const std::function<bool(std::string_view)>& take) const {
        const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(zip_fopen_index(file, zip_uint64_t(at), 0),
                                                                      zip_fclose);
        if (!entry) Fail(zip_strerror(file));
        std::string piece(64 << 10, '\0');
        int64_t done = 0;
        while (true) {
            const int64_t read = zip_fread(entry.get(), piece.data(), piece.size());
            if (read < 0) Fail(zip_file_strerror(entry.get()));
            if ((done += read) > size || (read == 0 && done < size)) Fail("the size differs from the declared one");
            if (read == 0) return true;
            if (!take({piece.data(), size_t(read)})) return false;
        }
    }
};

Archive::Archive(std::string_view path, const std::string& password) : m_zip(std::make_unique<Zip>()) {
    Zip& zip = *m_zip;
    zip.path = path;
    const auto place = Files::Find(path);
    if (!place) zip.Fail("no such file");
    int error = 0;
    zip.file = zip_open(place->c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &error);
    if (!zip.file) {
        zip_error_t reason;
        zip_error_init_with_code(&reason, error);
        const std::string why = zip_error_strerror(&reason);
        zip_error_fini(&reason);
        zip.Fail(why);
    }
    if (!password.empty()) zip_set_default_password(zip.file, password.c_str());
    zip.count = zip_get_num_entries(zip.file, 0);
    for (int64_t i = 0; i < zip.count; ++i) {
        const zip_uint64_t size = zip.Stat(i).size;
        if (size > zip_uint64_t(MAX_SIZE - zip.total)) zip.Fail("the contents are too large");
        zip.total += int64_t(size);
    }
}

Archive::~Archive() = default;

int64_t Archive::TotalSize() const { return m_zip->total; }
int Archive::Count() const { return int(m_zip->count); }

bool Archive::Next() {
    if (m_zip->at + 1 >= m_zip->count) return false;
    const zip_stat_t stat = m_zip->Stat(++m_zip->at);
    m_zip->name = stat.name;
    m_zip->size = int64_t(stat.size);
    m_zip->CheckName();
    return true;
}

const std::string& Archive::Name() const { return m_zip->name; }
bool Archive::IsFolder() const { return m_zip->name.ends_with('/'); }
int64_t Archive::Size() const { return m_zip->size; }

void Archive::Check() {
    if (m_zip->total == 0) m_zip->Fail("the archive is empty");
    while (Next()) m_zip->Unpack([](std::string_view) { return true; });
    m_zip->at = -1;
}

std::string Archive::Read() {
    if (m_zip->size > MAX_READ) m_zip->Fail("too large to be read into memory");
    std::string bytes;
    m_zip->Unpack([&](std::string_view piece) {
        bytes += piece;
        return true;
    });
    return bytes;
}

bool Archive::Extract(std::string_view folder, const std::function<bool(int64_t)>& progress) {
    const auto place = Files::GetWritablePath(std::string(folder) + "/" + m_zip->name);
    if (!place) m_zip->Fail("not in the writable folder");
    std::error_code error;
    fs::create_directories(IsFolder() ? fs::path(*place) : fs::path(*place).parent_path(), error);
    if (error) m_zip->Fail<ArchiveNotWritten>(error.message());
    if (IsFolder()) return true;

    const std::string beside = *place + ".new";
    const struct Remover {
        const std::string& file;
        ~Remover() { std::remove(file.c_str()); }  // after success it was already renamed
    } remover{beside};
    std::ofstream out(beside, std::ios::binary);
    int64_t written = 0;
    const bool whole = m_zip->Unpack([&](std::string_view piece) {
        if (!out.write(piece.data(), std::streamsize(piece.size()))) m_zip->Fail<ArchiveNotWritten>("can't be written");
        written += int64_t(piece.size());
        return !progress || progress(written);
    });
    if (!whole) return false;
    out.close();
    if (!out) m_zip->Fail<ArchiveNotWritten>("can't be written");
    fs::rename(beside, *place, error);
    if (error) m_zip->Fail<ArchiveNotWritten>(error.message());
    return true;
}
