#include <filesystem>
#include <fstream>
#include <regex>

#include "Scramble.h"
#include "Sound.h"
#include "Test.h"
#include "rec_table.h"
#include "rec_walk.h"
#include "scene_root.h"

namespace fs = std::filesystem;

static std::string Read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

TEST("Decoding and encoding every packed table and map gives the same bytes") {
    const fs::path build = fs::read_symlink("/proc/self/exe").parent_path(), package = build / "package";
    const std::regex root(R"(// root of (/Xml/\S+)\n(?://.*\n)*message (\w+))");
    Strings tables, different;
    for (const auto& schema : fs::directory_iterator(build / "../schema/config")) {
        const std::string text = Read(schema.path());
        for (std::sregex_iterator match(text.begin(), text.end(), root), end; match != end; ++match) {
            const fs::path path = package.string() + (*match)[1].str();
            const rec::Type* type = rec::Find("LocalDataProto." + (*match)[2].str());
            for (const auto& file : fs::directory_iterator(path.parent_path())) {
                // A name with {0} stands for all files that no other table names.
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

TEST("The music of every area exists in both versions, and a loop has its exact length") {
    const fs::path package = fs::read_symlink("/proc/self/exe").parent_path() / "package";
    std::string bytes = Read(package / "Xml/RC2/scene.pb");
    Scramble(bytes, TABLE_SCRAMBLE);
    XwLocalSceneInfo scene;
    rec::Decode(XwLocalSceneInfo::TYPE, &scene, bytes);
    const auto file = [&](const std::string& tune) {
        return package / "AssetBundles/Sounds/SoundEffect/UI" / (tune + ".assetbundle");
    };
    Strings silent;
    for (const auto& area : scene.m_VNAreaInfoList)
        for (const std::string& tune : {area.m_bgmRes, area.m_newBgmRes})
            if (!tune.empty() && !fs::exists(file(tune))) silent.push_back(area.m_areaName + " " + tune);
    CHECK_EQ(silent, Strings());

    const float ferry = 24 * 6 / 140.0f * 60;  // seconds, from 24 bars of 6 beats at 140 beats per minute
    CHECK(std::fabs(SoundClip::Decode(Read(file("VN_Music_Ferry")), "ferry")->Length() - ferry) < 0.001f);
}

TEST("The packer reports duplicates and impossible opponents, prices and tasks with file and line") {
    const fs::path source = fs::read_symlink("/proc/self/exe").parent_path() / "..",
                   folder = fs::temp_directory_path() / ("bellwild_pack_" + std::to_string(getpid()));
    fs::create_directories(folder / "tools");
    for (const char* room : {"client", "content", "schema", "tools/pack", "wire"})
        fs::copy(source / room, folder / room, fs::copy_options::recursive);
    const auto expect = [&](const std::vector<std::string>& refusals) {
        const std::string command = "cd '" + folder.string() + "' && python3 tools/pack/economy.py 麦币";
        std::string told;
        FILE* out = popen(command.c_str(), "r");
        for (char piece[4096]; fgets(piece, sizeof piece, out);) told += piece;
        CHECK_EQ(pclose(out), 0);
        for (const std::string& refusal : refusals) CHECK(told.find(refusal) != told.npos, told);
    };
    const fs::path boss = folder / "content/tables/ElfCenter/boss.txt";
    std::ofstream(boss) << "m_guildPveDataList { m_guildBossId: 9 m_bossListId: 130111248 }\n";
    expect({"content/tables/ElfCenter/boss.txt:1: error: there is no opponent 130111248"});
    fs::remove(boss);
    std::ofstream(folder / "content/tables/items/twice.txt") << "m_dropList { m_dropId: 650301 }\n";
    std::ofstream(folder / "content/world/dear.txt")
        << "shop 99 贵铺 行动令 0\n  sells 草编铃 1 5\n  sells 草编铃 1 9\n";
    expect({"content/tables/items/twice.txt:1: error: duplicate items.m_dropList.m_dropId 650301, already at ",
            "content/world/dear.txt:2: error: this requires 110000006 行动令, which players can't get",
            "content/world/dear.txt:3: error: this row of shops.shops costs 9 110000006, but gives no more "});
    std::ofstream(folder / "content/world/deeds_2.txt")
        << "deed 1 甲 daily fihgt 1\n  target 一\ndeed 2 乙 side beat 1\n  target 二\n";
    std::ofstream(folder / "content/world/snow.txt") << "weather 900100006 大雪\n  sound VN_Weather_Hail\n";
    std::ofstream(folder / "content/world/stranger.txt") << "person 110300199 生人 橡铃镇 1\n  opens OPENUI_JLTX\n";
    expect({"content/world/deeds_2.txt:1: error: tasks can't count fihgt",
            "content/world/deeds_2.txt:3: error: `beat` works only in tasks.txt",
            "content/world/snow.txt:1: error: 900100006 is not a weather that an area can have",
            "content/world/stranger.txt:2: error: OPENUI_JLTX opens nothing"});
    fs::remove_all(folder);
}
