// The balance battle: the player chooses a team of six borrowed creatures and fights with it until the maximum number
// of wins or defeats is reached. Then there is a reward.
#pragma once
#include "XwMatchRoom.h"
#include "balance_battle.h"

class KitGrid;

class XwJdlsWindow : public XwMatchRoom {
public:
    static inline bool m_iSJdlsBattle = false;  // a balance battle is in progress
    static void CreatWindow();                  // or offers to buy an entry
    void OnClickStartMatch() override;
    void OnClickTeam() override;  // ends the run
    void OnClickRule() override;

protected:
    void Created() override;
    void Fight(const PVPGetBattleSC& fight) override;
    void FightOver() override;

private:
    void RequestRank();
    void OnBoard(const RankInfoSC& board);
    void ShowRun();
    void ShowCandidates();
    void OnCandidates(const GetRandomCardListInfoSC& list);
    void OnPicked(const SelectCardSC& picked);
    void OnReward(const GetBalanceBattleRewardSC& reward);
    void OnClickRedraw();
    void OnClickReward();
    void Pick(int candidate);
    void OnPlace(int place);  // index into the team
    void OnMoves(const SelectCardSkillSC& changed);
    void OnClickRanking();

    bool m_isRedrawing = false;
    int m_place = 0;               // the player's rank; 0 if none
    rec::List<Card> m_candidates;  // three for each place in the team
    Ref<Object> m_picking, m_rewardBtn;
    Ref<KitGrid> m_choices;
    XW_TEMPLATE(XwJdlsWindow, XwMatchRoom, m_picking, m_rewardBtn, m_choices, OnClickRedraw, OnClickReward,
                OnClickRanking)
};

class XwJdlsCandidate : public Component {
public:
    void Show(const Card& card, Callback<> onPick);

private:
    void OnClickPick() { m_onPick(); }
    Callback<> m_onPick;
    Ref<Object> m_slot;
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwJdlsCandidate, Component, m_slot, m_name, OnClickPick)
};
