#include <filesystem>
#include <fstream>
#include <regex>

#include "Scramble.h"
#include "Test.h"
#include "rec_table.h"
#include "rec_walk.h"

namespace fs = std::filesystem;

static std::string Read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

TEST("The game's codec reads every packed table and map") {
    const fs::path package = fs::read_symlink("/proc/self/exe").parent_path() / "package";
    const std::regex root(R"(// root of (\S+)\.pb\n(?://.*\n)*message (\w+))");
    int tables = 0, maps = 0;
    for (const auto& schema : fs::directory_iterator(fs::path(__FILE__).parent_path() / "../schema/config")) {
        const std::string text = Read(schema.path());
        for (std::sregex_iterator match(text.begin(), text.end(), root), end; match != end; ++match) {
            const std::string path = (*match)[1], message = (*match)[2];
            const rec::Type* type = rec::Find("LocalDataProto." + message);
            CHECK(type);
            const std::regex name(std::regex_replace(fs::path(path).filename().string(), std::regex(R"(\{0\})"), "[0-9_]+|VN_.*"));
            for (const auto& file : fs::directory_iterator(package.string() + fs::path(path).parent_path().string())) {
                if (!std::regex_match(file.path().stem().string(), name)) continue;
                std::string bytes = Read(file.path());
                Scramble(bytes, TABLE_SCRAMBLE);
                const std::shared_ptr<void> record(type->create(), type->destroy);
                rec::Decode(*type, record.get(), bytes);
                if (rec::Encode(*type, record.get()) != bytes) std::printf("  differs: %s %zu %zu\n", file.path().c_str(), bytes.size(), rec::Encode(*type, record.get()).size());
                ++(path.find("Maps") == std::string::npos ? tables : maps);
            }
        }
    }
    std::printf("%d %d\n", tables, maps);
}
