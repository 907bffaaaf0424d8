// In a fight of several sides: whose creature stands where, and how well he does.
#pragma once
#include "Component.h"
#include "realtime_pvp_fight.h"

class KitLabel;
class XwBattlePlayerEntity;
class XwCharacterEntity;

class XwUIRoyalRank : public Component {
protected:
    void Created() override;

private:
    void F_SetBattlePos(XwBattlePlayerEntity& side, int posIndex);
    void F_SetRank(const PVPBattleScoreRankingsSC& rankings);
    void OnOffline(XwCharacterEntity& who);
    Refs<KitLabel> m_RankDic;  // place by place of the screen
    XW_TEMPLATE(XwUIRoyalRank, Component, m_RankDic)
};
