#include "XwGulidWarHall.h"

#include "FindRow.h"
#include "GuildSigns.h"
#include "LoginServer.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "UnionDataLogic.h"
#include "UnionShoppingWindow.h"
#include "UnionWar.h"
#include "WindowKit.h"
#include "XwCharacterModelPanel.h"
#include "XwEnterGameUI.h"
#include "XwGuild.h"
#include "XwShowBoxReward.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwGulidWarRank)
XW_COMPONENT(XwGulidWarHall)
XW_COMPONENT(XwGulidWarGxAll)
XW_COMPONENT(XwRewardShow)

namespace {

void Popup(const std::string& text) { XwPopupWindow::ShowPopupWindow(text); }

std::string GetTierName(const GuildWarPointInfoAwardItem& tier) {
    return tier.lowerRank == tier.uperRank ? Text("GUILD_PLACE", tier.lowerRank)
                                           : Text("GUILD_PLACES", tier.lowerRank, tier.uperRank);
}

}  // namespace

// ---- Ranks

void XwGulidWarRank::ShowRow(Object& row, const GuildWarRankInfo& guild, int rank) {
    const std::string server = LoginServer::GetShortServerName(guild.serverId);
    GuildSigns::ShowRank(row, rank);
    GuildSigns::SetLabelText(row, "Name", server.empty() ? guild.allianceName : server + "-" + guild.allianceName);
    GuildSigns::SetLabelText(row, "Best",
                             guild.bestPlayerName.empty() ? Text("GUILD_NOT_RANKED") : guild.bestPlayerName);
    GuildSigns::SetLabelText(row, "Damage", guild.hurtNum);
}
void XwGulidWarRank::Show(int pointId) {
    const GuildWarRankInfoList* ranks = UnionWar::GetRanks(pointId);
    const bool hasOwn = ranks && !ranks->info.empty() && UnionDataLogic::IsJoinUnion();
    SetActive(m_own, hasOwn);
    if (hasOwn) ShowRow(*m_own, ranks->info.front(), UnionWar::GetMyRank(pointId));
    std::vector<GuildWarRankInfo> others;
    if (ranks && !ranks->info.empty()) others.assign(ranks->info.begin() + 1, ranks->info.end());
    SetActive(m_noGuildTip, others.empty());
    m_rows->Fill<Object>("Guild/WarRankRow", others,
                         [](Object& row, const GuildWarRankInfo& guild, int place) { ShowRow(row, guild, place + 1); });
}

// ---- All places

void XwGulidWarHall::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_CITY_WAR, ResourceMgr::CreateUiPrefab("XwGulidWarHall"));
}
void XwGulidWarHall::Created() {
    OnReply(GetGuildWarRemainSC::MESSAGE, &XwGulidWarHall::ShowPoints);
    OnReply(&XwGulidWarHall::OnRanks);
    OnReply(&XwGulidWarHall::OnTaken);
    Messenger::AddListener(XwMacro::CAST_GOGAME_GULIDWAR_FORMATION, this, &XwGulidWarHall::OnTeamChosen);
}
void XwGulidWarHall::Enabled() {
    UnionWar::Request();
    StartRoutine(&XwGulidWarHall::Watch);
}
Routine XwGulidWarHall::Watch() {
    constexpr int REFRESH_EVERY = 10;
    for (int second = 1;; ++second) {
        ShowTime();
        co_await RealSeconds(1);
        if (UnionDataLogic::IsWarOpen() && second % REFRESH_EVERY == 0) HttpMgr::HttpCmdRequest(GuildWarRankInfoCS{});
    }
}
// The ranks are requested every few seconds. Unchanged ones don't fill the lists again, in which the player may be
// touching a row.
void XwGulidWarHall::OnRanks(const GuildWarRankInfoSC& ranks) {
    if (ranks == m_shownRanks) return;
    m_shownRanks = ranks;
    ShowPoints();
}
void XwGulidWarHall::ShowTime() { m_timeOver->SetText(UnionWar::GetTimeLeft()); }

