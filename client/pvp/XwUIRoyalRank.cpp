#include "XwUIRoyalRank.h"

#include "WindowKit.h"
#include "XwBattleDataMgr.h"

XW_COMPONENT(XwUIRoyalRank)

void XwUIRoyalRank::Created() {
    Messenger::AddListener(XwMacro::CST_BATTLE_INIT_VN_LIST, this, &XwUIRoyalRank::F_SetBattlePos);
    Messenger::AddListener(XwMacro::E_ROYAL_PLAYER_OFFLINE, this, &XwUIRoyalRank::OnOffline);
    OnFightMessage(&XwUIRoyalRank::F_SetRank);
}

void XwUIRoyalRank::F_SetBattlePos(XwBattlePlayerEntity& side, int posIndex) {
    m_RankDic.at(size_t(posIndex - 1))->SetText(side.m_playerName);
}
void XwUIRoyalRank::F_SetRank(const PVPBattleScoreRankingsSC& rankings) {
    if (XwBattleDataMgr::IsTeamPvp()) return;
    for (const PVPBattleScoreRank& rank : rankings.rankings)
        if (const auto side = XwBattleDataMgr::GetPlayerEntityByBattleIndex(rank.battleIndex))
            m_RankDic.at(size_t(side->m_posIndex - 1))->SetText(Text("ROYAL_PLACE", rank.ranking, side->m_playerName));
}
void XwUIRoyalRank::OnOffline(XwCharacterEntity& who) {
    SetActive(m_RankDic.at(size_t(who.m_playerEntity->m_posIndex - 1))->GetObject(), false);
}
