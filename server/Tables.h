// Config tables, as the package beside the program holds them. A missing one is empty, with a line in the log.
//     for (const auto& species : GetTable<XwLocalCharacterList>("pets").m_characterList) ...
#pragma once
#include <map>
#include <memory>
#include <string>

#include "FindRow.h"
#include "rec.h"

std::string ReadTable(const std::string& name);

// The rows of an XML table, with the numbers of their fields: ReadXmlTable("signInSys")[0]["rewardItemId"].
std::vector<std::map<std::string, int>> ReadXmlTable(const std::string& name);

const std::string& GetGameVersion();  // of this package and the programs that were built with it

// Rows that many ask for; none for an id that isn't there. Others: FindRow(table.m_list, &Row::m_id, id).
const XwLocalCharacterInfo* FindSpecies(int cardId);
const XwLocalItemInfo* FindItem(int itemId);
const XwLocalActiveSkillInfo* FindMove(int skillId);

template <rec::Record T>
const T& GetTable(const std::string& name) {
    static std::map<std::string, std::unique_ptr<const T>> s_tables;
    auto& table = s_tables[name];
    if (!table) {
        const std::string bytes = ReadTable(name);
        auto read = std::make_unique<T>();
        rec::Decode(T::TYPE, read.get(), bytes, bytes.size());  // a large map has more than others may send
        table = std::move(read);
    }
    return *table;
}
