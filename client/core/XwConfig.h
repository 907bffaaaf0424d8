// Config tables. A file is read when somebody first asks for it, and what it holds lives to the end of the run: rows
// are handed out as plain pointers. A missing or broken file is an empty table and a line in the log.
//
//     static const XwConfig<XwLocalItemList> s_file("/Xml/RC2/items.pb");
//     static const XwModelManager s_items(s_file, &XwLocalItemList::m_itemList, &XwLocalItemInfo::m_id);
//
//     const XwLocalItemInfo* XwItemDataMgr::GetLocalItem(int id) { return s_items.Get(id); }  // none: no such row
//     for (const XwLocalItemDrop& drop : s_file->m_dropList) ...
//
// Tables of XML name the element of each field; rows stay in the order of the file:
//
//     static const XwModelManagerXml<VnStoreXml> s_store("/Xml/RC2/vnStore.rc2", {
//         {"storeContent", &VnStoreXml::m_StoreContent}, {"unlockGoldCost", &VnStoreXml::m_UnlockGoldCost}});
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

#include "XwFileUtils.h"

namespace ConfigTables {
// After new files have come: each table is read again when next asked. Rows handed out before stay as they are.
void ReadAgain();
int GetVersion();  // grows with each ReadAgain
}  // namespace ConfigTables

template <class T>
class XwConfig {
public:
    explicit XwConfig(const char* fileName) : m_fileName(fileName) {}
    const T& operator*() const {
        if (m_version != ConfigTables::GetVersion()) {
            m_version = ConfigTables::GetVersion();
            m_read.push_back(std::make_unique<const T>(XwFileUtils::ReadPbFile<T>(m_fileName).value_or(T())));
        }
        return *m_read.back();
    }
    const T* operator->() const { return &**this; }

private:
    const char* m_fileName;
    mutable int m_version = 0;
    mutable std::vector<std::unique_ptr<const T>> m_read;  // the last one holds
};

// The rows of one list by their id, with an index. Of several rows with one id it gives the first.
template <class File, class Row>
class XwModelManager {
public:
    template <class Id>
    XwModelManager(const XwConfig<File>& file, rec::List<Row> File::*list, Id Row::*id)
        : m_file(file), m_list(list), m_id([id](const Row& row) { return int64_t(row.*id); }) {}

    const Row* Get(int64_t id) const {
        const auto& rows = All();
        if (m_indexed != &rows) {
            m_indexed = &rows;
            m_index.clear();
            for (const Row& row : rows) m_index.emplace(m_id(row), &row);
        }
        const auto found = m_index.find(id);
        return found == m_index.end() ? nullptr : found->second;
    }
    const rec::List<Row>& All() const { return (*m_file).*m_list; }  // in the order of the file

private:
    const XwConfig<File>& m_file;
    rec::List<Row> File::*m_list;
    std::function<int64_t(const Row&)> m_id;
    mutable const rec::List<Row>* m_indexed = nullptr;
    mutable std::unordered_map<int64_t, const Row*> m_index;
};

template <class Row>
struct XmlField {
    const char* element;
    std::variant<int Row::*, float Row::*, bool Row::*, std::string Row::*> member;
    void Read(Row& row, const std::string& text) const;
};

template <class Row>
class XwModelManagerXml {
public:
    XwModelManagerXml(const char* fileName, std::vector<XmlField<Row>> fields)
        : m_fileName(fileName), m_fields(std::move(fields)) {}
    const std::vector<Row>& All() const;

private:
    const char* m_fileName;
    std::vector<XmlField<Row>> m_fields;
    mutable int m_version = 0;
    mutable std::vector<std::unique_ptr<const std::vector<Row>>> m_read;  // the last one holds
};
