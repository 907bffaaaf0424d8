#include "Tables.h"

#include <filesystem>
#include <fstream>

#include "Log.h"
#include "Scramble.h"

std::string ReadTable(const std::string& name) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "package/Xml/RC2";
    std::ifstream in(folder / (name + ".pb"), std::ios::binary);
    std::string bytes{std::istreambuf_iterator<char>(in), {}};
    if (bytes.empty()) Log::Error("the server has no table " + name);
    Scramble(bytes, TABLE_SCRAMBLE);
    return bytes;
}
