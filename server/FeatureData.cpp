#include "FeatureData.h"

#include "Log.h"

FeatureData::Parts FeatureData::Save() {
    Parts parts;
    for (const auto& [name, row] : Update()) parts[name] = row.data;
    return parts;
}

void FeatureData::Load(const Parts& parts, bool areSaved) {
    m_parts.clear();
    m_rows.clear();
    for (const auto& [name, data] : parts) m_rows[name] = {data, areSaved};
    m_isTouched = !areSaved;
    LoadMembers();
}

const std::map<std::string, FeatureData::Row>& FeatureData::Update() {
    for (auto& [type, part] : m_parts)
        if (std::exchange(part.isTouched, false) && !part.name.empty())
            SetRow(part.name, part.serialize(part.data.get()));
    SaveMembers();
    return m_rows;
}
void FeatureData::SetSaved() {
    for (auto& [name, row] : m_rows) row.isSaved = true;
    m_isTouched = false;
}

void FeatureData::SetRow(const std::string& name, std::string data) {
    const auto [row, isNew] = m_rows.try_emplace(name);
    if (isNew || row->second.data != data) row->second = {std::move(data)};
}
const std::string* FeatureData::FindRow(const std::string& name) const {
    const auto row = m_rows.find(name);
    return row == m_rows.end() ? nullptr : &row->second.data;
}

// Keeps damaged data of a part in the database, so that it can be repaired. The feature continues with what could be
// read.
void FeatureData::SetAside(const std::string& name, const std::exception& why) {
    const std::string aside = name + " (damaged)";
    Log::Error("the saved \"" + name + "\" can't be read: " + why.what() + ". It is kept as \"" + aside + "\"");
    SetRow(aside, *FindRow(name));
    m_isTouched = true;
}
