#include "Tables.h"

#include <filesystem>
#include <fstream>
#include <pugixml.hpp>

#include "Log.h"
#include "Scramble.h"
#include "item_tables.h"
#include "items_root.h"
#include "move_tables.h"
#include "pets_root.h"
#include "skill_root.h"
#include "species_tables.h"

static std::string ReadFile(const std::string& name) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "package/Xml";
    std::ifstream in(folder / name, std::ios::binary);
    std::string bytes{std::istreambuf_iterator<char>(in), {}};
    if (bytes.empty()) Log::Error("the server can't read " + name);
    return bytes;
}
static std::string ReadFile(const std::string& name, std::string_view scramble) {
    std::string bytes = ReadFile("RC2/" + name);
    Scramble(bytes, scramble);
    return bytes;
}

std::string ReadTable(const std::string& name) { return ReadFile(name + ".pb", TABLE_SCRAMBLE); }

// Finds a row by its id. Builds an index on the first call, so use it for a single table of each row type.
template <class Row>
static const Row* FindById(const std::vector<Row>& rows, int id) {
    static const auto s_rows = [&] {
        std::unordered_map<int, const Row*> all;
        for (const Row& row : rows) all.emplace(row.m_id, &row);
        return all;
    }();
    const auto found = s_rows.find(id);
    return found == s_rows.end() ? nullptr : found->second;
}
RowPtr<XwLocalCharacterInfo> FindSpecies(SpeciesId cardId) {
    static const auto& s_pets = GetTable<XwLocalCharacterList>("pets");
    return FindById(s_pets.m_characterList, cardId);
}
RowPtr<XwLocalItemInfo> FindItem(int itemId) {
    static const auto& s_items = GetTable<XwLocalItemList>("items");
    return FindById(s_items.m_itemList, itemId);
}
RowPtr<XwLocalActiveSkillInfo> FindMove(int skillId) {
    static const auto& s_moves = GetTable<XwLocalSkillList>("skill");
    return FindById(s_moves.m_activeSkillList, skillId);
}

const std::string& GetGameVersion() {
    static const std::string s_version = ReadFile("Version.txt");
    return s_version;
}

std::vector<std::map<std::string, int>> ReadXmlTable(const std::string& name) {
    const std::string text = ReadFile(name + ".rc2", TEXT_SCRAMBLE);
    pugi::xml_document document;
    document.load_buffer(text.data(), text.size());
    std::vector<std::map<std::string, int>> rows;
    for (const pugi::xml_node element : document.document_element().children()) {
        rows.emplace_back();
        for (const pugi::xml_node field : element.children()) rows.back()[field.name()] = field.text().as_int();
    }
    return rows;
}
