#include "XwNameRandom.h"

#include "Engine.h"
#include "RandomStream.h"
#include "Utf.h"
#include "XwAppManager.h"
#include "XwFileUtils.h"

static std::vector<std::vector<std::string>> s_rows;  // first and second parts of names, which outlive the session

void XwNameRandom::LoadData() {
    s_rows = XwFileUtils::ReadCSVFile(XwAppManager::IsApCheck() ? "/Xml/RandomName/random_name_1.csv"
                                                                : "/Xml/RandomName/random_name.csv");
    std::erase_if(s_rows, [](const auto& row) { return row.size() < 2; });
}

std::string XwNameRandom::GetRandName(const std::string& oldName) {
    constexpr int TRIES = 1000, MAX_LENGTH = 18;
    static RandomStream dice(int(Time::Real() * 1000));
    const int rows = int(s_rows.size());
    for (int i = 0; i < TRIES && rows > 1; ++i) {
        const int first = dice.Range(0, rows), second = dice.Range(0, rows);
        if (first == second) continue;
        const std::string name = s_rows[size_t(first)][0] + s_rows[size_t(second)][1];
        if (name != oldName && Utf::Length(name) <= MAX_LENGTH) return name;
    }
    return "";
}
