// What can be done for a creature right now, with the player's items, gold and level: the reasons for its red dot.
#pragma once
#include "CardPtr.h"

class XwCharacterRedPointDataMgr {
public:
    static bool CheckSpriteBtnRedPoint();                       // for anybody of the main team
    static bool CheckChooseCardItemRedPoint(const Card& card);  // one of the first four
    static bool CheckUpgradeQualityRedPoint(const Card& card);
    static bool CheckCanEvolution(const Card& card);
    static bool CheckUpgradeStarRedPoint(const Card& card);
    static bool CheckAwakenRedPoint(const Card& card);
    static bool CheckSelfValueRedPoint(const Card& card);  // individual values rolled anew
    static bool CanPractise(const Card& card, const Skill& skill);

    static bool IsMaxStar(const Card& card);
    static bool HaveEnoughItem(const XwLocalCharacterAwakeCondition& condition);
    // Awakenings that consume creatures of the same species.
    static bool CanSynthesis(const Card& matchCard, const XwLocalCharacterAwakeCondition& condition);
    static std::vector<CardPtr> GetExpendAwakeCard(const Card& card);
};
