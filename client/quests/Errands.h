// Errands: which creatures are away on one, and who suits it.
#pragma once
#include <set>
#include <vector>

#include "XwSingleton.h"

class Errands : public XwSingleton<Errands> {
public:
    static bool GetIsSendTask(int64_t serId) { return Instance->m_sendCards.contains(serId); }  // away
    static float GetSendData();  // the strength that errands want, as a factor for the player's level
    static std::vector<int> GetSendSkillList(const XwLocalCharacterInfo* species, const Card* card);  // its talents

    std::set<int64_t> m_sendCards;
};
