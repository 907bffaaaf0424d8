// Names for those who can't think of one.
#pragma once
#include <string>

class XwNameRandom {
public:
    static void LoadData();
    // Another one than `oldName`, of at most 18 characters; empty when the table has none.
    static std::string GetRandName(const std::string& oldName);
};
