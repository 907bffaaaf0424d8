// The cards in docs/ are the reference for writing windows. They have to match the code exactly.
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
    const auto words = SplitText(text, " \n");
    return {words.begin(), words.end()};
}

void CheckCalls(const std::string& text, const std::string& code, const std::string& place) {
    std::set<std::string> known;
    for (const auto& word : FindAll(code, R"(\w+)")) known.insert(word[0]);
    for (const auto& call : FindAll(text, R"(\b([A-Z]\w*|on[A-Z]\w*)(?:<\w+>)?\()"))
        CHECK(known.contains(call[1]), place + " has no " + call[1].str());
}
std::string ReadHeaders(std::initializer_list<const char*> modules) {
    std::string headers;
    for (const char* module : modules)
        for (const auto& file : fs::recursive_directory_iterator(Root() / module))
            if (file.path().extension() == ".h") headers += Read(file.path());
    return headers;
}

// Checks the code blocks that begin with the path of a file: the code must be in that file. Comments and line breaks
// may differ, and "// ..." stands for omitted lines. Returns the rest of the card.
std::string CheckQuotes(const std::string& card) {
    const auto normalize = [](const std::string& code) {
        return std::regex_replace(code, std::regex(R"(//.*|<!--.*-->|\s+)"), "");
    };
    std::string rest, path, file;
    size_t end = 0;  // of the previous line in the file
    bool isOmission = false;
    std::istringstream lines(card);
    for (std::string line; std::getline(lines, line);) {
        std::smatch label;
        if (line.starts_with("```")) {
            path.clear();
        } else if (std::regex_match(line, label, std::regex(R"((?://|<!--) (\w+/\S+\.\w+)(?: -->)?)"))) {
            path = label[1];
            file = normalize(Read(Root() / path));
            end = 0;
            isOmission = true;
        } else if (path.empty()) {
            rest += line + '\n';
        } else if (line == "// ...") {
            isOmission = true;
        } else if (const std::string code = normalize(line); !code.empty()) {
            const size_t start = file.find(code, end);
            CHECK(start == end || (isOmission && start != file.npos), path + " doesn't continue with: " + line);
            end = start + code.size();
            isOmission = false;
        }
    }
    return rest;
}

}  // namespace

TEST("The engine card has every tag, widget and attribute, and no function that doesn't exist") {
    const std::string card = Read(Root() / "docs/engine-card.md");
    CHECK(card.size() < 14'000);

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

    CheckCalls(card, ReadHeaders({"engine", "wire"}), "engine/");
}

TEST("The code in the window card is in the files that it names, and all functions there exist") {
    const std::string rest = CheckQuotes(Read(Root() / "docs/window-card.md"));
    CheckCalls(rest, ReadHeaders({"engine", "wire", "client", "server", "showcase", "tests"}), "the project");
    // List items like "- **A mail**: `SendMail(player, title)` in `server/handlers/Letters.h`".
    for (const auto& item : FindAll(rest, R"(\n- ((?:.|\n  )+)\sin\s+`((?:\w+/)+\w+\.h)`)"))
        CheckCalls(item[1], Read(Root() / item[2].str()), item[2]);
}
