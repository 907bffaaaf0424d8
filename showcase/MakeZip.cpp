#include "MakeZip.h"

#include <zip.h>

#include "Files.h"

void MakeZip(const std::string& path, const ZipEntries& entries, const char* password) {
    const std::string place = Files::GetWritablePath(path).value();
    Files::MakeFolder("/");
    zip_t* const zip = zip_open(place.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, bytes] : entries) {
        if (name.ends_with('/')) {
            zip_dir_add(zip, name.c_str(), 0);
            continue;
        }
        const auto at =
            zip_uint64_t(zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0));
        if (password) zip_file_set_encryption(zip, at, ZIP_EM_AES_256, password);
    }
    zip_close(zip);
}

std::string ZipBytes(const ZipEntries& entries) {
    constexpr const char* PLACE = "/made.zip";
    MakeZip(PLACE, entries);
    const std::string bytes = Files::Read(PLACE).value_or("");
    Files::Delete(PLACE);
    return bytes;
}
