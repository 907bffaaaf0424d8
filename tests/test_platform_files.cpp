#include <sys/resource.h>

#include <csignal>
#include <fstream>

#include "Files.h"
#include "Secrets.h"
#include "Settings.h"
#include "Template.h"
#include "Test.h"
#include "TestFolder.h"
#include "TestLog.h"

namespace {

void Package(const std::string& path, const std::string& bytes) {
    std::ofstream(Files::GetPackageRoot() + path) << bytes;
}

}  // namespace

TEST("Files are found in the writable root first, then in the package") {
    const TestFolder folder;
    CHECK(!Files::Read("/a/b") && !Files::Exists("/a"));
    Package("/x", "packed");
    CHECK_EQ(Files::Read("/x").value_or("none"), "packed");
    CHECK(Files::Write("/x", "") && Files::Write("/a/b", "one") && Files::Append("/a/b", " two") &&
          Files::Append("/c/d", "new"));
    CHECK_EQ(Files::Read("/x").value_or("none"), "");
    CHECK_EQ(Files::Read(Files::GetPackageRoot() + "/x").value_or("none"), "packed");
    CHECK_EQ(Files::Read(Files::GetWritableRoot() + "/a/b").value_or("none"), "one two");
    CHECK(!Files::Read("/a"));
    CHECK_EQ(Files::List("/"), (Strings{"a/", "c/", "x"}));
    CHECK(Files::Rename("/a/b", "/x") && !Files::Exists("/a/b"));
    CHECK_EQ(Files::Read("/x").value_or("none"), "one two");
    CHECK(Files::Delete("/x") && Files::Delete("/x") && Files::Exists("/x"));  // the packaged one
    CHECK(Files::MakeFolder("/a/b/c") && Files::DeleteFolder("/a") && !Files::Exists("/a"));
}

TEST("No path leads out of the roots, and nothing is written into the package") {
    const TestFolder folder;
    TestLog log;
    Files::Write("/in/file", "inside");
    const std::string root = Files::GetWritableRoot();
    std::ofstream(root + "/../secret") << "outside";
    for (const std::string& path :
         {std::string("/../secret"), std::string("/in/../../secret"), root + "/../secret", std::string("in/file"),
          std::string(""), std::string("/in/file\0x", 10), std::string("/..")}) {
        CHECK_EQ(Files::Exists(path) || Files::Read(path) || Files::GetWritablePath(path), false, path);
        CHECK_EQ(Files::Write(path, "x") || Files::Delete(path) || Files::DeleteFolder(path) ||
                     Files::Rename("/in/file", path),
                 false, path);
    }
    CHECK(!Files::Write(Files::GetPackageRoot() + "/x", "x"));
    CHECK(Files::Write("/in/..file..", "x"));
    CHECK_EQ(Files::Read("/in/file").value_or("none"), "inside");
}

TEST("Writing to a full disk leaves the old file intact") {
    const TestFolder folder;
    TestLog log;
    Files::Write("/file", "old");
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit small = before;
    small.rlim_cur = 1 << 20;
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    const bool written = Files::Write("/file", std::string(2 << 20, 'x'));
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    CHECK(!written);
    CHECK_EQ(log.Errors(), 1);
    CHECK_EQ(Files::Read("/file").value_or("none"), "old");
    CHECK_EQ(Files::List("/"), Strings{"file"});
}

TEST("Settings survive a restart, and a broken settings file means defaults") {
    const TestFolder folder;
    CHECK_EQ(Settings::GetInt("m_framesRank", 40), 40);
    Settings::SetInt("m_framesRank", 60);
    Settings::SetFloat("m_musicSize", 0.7f);
    Settings::SetFloat("110600001", 1);
    Settings::SetInt("110600001", 1);
    Settings::SetText("PrivacyVal", "1|2\"\xFF铃");
    const std::string stored = Files::Read("/settings.json").value_or("");
    {
        const TestFolder next;  // another root, so the settings are read anew
        CHECK(!Settings::Has("m_framesRank"));
        Files::Write("/settings.json", stored);
    }
    const TestFolder next;
    Files::Write("/settings.json", stored);
    CHECK_EQ(Settings::GetInt("m_framesRank"), 60);
    CHECK_EQ(Settings::GetFloat("m_musicSize"), 0.7f);
    CHECK_EQ(Settings::GetInt("110600001"), 1);
    CHECK_EQ(Settings::GetText("PrivacyVal"), "1|2\"\xEF\xBF\xBD铃");
    CHECK_EQ(Settings::GetText("m_framesRank", "other kind"), "other kind");
    Settings::Delete("m_musicSize");
    CHECK(!Settings::Has("m_musicSize"));
    Settings::DeleteAll();
    CHECK_EQ(Settings::GetInt("m_framesRank", 40), 40);

    const TestFolder broken;
    TestLog log;
    Files::Write("/settings.json", "{\"m_framesRank\": 3");
    CHECK_EQ(Settings::GetInt("m_framesRank", 40), 40);
    Settings::SetInt("m_framesRank", 30);
    CHECK(Files::Read("/settings.json").value_or("").find("30") != std::string::npos);
}

TEST("A file that is nested far too deeply is logged with its name, and then treated as damaged") {
    const TestFolder folder;
    const auto nest = [](const std::string& open, const std::string& close) {
        std::string text;
        for (const std::string& part : {open, close})
            for (int level = 0; level < 100'000; ++level) text += part;
        return text;
    };
    const auto make = [](const std::string& content) {
        Templates::Add("Windows/Deep", "<Node>" + content + "</Node>");
        CHECK(!Make("Windows/Deep"));
    };
    const struct {
        const char* file;
        std::function<void()> read;
    } cases[] = {{"settings.json",
                  [&] {
                      Files::Write("/settings.json", "{\"m_framesRank\": 30, \"other\": " + nest("[", "]") + "}");
                      CHECK_EQ(Settings::GetInt("m_framesRank", 40), 40);
                      Settings::SetInt("m_framesRank", 60);  // writes all settings
                  }},
                 {"Deep.xml", [&] { make(nest("<Node>", "</Node>")); }},
                 {"Deep.xml", [&] { make(nest("<Repeat count='1'>", "</Repeat>")); }},
                 {"Deep.xml", [&] { make("<Use template='Windows/Deep'/>"); }}};
    for (const auto& [file, read] : cases) {
        TestLog log;
        read();
        CHECK_EQ(log.Errors(), 1);
        const Strings lines = log.Take();
        CHECK(lines.at(0).find(file) != std::string::npos, lines);
    }
}

TEST("Secrets aren't stored in the settings file, and are deleted by setting them empty") {
    const TestFolder folder;
    Secrets::KeepInMemory();
    CHECK_EQ(Secrets::Get("UserAccountPw"), "");
    Secrets::Set("UserAccountPw", "s3cret");
    Settings::DeleteAll();
    CHECK_EQ(Secrets::Get("UserAccountPw"), "s3cret");
    CHECK(Files::Read("/settings.json").value_or("").find("s3cret") == std::string::npos);
    Secrets::Set("UserAccountPw", "");
    CHECK_EQ(Secrets::Get("UserAccountPw"), "");
}
