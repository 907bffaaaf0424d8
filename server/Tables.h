// The config tables of the package beside the program. A missing table is empty, and logged as an error.
//     for (const auto& species : GetTable<XwLocalCharacterList>("pets").m_characterList) ...
#pragma once
#include <map>
#include <memory>
#include <string>

#include "FindRow.h"
#include "RowPtr.h"
#include "rec.h"

std::string ReadTable(const std::string& name);

// The rows of an XML table, each with its fields as numbers: ReadXmlTable("signInSys")[0]["rewardItemId"].
std::vector<std::map<std::string, int>> ReadXmlTable(const std::string& name);

const std::string& GetGameVersion();  // of the package and of the programs built with it

// Fast access to rows that are needed often; null for an unknown id.
// For other tables: FindRow(table.m_list, &Row::m_id, id).
RowPtr<XwLocalCharacterInfo> FindSpecies(SpeciesId cardId);
RowPtr<XwLocalItemInfo> FindItem(int itemId);
RowPtr<XwLocalActiveSkillInfo> FindMove(int skillId);

template <rec::Record T>
const T& GetTable(const std::string& name) {
    static std::map<std::string, std::unique_ptr<const T>> s_tables;
    auto& table = s_tables[name];
    if (!table) {
        const std::string bytes = ReadTable(name);
        auto read = std::make_unique<T>();
        rec::Decode(T::TYPE, read.get(), bytes, rec::NO_LIMIT);
        table = std::move(read);
    }
    return *table;
}