void XwGulidWarHall::ShowPoints() {
    const auto& points = UnionDataLogic::Instance->m_war.info;
    if (!UnionWar::GetPoint(m_pointId)) m_pointId = points.empty() ? 0 : points.front().checkPointId;
    const GuildWarPointInfo* const chosen = UnionWar::GetPoint(m_pointId);
    m_points->Fill<Object>("Guild/WarPointRow", points, [&](Object& row, const GuildWarPointInfo& point) {
        const GuildWarRankInfoList* ranks = UnionWar::GetRanks(point.checkPointId);
        const int rank = UnionWar::GetMyRank(point.checkPointId);
        row.SetId(point.checkPointId);
        GuildSigns::SetLabelText(row, "Name", UnionWar::GetPlaceName(point.checkPointId));
        GuildSigns::SetLabelText(
            row, "First",
            ranks && ranks->info.size() > 1 ? ranks->info[1].allianceName : Text("GUILD_WAR_HELD_BY_NOBODY"));
        GuildSigns::SetLabelText(row, "Own", rank ? Text("GUILD_WAR_OWN", rank) : "");
        SetActive(row.Find("Red"), UnionWar::GetReward(point.checkPointId).canGetReward == UnionWar::READY);
        row.Get<KitToggle>()->SetStartsOn(&point == chosen);
    });
    Show();
}
void XwGulidWarHall::OnPoint(int pointId) {
    m_pointId = pointId;
    Show();
}
void XwGulidWarHall::Show() {
    const Enemy* defender = UnionWar::GetDefender(m_pointId);
    SetActive(m_details, defender != nullptr);
    SetActive(m_nothing, !defender);
    SetActive(m_goBtn, UnionDataLogic::IsJoinUnion());
    SetActive(m_goGuildBtn, !UnionDataLogic::IsJoinUnion());
    m_chances->SetText(UnionWar::GetChances());
    if (!defender) return;
    m_petShow->Show(UnionWar::MakeDefender(*defender));
    m_ranks->Show(m_pointId);
    ShowRewards();
}

// Shows everything that can be won at the place, without amounts. After the war, shows the player's own reward instead.
void XwGulidWarHall::ShowRewards() {
    const CheckPoint4GetRewardStateInfo own = UnionWar::GetReward(m_pointId);
    const int state = UnionDataLogic::IsWarOpen() ? UnionWar::NONE : own.canGetReward;
    SetActive(m_reward, state == UnionWar::READY);
    SetActive(m_rewardTaken, state == UnionWar::TAKEN);
    int rank = own.rank;
    if (!rank && state == UnionWar::READY) rank = UnionWar::GetMyRank(m_pointId);  // other servers don't send it
    rec::List<ItemMsg> items;
    for (const auto& tier : UnionWar::GetPoint(m_pointId)->awardItem) {
        if (!tier.dropItem || (state && (rank < tier.lowerRank || rank > tier.uperRank))) continue;
        for (const ItemMsg& item : tier.dropItem->rewardItems)
            if (state || !std::ranges::count(items, item.itemId, &ItemMsg::itemId)) items.push_back(item);
    }
    XwCommon::ShowRewards(m_rewards, items);
    for (const auto& slot : m_rewards->GetObject().GetChildren())
        slot->Get<XwUIItemBaseSlot>()->HideAmountLabel(!state);
}

void XwGulidWarHall::OnFight() {
    UnionWar::Ask(m_pointId, Text("GUILD_WAR_FIGHT_AT_ASK", UnionWar::GetPlaceName(m_pointId)),
                  Callback<>(this, [this] { UnionWar::Fight(m_pointId); }));
}
void XwGulidWarHall::OnTeam() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_GULIDWAR);
}
void XwGulidWarHall::OnTeamChosen(const std::string& team) { XwTeamsData::Save(TeamType::E_TYPE_GULIDWAR, team); }

void XwGulidWarHall::OnReward() { HttpMgr::HttpCmdWaitingRequest(GetGuildWarRewardCS{.checkPointId = m_pointId}); }
void XwGulidWarHall::OnTaken(const GetGuildWarRewardSC& reply) {
    const bool hasItems = reply.dropItem && !reply.dropItem->rewardItems.empty();
    if (hasItems) XwShowBoxReward::CreatWindow(reply.dropItem->rewardItems);
    Popup(Text(hasItems ? "GUILD_WAR_CREDIT_AND_ITEMS" : "GUILD_WAR_CREDIT_GAINED", reply.credit));
    // Requests the state of all rewards again, since another place may be selected by now.
    HttpMgr::HttpCmdWaitingRequest(GetGuildWarRemainCS{});
}
void XwGulidWarHall::OnTiers() { XwRewardShow::Create(m_pointId); }
void XwGulidWarHall::OnDeeds() {
    if (!UnionDataLogic::IsJoinUnion()) return Popup(Text("GUILD_WAR_CREDIT_IN_GUILD"));
    XwGulidWarGxAll::CreatWindow(GetObject(), m_pointId);
}
void XwGulidWarHall::OnGoGuild() { XwGuild::Go(); }
void XwGulidWarHall::OnRule() { XwTeamRuleWin::CreateWin("GUILD_WAR_RULE"); }

