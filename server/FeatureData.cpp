#include "FeatureData.h"

#include "Log.h"

std::string FeatureData::Save() const {
    std::map<std::string, std::string> all = m_saved;
    for (const auto& [type, part] : m_parts) all[part.name] = part.pack(part.data.get());
    return Serialize(all);
}

void FeatureData::Load(std::string_view bytes) {
    m_parts.clear();
    Deserialize(bytes, m_saved);
}

// Keeps damaged data of a part in the save file, so that it can be repaired. The feature continues with what could be
// read.
void FeatureData::SetAside(const std::string& name, const std::string& bytes, const std::exception& why) {
    const std::string aside = name + " (damaged)";
    Log::Error("the saved \"" + name + "\" can't be read: " + why.what() + ". It is kept as \"" + aside + "\"");
    m_saved[aside] = bytes;
}

bool Deserializer::Next(std::string_view& piece) {
    if (m_rest.empty()) return false;
    size_t length = 0;
    const auto [end, error] = std::from_chars(m_rest.data(), m_rest.data() + m_rest.size(), length);
    const size_t head = size_t(end - m_rest.data()) + 1;
    if (error != std::errc() || head > m_rest.size() || *end != ':' || length > m_rest.size() - head)
        throw std::runtime_error("saved data is damaged");
    piece = m_rest.substr(head, length);
    m_rest.remove_prefix(head + length);
    return true;
}
