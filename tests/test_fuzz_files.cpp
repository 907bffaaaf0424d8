// Damaged files: tables, maps, pictures, settings and archives.
#include <filesystem>

#include "Archive.h"
#include "Files.h"
#include "Fuzzer.h"
#include "MakeZip.h"
#include "Settings.h"
#include "Show.h"
#include "Test.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Touch.h"
#include "Watchdog.h"
#include "XwConfig.h"
#include "XwUISystem.h"

namespace {

std::string DamageFile(Fuzzer& dice, std::string bytes) {
    if (bytes.empty()) return "x";
    const size_t at = size_t(dice.Roll(int(bytes.size())));
    switch (dice.Roll(5)) {
        case 0: return "";
        case 1: return bytes.substr(0, at);
        case 2: std::fill_n(bytes.begin() + long(at), std::min<size_t>(bytes.size() - at, 512), '\0'); return bytes;
        default:
            for (int i = dice.Roll(8); i >= 0; --i)
                bytes[size_t(dice.Roll(int(bytes.size())))] ^= char(1 << dice.Roll(8));
            return bytes;
    }
}

// All files of the package except its templates.
const Strings& PackageFiles() {
    static const Strings files = [] {
        Strings all;
        const std::string root = Files::GetPackageRoot();
        for (const auto& file : std::filesystem::recursive_directory_iterator(root))
            if (file.is_regular_file() && file.path().string().find("/Templates/") == std::string::npos)
                all.push_back(file.path().string().substr(root.size()));
        std::ranges::sort(all);
        return all;
    }();
    return files;
}

std::string OddSettings(Fuzzer& dice) {
    static constexpr const char* KEYS[] = {"ResVersion",    "ExtResVersion",      "m_framesRank", "m_musicOpenOrClose",
                                           "m_musicSize",   "m_soundOpenOrClose", "m_soundSize",  "CardsSortType",
                                           "Joystick",      "AutoPlay",           "BattleSpeed",  "ShowPlayerAmount",
                                           "UserAccountId", "PrivacyVal"};
    std::string all = "{";
    for (const char* key : KEYS) {
        const std::string values[] = {std::to_string(dice.Roll(5)), "-1", "1e300", "\"x\"", "[{}]", "4000000000"};
        all += (all.size() > 1 ? ",\"" : "\"") + std::string(key) + "\":" + dice.Pick(values);
    }
    return dice.Roll(4) ? all + "}" : DamageFile(dice, all);
}

}  // namespace

TEST("fuzz: the game survives damaged files and arbitrary settings") {
    Watchdog doing;
    TestLog log;
    const uint64_t first = Fuzzer::GetSeed();
    for (uint64_t seed = first; seed < first + 20 * uint64_t(Fuzzer::GetLength()); ++seed) {
        Fuzzer dice(seed);
        Show show;
        std::string told = "seed " + std::to_string(seed) + ":";
        const std::string writable = Files::GetWritableRoot(), package = Files::GetPackageRoot();
        for (int i = dice.Roll(12); i >= 0; --i) {
            std::string file = dice.Pick(PackageFiles());
            while (dice.Roll(4) && !file.starts_with("/Xml")) file = dice.Pick(PackageFiles());
            Files::Write(file, DamageFile(dice, Files::Read(file).value_or("")));
            told += " " + file;
        }
        Files::Write("/settings.json", OddSettings(dice));
        // makes Settings read its file again
        Files::SetRoots("", package);
        Settings::Has("");
        Files::SetRoots(writable, package);
        ConfigTables::InvalidateAll();
        doing(told);
        ConfigTables::ReadAll();
        show.StartAgain();
        show.LogIn();
        for (int i = 0; i < 6; ++i) {
            std::string name = dice.Pick(Files::List("/Templates/Windows"));
            name = name.substr(0, name.find('.'));
            doing(told + " in " + name);
            Guarded(name, [&] { XwUISystem::Instance->ShowUI(name); });
            show.Frames(5);
            const Vec2 pixel{float(dice.Roll(1280)), float(dice.Roll(720))};
            Touch::Down(pixel);
            Touch::Up(pixel);
            show.Settle();
        }
    }
    ConfigTables::InvalidateAll();
}

TEST("fuzz: a damaged archive is refused before anything is unpacked, or yields its original files") {
    TestFolder folder;
    Watchdog doing;
    const std::map<std::string, std::string> inside = {
        {"News/a", "new"}, {"News/zeros", std::string(20'000, '0')}, {"Xml/b.txt", "text"}};
    std::string good =
        ZipBytes({{"News/a", inside.at("News/a")}, {"News/zeros", inside.at("News/zeros")}, {"Xml/b.txt", "text"}});
    int refused = 0;
    const uint64_t first = Fuzzer::GetSeed();
    for (uint64_t seed = first; seed < first + 300 * uint64_t(Fuzzer::GetLength()); ++seed) {
        Fuzzer dice(seed);
        const std::string title = "seed " + std::to_string(seed);
        doing(title);
        Files::DeleteFolder("/out");
        Files::Write("/bad.zip", DamageFile(dice, good));
        try {
            Archive archive("/bad.zip");
            archive.Check();
            while (archive.Next()) archive.Extract("/out");
        } catch (const ArchiveError&) {
            ++refused;
            CHECK(!Files::Exists("/out"), title);
            continue;
        }
        for (const auto& [name, text] : inside) CHECK(Files::Read("/out/" + name) == text, title, name);
    }
    CHECK(refused > 0);
}
