// What features store for each player, or for the whole server. Each has a struct of its own, a part, created by the
// first Get.
//     player.Get<GetMailSC>().mailList.push_back(mail);  // a record of the schema can be a part
//     struct Mill {                                     // or any struct
//         int level = 1;
//         std::vector<ItemMsg> flour;
//         int visitors = 0;             // not saved
//         SAVED("mill", level, flour)   // the part's name in the database, and the members to save; see Serialize.h
//     };
// What a request has changed is saved before its reply is sent.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "Serialize.h"
#include "Transaction.h"

#define SAVED(name, ...)                      \
    static constexpr const char* NAME = name; \
    MEMBERS(__VA_ARGS__)

class FeatureData {
public:
    virtual ~FeatureData() = default;

    template <class T>
    T& Get() {
        Part& part = Find<T>();
        part.isTouched = m_isTouched = true;
        T& value = *static_cast<T*>(part.data.get());
        Transaction::Snapshot(value);
        return value;
    }
    // For reading only: std::as_const(player).Get<Mill>(). The part is neither copied for the Transaction nor compared
    // with the saved one.
    template <class T>
    const T& Get() const {
        return *static_cast<const T*>(const_cast<FeatureData*>(this)->Find<T>().data.get());
    }

    // ---- for the Database and for tests
    using Parts = std::map<std::string, std::string>;  // serialized, by name
    Parts Save();
    void Load(const Parts& parts, bool areSaved = false);  // areSaved: they come from the database
    struct Row {
        std::string data;
        bool isSaved = false;  // the database has the same
    };
    virtual bool IsTouched() const { return m_isTouched; }  // something may have changed since it was saved
    void Touch() { m_isTouched = true; }
    const std::map<std::string, Row>& Update();  // serializes what may have changed, and returns all
    void SetSaved();                             // to be called once the rows have been written

protected:
    // For data outside of parts.
    virtual void SaveMembers() {}
    virtual void LoadMembers() {}
    void SetRow(const std::string& name, std::string data);
    const std::string* FindRow(const std::string& name) const;
    template <class T>
    void LoadRow(const std::string& name, T& value) {
        if (const std::string* row = FindRow(name)) try {
                Deserialize(*row, value);
            } catch (const std::exception& error) { SetAside(name, error); }
    }

private:
    bool m_isTouched = false;
    struct Part {
        std::shared_ptr<void> data;
        std::string name;  // empty: not saved
        std::string (*serialize)(const void*);
        bool isTouched = false;
    };
    template <class T>
    Part& Find() {
        Part& part = m_parts[typeid(T)];
        if (part.data) return part;
        const auto made = std::make_shared<T>();
        part.data = made;
        if constexpr (rec::Record<T> || Listed<T>) {
            if constexpr (rec::Record<T>) part.name = rec::NameOf(T::TYPE);
            else part.name = T::NAME;
            part.serialize = [](const void* data) { return Serialize(*static_cast<const T*>(data)); };
            LoadRow(part.name, *made);
        }
        return part;
    }
    void SetAside(const std::string& name, const std::exception& why);

    std::map<std::type_index, Part> m_parts;
    std::map<std::string, Row> m_rows;  // by name
};
