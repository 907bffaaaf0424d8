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

TEST("The game's codec reads every packed table and map, and would write the same") {
    const fs::path build = fs::read_symlink("/proc/self/exe").parent_path(), package = build / "package";
    const std::regex root(R"(// root of (/Xml/\S+)\n(?://.*\n)*message (\w+))");
    Strings tables, different;
    for (const auto& schema : fs::directory_iterator(build / "../schema/config")) {
        const std::string text = Read(schema.path());
        for (std::sregex_iterator match(text.begin(), text.end(), root), end; match != end; ++match) {
            const fs::path path = package.string() + (*match)[1].str();
            const rec::Type* type = rec::Find("LocalDataProto." + (*match)[2].str());
            for (const auto& file : fs::directory_iterator(path.parent_path())) {
                // A name with {0} stands for all that no other table is called.
                const bool named = file.path().filename() == path.filename();
                if (!named && (path.stem() != "{0}" || file.path().stem() == "WorldMap")) continue;
                std::string bytes = Read(file.path());
                Scramble(bytes, TABLE_SCRAMBLE);
                const std::shared_ptr<void> record(type->create(), type->destroy);
                rec::Decode(*type, record.get(), bytes);
                (rec::Encode(*type, record.get()) == bytes ? tables : different).push_back(file.path().filename());
            }
        }
    }
    CHECK_EQ(different, Strings());
    CHECK(tables.size() > 40);
}
