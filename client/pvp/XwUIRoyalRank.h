// In fights of more than two sides: the players' names, at the positions of their creatures, and their current ranks.
#pragma once
#include "Component.h"
#include "live_fight.h"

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
    Refs<KitLabel> m_RankDic;  // by position on the screen
    XW_TEMPLATE(XwUIRoyalRank, Component, m_RankDic)
};
