#include "Type.h"

#include <cstdlib>

#include "Component.h"
#include "Log.h"

namespace {
std::unordered_map<std::string_view, const Type*>& Names() {
    static std::unordered_map<std::string_view, const Type*> names;
    return names;
}
std::vector<const Type*>& List() {
    static std::vector<const Type*> list;
    return list;
}
template <class T>
const T* FindNamed(const std::vector<T>& list, std::string_view name) {
    for (const T& item : list)
        if (item.name == name) return &item;
    return nullptr;
}
}  // namespace

const Member* Type::FindMember(std::string_view member) const { return FindNamed(members, member); }
const Method* Type::FindMethod(std::string_view method) const { return FindNamed(methods, method); }
const Type* Type::Find(std::string_view name) {
    const auto found = Names().find(name);
    return found == Names().end() ? nullptr : found->second;
}
const std::vector<const Type*>& Type::All() { return List(); }
void Type::Add(const Type& type) {
    if (!Names().emplace(type.name, &type).second) Log::Error("two component classes are called " + type.name);
    List().push_back(&type);
}

RefTarget* CopyOf(const RefTarget* original, const Copies& copies) {
    const auto found = copies.find(original);
    return found == copies.end() ? const_cast<RefTarget*>(original) : found->second;
}

std::vector<std::string> SplitText(const std::string& text, const char* separators) {
    std::vector<std::string> words;
    for (size_t at = 0; (at = text.find_first_not_of(separators, at)) != std::string::npos;) {
        const size_t end = std::min(text.find_first_of(separators, at), text.size());
        words.push_back(text.substr(at, end - at));
        at = end;
    }
    return words;
}

namespace {
template <class T, class Convert>
bool Number(const std::string& text, T& value, Convert convert) {
    char* end = nullptr;
    const auto number = convert(text.c_str(), &end);
    if (text.empty() || *end) return false;
    value = T(number);
    return true;
}
template <size_t N>
bool Numbers(const std::string& text, float* (&&fields)[N], size_t least) {
    const auto words = SplitText(text);
    if (words.size() < least || words.size() > N) return false;
    for (size_t i = 0; i < words.size(); ++i)
        if (!FromText(words[i], *fields[i])) return false;
    return true;
}
}  // namespace

bool FromText(const std::string& text, int& value) {
    return Number(text, value, [](const char* s, char** end) { return std::strtol(s, end, 0); });
}
bool FromText(const std::string& text, int64_t& value) {
    return Number(text, value, [](const char* s, char** end) { return std::strtoll(s, end, 0); });
}
bool FromText(const std::string& text, float& value) {
    return Number(text, value, [](const char* s, char** end) { return std::strtof(s, end); });
}
bool FromText(const std::string& text, bool& value) {
    value = text == "1";
    return value || text == "0";
}
bool FromText(const std::string& text, std::string& value) {
    value = text;
    return true;
}
bool FromText(const std::string& text, MethodName& value) {
    value.name = text;
    return true;
}
bool FromText(const std::string& text, Vec2& value) { return Numbers(text, {&value.x, &value.y}, 2); }
bool FromText(const std::string& text, Vec3& value) { return Numbers(text, {&value.x, &value.y, &value.z}, 2); }
bool FromText(const std::string& text, Rect& value) {
    return Numbers(text, {&value.x, &value.y, &value.width, &value.height}, 4);
}
bool FromText(const std::string& text, Size& value) {
    const auto words = SplitText(text);
    return words.size() == 2 && FromText(words[0], value.width) && FromText(words[1], value.height);
}
bool FromText(const std::string& text, Color& value) {
    uint32_t rgba = 0;
    if ((text.size() != 6 && text.size() != 8) ||
        !Number(text, rgba, [](const char* s, char** end) { return std::strtoul(s, end, 16); }))
        return false;
    value = text.size() == 6 ? Color::Rgb(rgba) : Color::Rgb(rgba >> 8, float(rgba & 255) / 255);
    return true;
}
