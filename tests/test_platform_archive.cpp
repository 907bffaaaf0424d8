#include "Archive.h"
#include "Files.h"
#include "MakeZip.h"
#include "Test.h"
#include "TestFolder.h"

namespace {

// Extracts a whole archive. Returns the error, empty if there is none.
std::string ExtractAll(const std::string& path, const std::string& password = "") {
    try {
        Archive archive(path, password);
        while (archive.Next()) archive.Extract("/out");
        return "";
    } catch (const ArchiveError& error) { return error.what(); }
}

}  // namespace

TEST("Archives are read in order and extracted into the writable root, with a password if needed") {
    const TestFolder folder;
    const std::string big(300'000, 'b');
    for (const char* password : {"", "tri-angle"}) {
        MakeZip("/res.zip", {{"Xml/", ""}, {"Xml/RC2/items.pb", big}, {"铃.txt", "bell"}, {"empty", ""}},
                *password ? password : nullptr);
        Archive archive("/res.zip", password);
        CHECK_EQ(archive.TotalSize(), int64_t(big.size() + 4));
        Strings names;
        int64_t last = 0;
        while (archive.Next()) {
            names.push_back(archive.Name());
            if (archive.Name() == "铃.txt") CHECK_EQ(archive.Read(), "bell");
            CHECK(archive.Extract("/out/", [&](int64_t written) {
                last = written;
                return true;
            }));
        }
        CHECK_EQ(names, (Strings{"Xml/", "Xml/RC2/items.pb", "铃.txt", "empty"}));
        CHECK(Files::Read("/out/Xml/RC2/items.pb") == big);
        CHECK_EQ(Files::Read("/out/empty").value_or("none"), "");
        CHECK(Files::DeleteFolder("/out"));
    }
    CHECK(ExtractAll("/res.zip", "wrong").find("password") != std::string::npos);
    CHECK(!Files::Exists("/out/Xml/RC2/items.pb"));

    Archive archive("/res.zip", "tri-angle");
    archive.Next();
    archive.Next();
    CHECK(!archive.Extract("/out", [](int64_t) { return false; }));
    CHECK_EQ(Files::List("/out/Xml/RC2"), Strings{});
}

TEST("Archives with wrong sizes, damaged data or paths that lead outside are refused") {
    const TestFolder folder;
    for (const char* name : {"../x", "a/../../x", "/x", "..", "a\\..\\..\\x", "a/.."}) {
        MakeZip("/evil.zip", {{name, "x"}});
        CHECK_EQ(ExtractAll("/evil.zip").empty(), false, name);
    }
    CHECK(!Files::Exists("/out"));
    CHECK(!ExtractAll("/missing.zip").empty());

    const std::string bytes(100'000, 'x');
    MakeZip("/good.zip", {{"file", bytes}});
    const std::string good = Files::Read("/good.zip").value();
    const size_t central = good.rfind("PK\1\2");
    struct Damage {
        const char* what;
        size_t at;
        std::string bytes;
    };
    const Damage damages[] = {{"declared size too small", central + 24, std::string("\x10\0\0\0", 4)},
                              {"declared size too large", central + 24, std::string("\0\0\x10\0", 4)},
                              {"declared size of 4 GB", central + 24, std::string("\xFE\xFF\xFF\xFF", 4)},
                              {"wrong checksum", central + 16, "abcd"},
                              {"broken data", 60, "abcdefgh"}};
    for (const Damage& damage : damages) {
        std::string bad = good;
        Files::Write("/bad.zip", bad.replace(damage.at, damage.bytes.size(), damage.bytes));
        CHECK_EQ(ExtractAll("/bad.zip").empty(), false, damage.what);
        CHECK_EQ(Files::List("/out"), Strings{}, damage.what);
    }
    Files::Write("/bad.zip", good.substr(0, good.size() / 2));
    CHECK(!ExtractAll("/bad.zip").empty());
    CHECK_EQ(ExtractAll("/good.zip"), "");
}
