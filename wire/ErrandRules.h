// Rules for the errands of creatures, for client and server: matching talents, chance of success, duration.
//
//     const auto outlook = ErrandRules{table}.GetOutlook(errand, playerLv, power, talents);
#pragma once
#include <set>
#include <vector>

class ErrandRules {
public:
    const XwSendInfo& table;

    std::vector<int> GetTalents(const XwLocalCharacterInfo& species, const Card& card) const;
    float GetFactor(int playerLv) const;                                   // by which the required power grows
    int GetRequiredPower(const XwSendData& errand, int playerLv) const;    // required power
    static std::vector<int> GetRequiredTalents(const XwSendData& errand);  // required talents

    struct Outlook {
        int chance = 0;              // of success, in percent
        int minutes = 0;             // duration
        int doubleRewardChance = 0;  // chance of a double reward, in percent
    };
    // `power` and `talents` are those of all creatures on the errand together. There must be at least one.
    Outlook GetOutlook(const XwSendData& errand, int playerLv, int power, const std::set<int>& talents) const;
};
