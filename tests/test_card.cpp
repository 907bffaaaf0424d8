// docs/engine-card.md is the reference for writing windows. It has to match the code exactly.
#include <filesystem>
#include <fstream>
#include <regex>

#include "Component.h"
#include "Template.h"
#include "Test.h"

namespace {

namespace fs = std::filesystem;
const fs::path& Root() {
    static const fs::path root = fs::read_symlink("/proc/self/exe").parent_path().parent_path();
    return root;
}
std::string Read(const fs::path& path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}
std::vector<std::smatch> FindAll(const std::string& text, const char* pattern) {
    const std::regex regex(pattern);
    return {std::sregex_iterator(text.begin(), text.end(), regex), {}};
}
std::set<std::string> Words(const std::string& text) {
    const auto words = SplitText(text, " ");
    return {words.begin(), words.end()};
}

void CheckCalls(const std::string& card, std::initializer_list<const char*> rooms) {
    std::string headers;
    for (const char* room : rooms)
        for (const auto& file : fs::recursive_directory_iterator(Root() / room))
            if (file.path().extension() == ".h") headers += Read(file.path());
    std::set<std::string> known;
    for (const auto& word : FindAll(headers, R"(\w+)")) known.insert(word[0]);
    // Without functions that the examples define themselves.
    const std::string calls = std::regex_replace(card, std::regex(R"(\nvoid \w+\()"), "\n");
    for (const auto& call : FindAll(calls, R"(\b([A-Z]\w*|on[A-Z]\w*)(?:<\w+>)?\()"))
        CHECK_EQ(known.contains(call[1]), true, call[1].str());
}

}  // namespace

TEST("The engine card has every tag, widget and attribute, and no function that doesn't exist") {
    const std::string card = Read(Root() / "docs/engine-card.md");
    CHECK(std::count(card.begin(), card.end(), '\n') < 120);

    std::map<std::string, std::vector<std::string>> tags;
    for (const auto& tag : FindAll(card, R"((?:^|\n| )(\w+) =((?: Kit\w+)+|(?=   )))"))
        tags[tag[1]] = SplitText(tag[2], " ");
    for (const auto& [tag, components] : Templates::GetTags()) CHECK_EQ(tags[std::string(tag)], components, tag);
    CHECK_EQ(tags.size(), Templates::GetTags().size());

    // Lines like "KitSlider : KitProgress [attributes]", also with several classes.
    std::map<std::string, std::pair<std::string, std::set<std::string>>> classes;
    for (const auto& line : FindAll(card, R"(\n(Kit\w+(?: Kit\w+)*)(?: : (\w+))? \[([^\]]*)\])"))
        for (const std::string& name : SplitText(line[1], " ")) classes[name] = {line[2], Words(line[3])};
    for (const Type* type : Type::All()) {
        if (!type->name.starts_with("Kit") || type->name == "KitTouched") continue;
        const auto found = classes.extract(type->name);
        if (!found) {
            test::Fail("docs/engine-card.md", 0, "doesn't describe " + type->name);
            continue;
        }
        const auto& [base, attributes] = found.mapped();
        const bool plain = type->base->name == "Component" || type->base->name == "KitTouched";
        CHECK_EQ(base, plain ? "" : type->base->name, type->name);
        std::set<std::string> listed;
        for (const Member& m : type->members) {
            const std::string name = (m.type->bind ? "ref:" : "") + m.name;
            // Members with the prefix m_ may exist only to be copied, and needn't be listed.
            if (!type->base->FindMember(m.name) && (!m.name.starts_with("m_") || attributes.contains(name)))
                listed.insert(name);
        }
        CHECK_EQ(attributes, listed, type->name);
    }
    for (const auto& [name, what] : classes) test::Fail("docs/engine-card.md", 0, "there is no class " + name);

    CheckCalls(card, {"engine", "wire"});
}

TEST("The window card has no function that doesn't exist") {
    CheckCalls(Read(Root() / "docs/window-card.md"), {"engine", "wire", "client", "server", "showcase", "tests"});
}