// ---- Members

void XwGulidWarGxAll::CreatWindow(const Ref<Object>& parent, int pointId) {
    if (const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwGulidWarGxAll", parent))
        made->Get<XwGulidWarGxAll>()->m_pointId = pointId;
}
void XwGulidWarGxAll::CloseWindow() { Destroy(GetObject()); }
void XwGulidWarGxAll::OnShop() {  // where members pay with merit
    CloseWindow();
    UnionShoppingWindow::Create();
}
void XwGulidWarGxAll::OnGoGuild() { XwGuild::Go(); }
void XwGulidWarGxAll::Created() {
    OnReply(&XwGulidWarGxAll::Show);
    SetActive(m_gxShopBtn, UnionDataLogic::IsJoinUnion());
    SetActive(m_enterGulidBtn, !UnionDataLogic::IsJoinUnion());
    if (UnionDataLogic::IsJoinUnion()) {
        // The hall below requests the guilds' ranks regularly.
        OnReply(GuildWarRankInfoSC::MESSAGE, [] { HttpMgr::HttpCmdRequest(GuildWarPersonRankInfoCS{}); });
        return HttpMgr::HttpCmdWaitingRequest(GuildWarPersonRankInfoCS{});
    }
    m_noDataTip->Get<KitLabel>()->SetText(Text("GUILD_WAR_CREDIT_IN_GUILD"));
    SetActive(m_noDataTip, true);
}
void XwGulidWarGxAll::Show(const GuildWarPersonRankInfoSC& reply) {
    const auto list =
        FindRow(reply.personInfoList, [&](const auto& place) { return !m_pointId || place.checkPointId == m_pointId; });
    std::vector<GuildWarPersonInfo> persons;
    if (list) persons.assign(list->personInfo.begin(), list->personInfo.end());
    SetActive(m_noDataTip, persons.empty());
    SetActive(m_own, !persons.empty());
    if (persons.empty()) return;
    const auto show = [](Object& row, const GuildWarPersonInfo& who, int rank) {
        GuildSigns::ShowRank(row, rank);
        GuildSigns::SetLabelText(row, "Name", who.playerName);
        GuildSigns::SetLabelText(row, "Damage", who.hurtNum);
        GuildSigns::SetLabelText(row, "Credit", who.credit);
        GuildSigns::SetLabelText(row, "Total", who.totalCredit);
    };
    // The list begins with the player. If they are ranked, they also appear at their rank.
    const GuildWarPersonInfo own = persons.front();
    persons.erase(persons.begin());
    const auto found = std::ranges::find_if(
        persons, [&](const auto& who) { return who.playerId == own.playerId && who.serverId == own.serverId; });
    show(*m_own, own, found == persons.end() ? 0 : int(found - persons.begin()) + 1);
    m_rows->Fill<Object>("Guild/WarPersonRow", persons,
                         [&](Object& row, const GuildWarPersonInfo& who, int place) { show(row, who, place + 1); });
}

// ---- Rewards

void XwRewardShow::Create(int pointId) {
    const GuildWarPointInfo* point = UnionWar::GetPoint(pointId);
    const Ref<Object> made = point ? ResourceMgr::CreateUiPrefab("XwRewardShow") : nullptr;
    if (!made) return;
    made->Get<XwRewardShow>()->m_tiers->Fill<Object>(
        "Guild/RewardTier", point->awardItem, [](Object& row, const GuildWarPointInfoAwardItem& tier) {
            GuildSigns::SetLabelText(row, "Tier", GetTierName(tier));
            if (tier.dropItem) XwCommon::ShowRewards(row.GetBelow<KitGrid>(), tier.dropItem->rewardItems);
        });
}
void XwRewardShow::CloseWindow() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_SOCIATY_FIGHT) {
    if (UnionDataLogic::IsJoinUnion()) XwGulidWarHall::CreatWindow();
    else Popup(Text("GUILD_WAR_NEEDS_GUILD"));
}
