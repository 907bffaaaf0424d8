#include "XwUIRoyalSettlement.h"

#include "PvpKind.h"
#include "TcpLcMgr.h"
#include "WindowKit.h"
#include "XwBattleDataMgr.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwSoundMgr.h"

XW_COMPONENT(XwUIRoyalSettlement)
XW_COMPONENT(XwUIRoyalSettlementRow)

void XwUIRoyalSettlement::Created() {
    m_Instance = this;
    OnReply(&XwUIRoyalSettlement::OnResult);
    OnFightMessage(&XwUIRoyalSettlement::OnResult);  // where some other servers send the result
}

// The game server sends the result with its next reply, so this makes requests until it is there.
void XwUIRoyalSettlement::Await() {
    if (m_Instance && !IsShown()) m_Instance->InvokeReal(&XwUIRoyalSettlement::AskForResult, 0.5f, 2);
}
bool XwUIRoyalSettlement::IsShown() { return m_Instance && IsActive(m_Instance->m_panel); }
void XwUIRoyalSettlement::AskForResult() { HttpMgr::HttpCmdRequest(PVPBattleCS{}); }

void XwUIRoyalSettlement::OnResult(PVPBattleResult2 result) {
    if (result.battleType < PvpKind::ROYAL || result.battleType > PvpKind::LAST_STANDING) return;
    if (result.battleType != PvpKind::TEAM)  // other servers may send the players in any order
        std::ranges::stable_sort(result.items, std::greater(), &PVPBattleResultItem::gainScore);
    F_SetPlayerInfo(result.items);
}
void XwUIRoyalSettlement::Show(const rec::List<PVPBattleResultItem>& items) {
    if (m_Instance && !IsShown()) m_Instance->F_SetPlayerInfo(items);  // the server's result is more exact
}

static std::string WithChange(int score, int change) {
    return Text("BATTLE_RS_SCORE_TIP", std::max(0, score + change)) +
           Format(change > 0 ? " [00b050](+{0})[-]" : " [d04030]({0})[-]", change);
}

static int GetRankBefore() {
    const auto& info = XwBattleDataMgr::m_currInstanceInfo;
    for (const auto* teams : {&info.m_allPlayerList, &info.m_teamPVpPlayerList})
        for (const PVPTeam& team : *teams)
            for (const PVPPlayer& player : team.players)
                if (player.playerId == XwPlayer::Instance->GetId()) return std::max(1, player.pvpLevel);
    return 1;
}

static void PlaySounds(bool isSuccess) {
    XwSoundMgr::PlayBgMsc(isSuccess ? BgMusicType::E_NPC_VICTORY : BgMusicType::E_Battle_Defeat, false);
    XwSoundMgr::PlayUiSeByAb(isSuccess ? UISoundEffectType::E_BATTLE_VICTORY : UISoundEffectType::E_BATTLE_FAILED);
}

void XwUIRoyalSettlement::F_SetPlayerInfo(const rec::List<PVPBattleResultItem>& items) {
    CancelInvoke(&XwUIRoyalSettlement::AskForResult);
    const bool wasShown = IsShown();
    SetActive(m_panel, true);
    XwBattleDataMgr::now.m_isRankingShown = true;
    m_rows->Fill<XwUIRoyalSettlementRow>("Battle/RoyalSettlementRow", items,
                                         [&](XwUIRoyalSettlementRow& row, const PVPBattleResultItem& item, int index) {
                                             row.Show(item, items.size() > 1 ? index + 1 : 0);
                                         });
    const auto own = std::ranges::find(items, XwPlayer::Instance->GetId(), &PVPBattleResultItem::playerId);
    SetActive(m_win, own != items.end() && own->result == PvpResult::WON);
    SetActive(m_lost, own == items.end() || own->result != PvpResult::WON);
    if (own == items.end()) return;
    if (!wasShown) PlaySounds(own->result == PvpResult::WON || own->gainScore > 0);
    if (own->result != PvpResult::WON && own->gainScore > 0)  // not the winner, but with a gain: shows the place
        m_word->SetText(Text("ARENA_PLACE", int(own - items.begin()) + 1));
    const int before = GetRankBefore();
    // Other servers may leave out the new rank.
    const int after = own->dan ? own->dan : XwPvpExplain::GetRankOf(own->score + own->gainScore);
    m_score->SetText(WithChange(own->score, own->gainScore));
    m_danBefore->SetSpriteName("DW_" + std::to_string(before));
    m_danAfter->SetSpriteName("DW_" + std::to_string(after));
    SetActive(m_change, after != before);
}

void XwUIRoyalSettlement::OnClickClose() {
    TcpLcMgr::CloseNetwork();
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
}

void XwUIRoyalSettlementRow::Show(const PVPBattleResultItem& item, int place) {
    constexpr int MEDALS = 3;
    const bool hasMedal = place >= 1 && place <= MEDALS;
    SetActive(m_medal->GetObject(), hasMedal);
    if (hasMedal) m_medal->SetSpriteName("medal_" + std::to_string(place));
    m_place->SetText(hasMedal || !place ? "" : std::to_string(place));
    XwCommon::ShowPortrait(m_portrait, item.iconUrl);
    m_name->SetText(item.name);
    m_level->SetText(Text("LEVEL", item.level));
    m_kills->SetText(Text("ROYAL_KILLS", item.killedNum));
    m_living->SetText(Text("ROYAL_LIVING", item.livingNum));
    m_points->SetText(Text("ROYAL_POINTS", item.battleScore));
    m_score->SetText(WithChange(item.score, item.gainScore));
}
