#include "XwFileUtils.h"

#include "Files.h"
#include "Log.h"
#include "Scramble.h"
#include "Utf.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"

namespace {

std::string Replaced(std::string_view text, std::string_view from, std::string_view to) {
    std::string out;
    for (size_t at = 0; at < text.size();) {
        const size_t next = std::min(text.find(from, at), text.size());
        out += text.substr(at, next - at);
        if (next < text.size()) out += to;
        at = next + from.size();
    }
    return out;
}

std::string TexturePath(std::string_view fileName, const std::string& affix = "") {
    return "/AssetBundles/Textures/" + std::string(fileName.substr(0, fileName.find('.'))) + affix;
}

}  // namespace

std::string XwFileUtils::GetFilePath(std::string_view fileName) {
    if (XwAppManager::IsApCheck()) {
        const std::string review = Replaced(fileName, "RC2", "RC3");
        if (Files::Exists(review)) return review;
    }
    return std::string(fileName);
}

std::optional<std::string> XwFileUtils::ReadFileBytes(std::string_view fileName) {
    auto bytes = Files::Read(GetFilePath(fileName));
    if (!bytes) Log::Error("there is no file " + std::string(fileName));
    return bytes;
}

bool XwFileUtils::ReadRecord(std::string_view fileName, const rec::Type& type, void* record) {
    auto bytes = ReadFileBytes(fileName);
    if (!bytes) return false;
    Scramble(*bytes, TABLE_SCRAMBLE);
    try {
        rec::Decode(type, record, *bytes, rec::NO_LIMIT);
        return true;
    } catch (const rec::Error& error) {
        Log::Error(std::string(fileName) + ": " + error.what());
        return false;
    }
}

void XwFileUtils::DecryptTextData(std::string& bytes) { Scramble(bytes, TEXT_SCRAMBLE); }

std::string XwFileUtils::ReadXmlFile(std::string_view fileName, bool needDecrypt) {
    auto bytes = ReadFileBytes(fileName);
    if (!bytes) return "";
    if (needDecrypt) {
        DecryptTextData(*bytes);
        *bytes = Replaced(*bytes, "\\n", "\n");
    }
    return Utf::Repaired(*bytes);
}

std::vector<std::vector<std::string>> XwFileUtils::ReadCSVFile(std::string_view fileName) {
    std::vector<std::vector<std::string>> rows;
    const std::string text = ReadXmlFile(fileName, false);
    for (const std::string& line : SplitText(text, "\r\n"))
        if (auto fields = SplitText(line, ","); !fields.empty()) rows.push_back(std::move(fields));
    return rows;
}

ImagePtr XwFileUtils::CreateTextureFromFile(std::string_view fileName, bool isMultyLang) {
    std::optional<std::string> file;
    if (isMultyLang) file = Files::Find(TexturePath(fileName, "_" + XwPlatformDataMgr::GetLanguageLocale()));
    if (!file) file = Files::Find(TexturePath(fileName));
    return file ? Image::Load(*file, Image::Nearest) : nullptr;
}

bool XwFileUtils::IsTextureFileExist(std::string_view fileName) { return Files::Exists(TexturePath(fileName)); }
