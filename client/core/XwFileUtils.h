// The game's data files. Names start with "/". Downloaded files take precedence over those of the package (Files.h),
// and in store-review mode some names lead to other files. Functions that can't read a file log an error and return
// null or an empty value. For config tables, use XwConfig.h instead.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Image.h"
#include "rec.h"

class XwFileUtils {
public:
    static std::string GetFilePath(std::string_view fileName);  // the actual name, for functions of Files.h
    static std::optional<std::string> ReadFileBytes(std::string_view fileName);

    // Reads a file that contains one record: a table, a map or a profile.
    template <rec::Record T>
    static std::optional<T> ReadPbFile(std::string_view fileName) {
        std::optional<T> record(std::in_place);
        if (!ReadRecord(fileName, T::TYPE, &*record)) record.reset();
        return record;
    }

    static std::string ReadXmlFile(std::string_view fileName, bool needDecrypt = true);  // false for plain texts
    static void DecryptTextData(std::string& bytes);                                     // for dialogue scripts
    // Skips empty rows and empty fields.
    static std::vector<std::vector<std::string>> ReadCSVFile(std::string_view fileName);

    // Finds a picture below /AssetBundles/Textures by its name up to the first dot. `isMultyLang`: prefers the picture
    // for the player's language. Returns null if there is none.
    static ImagePtr CreateTextureFromFile(std::string_view fileName, bool isMultyLang = false);
    static bool IsTextureFileExist(std::string_view fileName);

private:
    static bool ReadRecord(std::string_view fileName, const rec::Type& type, void* record);
};
