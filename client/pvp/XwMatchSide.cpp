#include "XwMatchSide.h"

#include "LoginServer.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwPlayer.h"
#include "XwUICharacterBaseSlot.h"

XW_COMPONENT(XwMatchSide)

PVPPlayer XwMatchSide::GetOwn(const std::vector<CardPtr>& team) {
    const XwPlayer& player = *XwPlayer::Instance;
    const auto& server = LoginServer::m_currSelectedServerInfo;
    PVPPlayer own{.serverId = server ? server->srvId : 0,
                  .playerId = player.GetId(),
                  .name = player.m_name,
                  .level = player.m_lv,
                  .iconUrl = player.GetPortrait()};
    for (const CardPtr& card : team) own.defCards.push_back(card ? *card : Card());
    return own;
}

const PVPPlayer* XwMatchSide::FindOpponent(const rec::List<PVPTeam>& teams) {
    for (const PVPTeam& team : teams)
        for (const PVPPlayer& player : team.players)
            if (player.playerId != XwPlayer::Instance->GetId()) return &player;
    return nullptr;
}

void XwMatchSide::Show(const PVPPlayer& player) {
    SetActive(m_info, true);
    SetActive(m_nobody, false);
    XwCommon::ShowPortrait(m_portrait, player.iconUrl);
    if (m_name) m_name->SetText(player.name);
    if (m_level) m_level->SetText(Text("REAL_PVP_LEVEL", player.level));
    if (m_server) m_server->SetText(LoginServer::GetShortServerName(player.serverId));
    if (m_ranking) m_ranking->SetText(player.ranking > 0 ? std::to_string(player.ranking) : Text("PVP_NO_RANK"));
    if (m_score) m_score->SetText(std::to_string(player.score));
    if (m_wins) m_wins->SetText(std::to_string(player.pvpWinStreak));
    if (m_dan) m_dan->SetSpriteName("DW_" + std::to_string(std::max(1, player.pvpLevel)));
    int power = 0;
    for (const Card& card : player.defCards)
        if (card.cardId) power += XwCharacterDataMgr::GetPetPowerNum(card);
    if (m_power) m_power->SetText(std::to_string(power));
    ShowTeam(player.defCards);
}

void XwMatchSide::ShowTeam(const rec::List<Card>& cards) {
    std::vector<Card> places(cards.begin(), cards.end());
    places.resize(size_t(m_places));
    m_team->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot", places,
                                        [&](XwUICharacterBaseSlot& slot, const Card& card, int place) {
                                            slot.GetObject().SetName(Format("slot_{0:d2}", place));
                                            slot.SetLongPressable(false);
                                            slot.HideNameLabel(true);
                                            if (card.cardId) slot.Create(card);
                                            if (onPlace)
                                                KitBox::On(slot).onClick = [this, place](Object&) { onPlace(place); };
                                        });
}

void XwMatchSide::SetReady(bool on) { SetActive(m_ready, on); }
void XwMatchSide::Clear() {
    SetActive(m_info, false);
    SetActive(m_nobody, true);
    SetReady(false);
    ShowTeam({});
}
