// Config tables. A file is read on first access and stays in memory until the program ends, so pointers to its rows are
// always valid. A missing or damaged file is logged and treated as an empty table.
//
//     static const XwConfig<XwLocalItemList> s_file("/Xml/RC2/items.pb");
//     static const XwModelManager s_items(s_file, &XwLocalItemList::m_itemList, &XwLocalItemInfo::m_id);
//
//     RowPtr<XwLocalItemInfo> XwItemDataMgr::GetLocalItemInfo(int id) { return s_items.Get(id); }  // null if not found
//     for (const XwLocalItemDrop& drop : s_file->m_dropList) ...
//
// For XML tables, list the elements and the fields that they fill:
//
//     static const XwModelManagerXml<VnStoreXml> s_store("/Xml/RC2/vnStore.rc2",
//         {{"storeContent", &VnStoreXml::m_StoreContent}, {"unlockGoldCost", &VnStoreXml::m_UnlockGoldCost}});
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

#include "FindRow.h"
#include "XwFileUtils.h"

namespace ConfigTables {

// To be called after files have been updated: each table is read again on next access. Old rows remain valid and
// unchanged.
void InvalidateAll();
void ReadAll();  // reads all tables immediately, so that later accesses don't take time

class Table {  // the constructor registers it for ReadAll()
protected:
    Table();
    ~Table();
    Table(const Table&) = delete;

private:
    friend void ReadAll();
    virtual void Read() const = 0;
};

int GetVersion();
template <class T>
class CachedTable {
public:
    template <class Read>
    const T& Get(Read read) const {
        if (m_version != GetVersion()) {
            m_version = GetVersion();
            m_all.push_back(std::make_unique<const T>(read()));
        }
        return *m_all.back();
    }

private:
    mutable int m_version = 0;
    mutable std::vector<std::unique_ptr<const T>> m_all;
};

// Calls `row` for each row of an XML table, with a function that returns the text of an element of that row, or null.
using FieldText = std::function<const char*(const char* element)>;
void ReadXml(const char* fileName, const std::function<void(const FieldText&)>& row);
void Set(int& field, const char* text);
void Set(float& field, const char* text);
void Set(bool& field, const char* text);
void Set(std::string& field, const char* text);

}  // namespace ConfigTables

template <class T>
class XwConfig : ConfigTables::Table {
public:
    // `finish` is called with the table each time it has been read, for example to replace names.
    explicit XwConfig(const char* fileName, void (*finish)(T&) = nullptr) : m_fileName(fileName), m_finish(finish) {}
    const T& operator*() const {
        return m_kept.Get([&] {
            T table = XwFileUtils::ReadPbFile<T>(m_fileName).value_or(T());
            if (m_finish) m_finish(table);
            return table;
        });
    }
    const T* operator->() const { return &**this; }

private:
    void Read() const override { **this; }

    const char* m_fileName;
    void (*m_finish)(T&);
    ConfigTables::CachedTable<T> m_kept;
};

// Finds rows of a list by id. If several rows have the same id, Get() returns the first, or with `isLastOfSame` the
// last.
template <class File, class Row, class Id>
class XwModelManager {
public:
    XwModelManager(const XwConfig<File>& file, rec::List<Row> File::*list, Id Row::*id, bool isLastOfSame = false)
        : m_file(file), m_list(list), m_id(id), m_isLastOfSame(isLastOfSame) {}

    RowPtr<Row> Get(const Id& id) const {
        const auto& rows = All();
        if (m_indexed != &rows) {
            m_indexed = &rows;
            m_index.clear();
            for (const Row& row : rows)
                if (const auto [same, isNew] = m_index.emplace(row.*m_id, &row); !isNew && m_isLastOfSame)
                    same->second = &row;
        }
        const auto found = m_index.find(id);
        return found == m_index.end() ? nullptr : found->second;
    }
    const rec::List<Row>& All() const { return (*m_file).*m_list; }  // in the order of the file

private:
    const XwConfig<File>& m_file;
    rec::List<Row> File::*m_list;
    Id Row::*m_id;
    bool m_isLastOfSame;
    mutable const rec::List<Row>* m_indexed = nullptr;
    mutable std::unordered_map<Id, const Row*> m_index;
};

template <class Row>
class XwModelManagerXml : ConfigTables::Table {
public:
    struct Field {
        const char* element;
        std::variant<int Row::*, float Row::*, bool Row::*, std::string Row::*> member;
    };
    XwModelManagerXml(const char* fileName, std::vector<Field> fields)
        : m_fileName(fileName), m_fields(std::move(fields)) {}

    const std::vector<Row>& All() const {  // in the order of the file
        return m_kept.Get([&] {
            std::vector<Row> rows;
            ConfigTables::ReadXml(m_fileName, [&](const ConfigTables::FieldText& text) {
                Row& row = rows.emplace_back();
                for (const Field& field : m_fields)
                    if (const char* value = text(field.element))
                        std::visit([&](auto member) { ConfigTables::Set(row.*member, value); }, field.member);
            });
            return rows;
        });
    }

private:
    void Read() const override { All(); }

    const char* m_fileName;
    std::vector<Field> m_fields;
    ConfigTables::CachedTable<std::vector<Row>> m_kept;
};
