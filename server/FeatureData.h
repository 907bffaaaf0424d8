// What features store for each player, or for the whole server. Each has a struct of its own, a part, created by the
// first Get.
//     player.Get<GetMailSC>().mailList.push_back(mail);       // a record of the schema can be a part
//     struct Mill {                                          // or a struct with a name and a list of its members
//         int level = 1;
//         std::vector<ItemMsg> flour;
//         static constexpr const char* NAME = "mill";        // in the saved file
//         template <class V> void Each(V& v) { v(level, flour); }  // new members go to the end
//     };
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "Serialize.h"
#include "Transaction.h"

class FeatureData {
public:
    template <class T>
    T& Get() {
        Part& part = m_parts[typeid(T)];
        if (!part.data) {
            const auto made = std::make_shared<T>();
            part = {NameOf<T>(), made, [](const void* data) { return Serialize(*static_cast<const T*>(data)); }};
            if (const auto saved = m_saved.extract(part.name)) try {
                    Deserialize(saved.mapped(), *made);
                } catch (const std::exception& error) { SetAside(part.name, saved.mapped(), error); }
        }
        T& value = *static_cast<T*>(part.data.get());
        Transaction::Snapshot(value);
        return value;
    }
    std::string Save() const;  // parts that weren't used since Load are kept as they were read
    void Load(std::string_view bytes);

private:
    void SetAside(const std::string& name, const std::string& bytes, const std::exception& why);
    template <class T>
    static std::string NameOf() {
        if constexpr (rec::Record<T>) return rec::NameOf(T::TYPE);
        else return T::NAME;
    }
    struct Part {
        std::string name;
        std::shared_ptr<void> data;
        std::function<std::string(const void*)> pack;
    };
    std::map<std::type_index, Part> m_parts;
    std::map<std::string, std::string> m_saved;  // by name; parts that weren't used yet
};
