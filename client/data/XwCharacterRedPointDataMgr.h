// Checks what the player can do for a creature right now, given items, gold and level. These are the reasons for its
// red dot.
#pragma once
#include "CardPtr.h"

class XwCharacterRedPointDataMgr {
public:
    static bool CheckChooseCardItemRedPoint(const Card& card);  // any of the next four
    static bool CheckUpgradeQualityRedPoint(const Card& card);
    static bool CheckCanEvolution(const Card& card);
    // The strongest idle creature that can evolve into a form that the player doesn't have yet; null if there is none.
    static CardPtr FindNewForm();
    static bool CheckUpgradeStarRedPoint(const Card& card);
    static bool CheckAwakenRedPoint(const Card& card);
    static bool CheckSelfValueRedPoint(const Card& card);  // rerolling individual values
    static bool CanUpgradeMove(const Card& card, const Skill& skill);

    static bool IsMaxStar(const Card& card);
    // For awakenings that consume creatures of the same species.
    static std::vector<CardPtr> GetExpendAwakeCard(const Card& card);

    // Unused: never called, but part of the game's design.
    static bool CheckSpriteBtnRedPoint();  // for any creature of the main team
    static bool HaveEnoughItem(const XwLocalCharacterAwakeCondition& condition);
    static bool CanSynthesis(const Card& matchCard, const XwLocalCharacterAwakeCondition& condition);
};
