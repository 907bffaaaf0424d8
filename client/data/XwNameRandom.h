// Random names for new players.
#pragma once
#include <string>

class XwNameRandom {
public:
    static void LoadData();
    // Returns a name of at most 18 characters that differs from `oldName`; empty if the table has none.
    static std::string GetRandName(const std::string& oldName);
};
