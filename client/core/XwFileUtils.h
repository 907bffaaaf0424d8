// The game's data files. Names begin with "/"; downloaded files come before those of the package (Files.h), and in
// store-review mode other tables are read. Whatever can't be read is none or empty, with a line in the log.
// Config tables have something better: XwConfig.h.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Image.h"
#include "rec.h"

class XwFileUtils {
public:
    static std::string GetFilePath(std::string_view fileName);  // the name to read, for the functions of Files.h
    static std::optional<std::string> ReadFileBytes(std::string_view fileName);

    // Tables, maps and profiles: one record a file.
    template <rec::Record T>
    static std::optional<T> ReadPbFile(std::string_view fileName) {
        std::optional<T> record(std::in_place);
        if (!ReadRecord(fileName, T::TYPE, &*record)) record.reset();
        return record;
    }

    static std::string ReadXmlFile(std::string_view fileName, bool needDecrypt = true);  // plain texts lie unscrambled
    static void DecryptTextData(std::string& bytes);                                     // dialogue scripts
    static std::vector<std::vector<std::string>> ReadCSVFile(
        std::string_view fileName);  // no empty rows, no empty fields

    // Pictures below /AssetBundles/Textures, by their name up to its first dot; with the player's language behind it
    // when they exist in several. None when there is no such picture.
    static ImagePtr CreateTextureFromFile(std::string_view fileName, bool isMultyLang = false);
    static bool IsTextureFileExist(std::string_view fileName);

private:
    static bool ReadRecord(std::string_view fileName, const rec::Type& type, void* record);
};
