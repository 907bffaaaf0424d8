// Replaces a config table in the test's data folder: WriteTable("pets", XwLocalCharacterList{...}).
#pragma once
#include "Scramble.h"
#include "TestFolder.h"
#include "XwConfig.h"

template <rec::Record T>
void WriteTable(const std::string& name, const T& table) {
    std::string bytes = rec::Encode(table);
    Scramble(bytes, TABLE_SCRAMBLE);
    Files::Write("/Xml/RC2/" + name + ".pb", bytes);
    ConfigTables::InvalidateAll();
}
