// The ranks of a kind of fight, with their requirements and their daily and monthly rewards, and the rules. The UIs
// "XwPvpExplain" and "XwArenaReward" are this window, too.
#pragma once
#include <string>
#include <vector>

#include "XwChoiceWindow.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwPvpExplain : public XwChoiceWindow {
public:
    enum Kind : int { ROYAL, REAL, PEAK, TEAM, ARENA };  // ROYAL: the variant that XwUIRoyalPvpWindow shows
    static void Create(Kind kind);
    static int GetRankOf(int score);  // in live fights, from 1

    struct Rank {
        std::string name;
        int score = 0, place = 0, dailyDrop = 0, monthDrop = 0;  // place 0: not required
    };

    void OnClickLeft() { Choose(GetChosen() - 1); }
    void OnClickRight() { Choose(GetChosen() + 1); }

protected:
    void Created() override;
    void ShowChoice(int index) override;

private:
    Kind m_kind = ROYAL;
    std::vector<Rank> m_ranks;
    Ref<KitGrid> m_dayRewards, m_monthRewards;
    Ref<KitSprite> m_dan;
    Ref<KitLabel> m_name, m_need, m_ruleLabel;
    Ref<Object> m_LeftBtnObj, m_RightBtnObj;
    XW_TEMPLATE(XwPvpExplain, XwChoiceWindow, m_kind, m_dayRewards, m_monthRewards, m_dan, m_name, m_need, m_ruleLabel,
                m_LeftBtnObj, m_RightBtnObj, OnClickLeft, OnClickRight)
};
