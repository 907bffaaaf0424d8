// Errands: which creatures are away, and how well a party suits an errand.
#pragma once
#include <map>
#include <set>
#include <vector>

#include "CardPtr.h"
#include "ErrandRules.h"
#include "RowPtr.h"
#include "XwSingleton.h"

class Errands : public XwSingleton<Errands> {
public:
    static bool GetIsSendTask(CreatureId serId);  // whether the creature is away
    static std::vector<int> GetSendSkillList(RowPtr<XwLocalCharacterInfo> species, const Card* card);  // the talents
    static RowPtr<XwSendData> GetRow(int errand);  // null if unknown
    static std::string Describe(int talent);       // "" if unknown

    // A party for an errand: its strength, the required strength, its talents and the expected result.
    struct Party {
        int power = 0, wanted = 0;
        std::set<int> talents;
        ErrandRules::Outlook outlook;
    };
    static Party EvaluateParty(const XwSendData& errand, const std::vector<CardPtr>& cards);

    static int CountReturned();  // number of errands whose party has returned

    // Return times in Time::Real(): of each creature by serial id, and of each party.
    std::map<CreatureId, double> m_sendCards;
    std::vector<double> m_ends;

    // Unused: never called, but part of the game's design.
    static float GetSendData();  // factor for the required strength, by player level
};
