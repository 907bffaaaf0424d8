#include "XwConfig.h"

#include <pugixml.hpp>

#include "Log.h"
#include "XwUtils.h"

static int s_version = 1;  // of the tables, which outlive the session

static std::vector<const ConfigTables::Table*>& Tables() {
    static std::vector<const ConfigTables::Table*> tables;
    return tables;
}

ConfigTables::Table::Table() { Tables().push_back(this); }
ConfigTables::Table::~Table() { std::erase(Tables(), this); }

void ConfigTables::ReadAll() {
    for (const Table* table : Tables()) table->Read();
}
void ConfigTables::InvalidateAll() { ++s_version; }
int ConfigTables::GetVersion() { return s_version; }

void ConfigTables::ReadXml(const char* fileName, const std::function<void(const FieldText&)>& row) {
    const std::string text = XwFileUtils::ReadXmlFile(fileName);
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result && !text.empty()) Log::Error(std::string(fileName) + ": " + result.description());
    for (const pugi::xml_node element : document.document_element().children())
        row([&](const char* field) {
            const pugi::xml_node child = element.child(field);
            return child ? child.child_value() : nullptr;
        });
}

void ConfigTables::Set(int& field, const char* text) { field = XwUtils::ParseInt(text); }
void ConfigTables::Set(float& field, const char* text) { field = XwUtils::ParseFloat(text); }
void ConfigTables::Set(bool& field, const char* text) { field = XwUtils::ParseBool(text); }
void ConfigTables::Set(std::string& field, const char* text) { field = text; }
