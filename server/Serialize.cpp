#include "Serialize.h"

#include <nlohmann/json.hpp>

#include "Utf.h"

std::string Json::Quote(std::string_view text) {
    // The library takes much longer than this for the usual texts.
    const auto isPlain = [](char letter) { return uint8_t(letter) >= ' ' && letter != '"' && letter != '\\'; };
    if (std::ranges::all_of(text, isPlain) && Utf::Valid(text)) return '"' + std::string(text) + '"';
    return Value(text).dump(-1, ' ', false, Value::error_handler_t::replace);  // replaces invalid UTF-8
}
std::shared_ptr<const Json::Value> Json::Parse(std::string_view json) {
    return std::make_shared<const Value>(Value::parse(Utf::Repaired(json)));
}
std::string Json::GetText(const Value& value) { return value.get<std::string>(); }
int64_t Json::GetInteger(const Value& value) { return value.get<int64_t>(); }
double Json::GetNumber(const Value& value) { return value.get<double>(); }
std::vector<const Json::Value*> Json::GetItems(const Value& array) {
    std::vector<const Value*> items;
    for (const Value& item : array.get_ref<const Value::array_t&>()) items.push_back(&item);
    return items;
}
const Json::Value* Json::Find(const Value& object, std::string_view name) {
    const auto& members = object.get_ref<const Value::object_t&>();
    const auto found = members.find(name);
    return found == members.end() ? nullptr : &found->second;
}

std::string_view Json::TakeName(std::string_view& names) {
    const std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 2));  // and the space after the comma
    return name;
}
