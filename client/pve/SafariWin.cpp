#include "SafariWin.h"

#include "PetHomeLandSysMgr.h"
#include "RankingBoard.h"
#include "SharedTables.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwBattleManager.h"
#include "XwBuyPropWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwItemDataMgr.h"
#include "XwRankRows.h"
#include "XwRiskerShopWindow.h"
#include "XwSceneDataMgr.h"
#include "XwStoreRoomWindow.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "catching_zone.h"
#include "catching_zone_tables.h"
#include "named_places.h"
#include "property_root.h"

XW_COMPONENT(SafariWin)
XW_COMPONENT(SafariRewardItem)

static int GetTicket() { return XwUtils::ParseInt(Text("SAFARI_TICKET_ITEM_ID")); }

void SafariWin::Create() { XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_SLDH, Make("Windows/SafariWin")); }
void SafariWin::Created() {
    OnReply(&SafariWin::OnRanks);
    OnNextDay(&SafariWin::Enabled);  // the ranking starts over every week
    OnReply(HuntingTicketBuyCS::MESSAGE, &SafariWin::ShowTickets);
    Messenger::AddListener(XwMacro::CAST_GOGAME_SAFARI_FORMATION, this, &SafariWin::OnTeam);
    m_rewards->Fill<SafariRewardItem>(
        "Windows/SafariReward", SharedTables::Property->m_SafariRewardData,
        [](SafariRewardItem& row, const XwSafariRewardData& reward) { row.Show(reward); });
}
void SafariWin::Enabled() {
    ShowTickets();
    HttpMgr::HttpCmdWaitingRequest(RankInfoCS{.type = RankingBoard::HUNT});
}

void SafariWin::OnRanks(const RankInfoSC& ranks) {
    if (ranks.typeItems && ranks.typeItems->type == RankingBoard::HUNT) m_ranks->ShowBoard(*ranks.typeItems);
}
void SafariWin::ShowTickets() {
    m_tickets->SetText(Text("SAFARI_TICKETS", XwItemDataMgr::GetBackpackItemAmount(GetTicket())));
}

// ---- The line-up for the zone. If there is none, the main team is used.
void SafariWin::OnLineUp() {
    const auto& data = *XwTeamsData::Instance;
    const auto& team = XwTeamsData::GetSafariCardList().empty() ? data.m_pveTeamInfo : data.m_safariTeamInfo;
    XwEnterGameUI::OpenSafariAttackUI(XwCharacterDataMgr::Instance->m_pbCharacterList, team.PackData().info);
}
void SafariWin::OnTeam(const std::string& team) { XwTeamsData::Save(TeamType::E_TYPE_SAFARI_TYPE, team); }

void SafariWin::OnShop() { XwRiskerShopWindow::CreateSafariShopShop(); }

void SafariWin::OnEnter() {
    using Home = PetHomeLandSysMgr;
    if (XwSceneDataMgr::GetAreaType(Home::GetSceneOutside()) == XwSceneDataMgr::SceneType_Safari) {
        XwUIWindowMgr::SharedInstance()->CloseAll();  // the player is in the zone already: no ticket needed
        return Home::m_inHomeLandSys ? Travel::LeaveHomeLand() : void();
    }
    if (Travel::StaysWithTeam(Named::CATCHING_ZONE)) return;
    if (!XwBattleManager::CanTeamFight()) return;  // otherwise no creatures would appear there
    const auto own = XwTeamsData::GetSafariCardList();
    if (!own.empty() && std::ranges::none_of(own, [](const CardPtr& card) { return card->hp > 0; }))
        return XwPopupWindow::ShowPopupWindow(Text("SAFARI_TEAM_IS_DOWN"));  // the zone would send them out immediately
    if (XwItemDataMgr::IsBackpackItemExist(GetTicket()))
        XwCommon::Ask(XwStoreRoomWindow::GetFullWarning() + Text("SAFARI_GO"), {this, &SafariWin::Enter});
    else XwBuyPropWindow::CreateWin(GetTicket(), {this, &SafariWin::Buy});
}
void SafariWin::Buy(int count) { HttpMgr::HttpCmdWaitingRequest(HuntingTicketBuyCS{.id = GetTicket(), .num = count}); }
void SafariWin::Enter() {
    if (Travel::TransmitToArea(Named::CATCHING_ZONE)) XwUIWindowMgr::SharedInstance()->CloseAll();
}

void SafariRewardItem::Show(const XwSafariRewardData& reward) {
    m_places->SetText(Text("SAFARI_PLACES", reward.m_rankingStri));
    XwCommon::CreateRewardItem(reward.m_dropId, m_gifts, 0.8f);
}

UI_ROUTE(OPENUI_SAFARI) { SafariWin::Create(); }
