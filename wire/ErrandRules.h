// Errands of creatures: who suits them, how likely they end well, how long they take. Client and server reckon alike.
//     const auto outlook = ErrandRules{table}.Foresee(errand, playerLv, power, talents);
#pragma once
#include <set>
#include <vector>

class ErrandRules {
public:
    const XwSendInfo& table;

    std::vector<int> GetTalents(const XwLocalCharacterInfo& species, const Card& card) const;
    float GetFactor(int playerLv) const;  // of the strength that errands want
    int GetWanted(const XwSendData& errand, int playerLv) const;
    static std::vector<int> GetAskedFor(const XwSendData& errand);  // talents

    struct Outlook {
        int chance = 0;   // to end well, in per cent
        int minutes = 0;  // away
        int more = 0;     // per cent: brings twice as much
    };
    // Of somebody at least, with that power and those talents together.
    Outlook Foresee(const XwSendData& errand, int playerLv, int power, const std::set<int>& talents) const;
};
