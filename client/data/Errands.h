// Errands: which creatures are away on one, and who suits it.
#pragma once
#include <map>
#include <set>
#include <vector>

#include "CardPtr.h"
#include "ErrandRules.h"
#include "XwSingleton.h"

class Errands : public XwSingleton<Errands> {
public:
    static bool GetIsSendTask(int64_t serId);  // away
    static float GetSendData();                // the strength that errands want, as a factor for the player's level
    static std::vector<int> GetSendSkillList(const XwLocalCharacterInfo* species, const Card* card);  // its talents
    static const XwSendData* GetRow(int errand);                                                      // or none
    static std::string Describe(int talent);                                                          // "" for none

    // What such a party would bring to an errand, and what comes of it.
    struct Party {
        int power = 0, wanted = 0;
        std::set<int> talents;
        ErrandRules::Outlook outlook;
    };
    static Party Foresee(const XwSendData& errand, const std::vector<CardPtr>& cards);

    static int CountBack();  // errands whose party is home again

    // Real seconds: when each of those sent, and each party, is or was back.
    std::map<int64_t, double> m_sendCards;
    std::vector<double> m_ends;
};
