#include "XwCreateTeamPanel.h"

#include <sstream>

#include "Difficulties.h"
#include "FightExperience.h"
#include "NpcType.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwDupMgr.h"
#include "XwEnterGameUI.h"
#include "XwInstanceDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIItemRewardSlot.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "drop_tables.h"
#include "named_currencies.h"
#include "vip_tables.h"

XW_COMPONENT(XwCreateTeamPanel)
XW_COMPONENT(XwBossItem)

using Panel = XwCreateTeamPanel;

namespace {

void Refuse(const std::string& why) { XwPopupWindow::ShowPopupWindow(why); }

// A boss has fields of its own for the creatures and rewards of each difficulty.
constexpr int XwLocalNpc::*TEAMS[][2] = {{&XwLocalNpc::m_petListId, &XwLocalNpc::m_petListId2},
                                         {&XwLocalNpc::m_petListId3, &XwLocalNpc::m_petListId4},
                                         {&XwLocalNpc::m_petListId5, &XwLocalNpc::m_petListId6},
                                         {&XwLocalNpc::m_petListId7, &XwLocalNpc::m_petListId8},
                                         {&XwLocalNpc::m_petListId9, &XwLocalNpc::m_petListId10}};
constexpr int XwLocalNpc::*DROPS[] = {&XwLocalNpc::m_dropListId, &XwLocalNpc::m_dropListId2, &XwLocalNpc::m_dropListId3,
                                      &XwLocalNpc::m_dropListId4, &XwLocalNpc::m_dropListId5};

}  // namespace

std::vector<const XwLocalNpc*> Panel::GetBosses(int areaId) {
    return FindRows(XwSceneDataMgr::GetAllLocalNpcInfo(), [=](const XwLocalNpc& npc) {
        return npc.m_areaId == areaId && npc.m_type == NpcType::NpcType_DupBoss;
    });
}

void Panel::CreateWin() {
    if (!XwUtils::ParseInt(Text("TEAM_PVE_SWITCH"))) return Refuse(Text("FUNC_NOT_OPEN"));
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_CREATE_TEAM_PANEL, Make("Windows/XwCreateTeamPanel"));
}

void Panel::Created() {
    OnReply(&Panel::OnInfos);
    OnReply(DoubleZoneRefreshCS::MESSAGE, &Panel::OnRefreshed);
    OnReply(&Panel::OnRaided);
    OnReply(&Panel::OnPassInfo);
    OnReply(DoubleZoneFinishBoxRewardSC::MESSAGE, &Panel::OnRefreshed);
    OnNextDay(&Panel::Enabled);                                                 // all bosses are back
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Panel::Enabled);  // changes the daily limits
    Messenger::AddListener(XwMacro::CAST_TEAM_PVE_FORMATION, this, &Panel::OnFormation);
}
void Panel::Enabled() {
    m_allowed = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    HttpMgr::HttpCmdWaitingRequest(DoubleZoneInfoCS{});
}

// ---- Areas

void Panel::OnInfos(const DoubleZoneInfoSC& reply) {
    m_refreshed = reply.refreshNum;
    if (!reply.index) m_zones = reply.infos;
    else
        for (const DoubleZoneInfo& changed : reply.infos)
            for (DoubleZoneInfo& zone : m_zones)
                if (zone.id == changed.id) zone = changed;
    const auto areas = XwMakeTeamWin::GetTeamAreas();
    if (areas.empty()) return;
    if (!m_areaId) m_areaId = areas[0]->m_id;
    m_dupGrid->Fill<KitToggle>("Common/Tab", areas, [this](KitToggle& tab, const XwLocalVNAreaInfo* area) {
        tab.GetObject().GetBelow<KitLabel>()->SetText(area->m_areaName);
        tab.SetGroup(1);
        tab.SetStartsOn(area->m_id == m_areaId);
        KitBox::On(tab.GetObject()).onClick = [this, area](Object&) { OnDungeon(*area); };
    });
    ShowDungeon();
}

DoubleZoneInfo* Panel::FindZone() { return FindRow(m_zones, &DoubleZoneInfo::id, m_areaId); }
int Panel::GetRefreshesLeft() const { return (m_allowed ? m_allowed->m_doubleCopySweepPayTimes : 0) - m_refreshed; }

void Panel::OnDungeon(const XwLocalVNAreaInfo& area) {
    if (area.m_worldId < 1) return Refuse(Text("DUP_IS_UN_OPEN_TIP"));
    m_areaId = area.m_id;
    m_bossId = 0;
    ShowDungeon();
}

void Panel::ShowDungeon() {
    const DoubleZoneInfo* zone = FindZone();
    if (zone && zone->curDiff) m_diff = zone->curDiff;  // can't be changed once a boss is beaten
    else if (!m_diff) m_diff = std::max(1, zone ? int(zone->lastDiff) : 0);
    Difficulties::Offer(m_pattern, m_diff, [this](int wanted) { OnPattern(wanted); });
    const auto isDefeated = [&](int npcId) { return zone && std::ranges::count(zone->npcIds, npcId); };
    const auto bosses = GetBosses(m_areaId);
    if (!m_bossId || isDefeated(m_bossId)) {
        const auto next = std::ranges::find_if(bosses, [&](const auto* boss) { return !isDefeated(boss->m_id); });
        m_bossId = next != bosses.end() ? (*next)->m_id : bosses.empty() ? 0 : bosses[0]->m_id;
    }
    m_bossGrid->Fill<XwBossItem>("Windows/BossItem", bosses, [&](XwBossItem& item, const XwLocalNpc* npc) {
        item.Init(*npc, isDefeated(npc->m_id));
    });
    m_refreshLabel->SetText(Text("RWSIDUAI_REFRESH_TIMES", std::max(0, GetRefreshesLeft())));
    const bool isPassed = zone && zone->isThrough == HASPASS;
    SetActive(m_raidBtn, !isPassed);
    SetActive(m_refreshBtn, !isPassed);
    SetActive(m_rewardBtn, isPassed);
    ShowBoss();
}

void Panel::OnPattern(int wanted) {
    const DoubleZoneInfo* zone = FindZone();
    if (wanted == m_diff) return;
    if (!zone || zone->diff < wanted) Refuse(Text("TEAM_DIFF_LOCK_TIP"));
    else if (zone->curDiff) Refuse(Text("DUNGEON_HALFWAY"));
    else m_diff = wanted;
    m_pattern->SetText(Difficulties::GetName(m_diff));
    ShowBoss();
}

// ---- Bosses

void Panel::OnBoss(int npcId) {
    m_bossId = npcId;
    ShowBoss();
}
void Panel::ShowBoss() {
    for (const auto& item : m_bossGrid->GetObject().GetOfChildren<XwBossItem>())
        item->Choose(item->GetObject().GetId() == m_bossId);
    const auto boss = XwSceneDataMgr::GetNpcInfo(m_bossId);
    if (!boss) return;
    const size_t grade = size_t(std::clamp(m_diff, 1, int(std::size(DROPS))) - 1);
    for (size_t side = 0; side < m_enemyGrids.size(); ++side) {
        const auto* pets = XwSceneDataMgr::GetNpcPetList(boss->*TEAMS[grade][side]);
        m_enemyGrids[side]->Fill<XwUICharacterBaseSlot>(
            "Characters/UICharacterEnemySlot", pets ? *pets : rec::List<int32_t>(), [](auto& slot, int enemyId) {
                if (const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(enemyId)) slot.Create(*enemy);
                slot.HideNameLabel(true);
            });
    }
    m_dropGrid->DestroyChildren();
    XwCommon::CreateRewardItem(boss->*DROPS[grade], m_dropGrid);

    const auto getLevel = [&](size_t difficulty) {  // of the boss's first creature
        const auto* pets = XwSceneDataMgr::GetNpcPetList(boss->*TEAMS[difficulty][0]);
        const auto first = pets && !pets->empty() ? XwCharacterDataMgr::GetLocalEnemyInfo(pets->at(0)) : nullptr;
        return first ? int(first->m_lv) : 0;
    };
    const auto area = XwSceneDataMgr::GetAreaInfo(m_areaId);  // its level is for the easiest difficulty
    m_levelLabel->SetText(
        Text("DUNGEON_GOOD_LEVEL", (area ? int(area->m_recommandLv) : 1) + getLevel(grade) - getLevel(0)));
}

// ---- Buttons

void Panel::StartBtnClick() {
    const auto area = XwSceneDataMgr::GetAreaInfo(m_areaId);
    const auto condition =
        area && area->m_unlockCondition > 0 ? XwSceneDataMgr::GetUnLockCondition(area->m_unlockCondition) : nullptr;
    if (condition && XwPlayer::Instance->m_lv < condition->m_lvCondition)
        return Refuse(Text("SINGLE_DUP_ENTER_LV_TIP", condition->m_lvCondition));
    if (const DoubleZoneInfo* zone = FindZone(); zone && std::ranges::count(zone->npcIds, m_bossId))
        return Refuse(Text("DUNGEON_ALREADY_BEATEN"));
    if (XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).GetCards().empty())
        return Refuse(Text("CHAMPION_NOPET_ON"));
    XwDupMgr::OnDupPVEBattle(m_bossId, m_diff);
}

void Panel::OnClickRaidButton() {
    const DoubleZoneInfo* zone = FindZone();
    const int free = m_allowed ? m_allowed->m_doubleCopySweepFreeTime : 0;
    if (free < 1 && GetRefreshesLeft() < 1) return Refuse(Text("NO_SWEEP_TIME"));
    if (!zone) return;
    if (zone->isThrough == HASREWARD) return Refuse(Text("DUNGEON_BOX_IS_OPEN"));
    if (zone->diff < m_diff) return Refuse(Text("DUNGEON_RAID_NOT_YET"));
    if (free < 1) return Refuse(Text("DUNGEON_RAID_ENOUGH"));
    HttpMgr::HttpCmdWaitingRequest(DoubleZoneSweepCS{.checkPointId = m_areaId, .diff = m_diff});
}
void Panel::OnRaided(const DoubleZoneSweepSC& reply) {
    XwInfluenceSweepPopup::Create(reply.npcIds, reply.reward);
    Enabled();
}

void Panel::OnClickRefreshBtn() {
    const DoubleZoneInfo* zone = FindZone();
    if (!zone || zone->npcIds.empty()) return Refuse(Text("DUNGEON_AGAIN_NOT_BEGUN"));
    if (GetRefreshesLeft() < 1) return XwMoney::ShowLimitReached("DUNGEON_AGAIN_NO_MORE");
    std::istringstream prices(m_allowed->m_doubleCopySweepCostNum);
    std::string price;
    for (int i = 0; i <= m_refreshed; ++i) std::getline(prices, price, ';');
    const int cost = XwUtils::ParseInt(price);
    if (cost < 1) SendRefresh();
    else XwMoney::AskForDiamond(cost, Text("DUNGEON_AGAIN_ASK", cost, GetRefreshesLeft()), {this, &Panel::SendRefresh});
}
void Panel::SendRefresh() { HttpMgr::HttpCmdWaitingRequest(DoubleZoneRefreshCS{.checkPointId = m_areaId}); }
void Panel::OnRefreshed() { Enabled(); }

void Panel::RewardBtnClick() { HttpMgr::HttpCmdWaitingRequest(DoubleZoneFinishInfoCS{.checkPointId = m_areaId}); }
void Panel::OnPassInfo(const DoubleZoneFinishInfoSC& reply) { XwInfluenceRewardPopup::Create(reply, m_areaId); }

void Panel::AdjustBtnClick() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_TEAM_PVE, Text("LINE_UP_DEFENDERS"));
}
void Panel::OnFormation(const std::string& formation) {
    if (formation != XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).m_FormationInfo)
        XwTeamsData::Save(TeamType::E_TYPE_TEAM_PVE, formation);
}
void Panel::TeamBtnClick() {
    if (XwTeamDataMgr::IsInTeam()) XwTeamInfoPanel::CreateWin();
    else XwMakeTeamWin::CreateWin();
}
void Panel::RuleBtnClick() { XwTeamRuleWin::CreateWin("TEAM_RULE_DESC"); }

void XwBossItem::Init(const XwLocalNpc& npc, bool isDefeated) {
    GetObject().SetId(npc.m_id);
    m_name->SetText(npc.m_name);
    SetActive(BeDefeat, isDefeated);
    if (const std::string creature = XwAvatarMgr::GetCreatureModel(npc.m_NpcResName); !creature.empty())
        XwAvatarMgr::CreateUiAvatar(creature, m_figure);
    else XwAvatarMgr::SetAvatarToUi(XwAvatarMgr::CreateAppearence(npc.m_NpcResName, m_figure));
}
void XwBossItem::ShowStars(int stars) {
    SetActive(m_stars, true);
    for (size_t i = 0; i < m_lit.size(); ++i) SetActive(m_lit[i], int(i) < stars);
}
static RowPtr<XwLocalEnemyInfo> FindStrongest(const XwLocalNpc& npc) {
    RowPtr<XwLocalEnemyInfo> strongest;
    for (const int enemyId : npc.m_petList)
        if (const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(enemyId))
            if (!strongest || enemy->m_lv > strongest->m_lv) strongest = enemy;
    return strongest;
}
void XwBossItem::ShowStrongest(const XwLocalNpc& npc) {
    const auto strongest = FindStrongest(npc);
    if (!strongest) return;
    m_figure->DestroyChildren();
    XwAvatarMgr::CreateUiAvatar(strongest->m_petId, m_figure);
}
void XwBossItem::Choose(bool on) { SetActive(m_chosen, on); }
void XwBossItem::ShowOffer(const XwLocalNpc& npc, const Ref<KitGrid>& enemies, const Ref<KitGrid>& drops, int twice) {
    enemies->Fill<XwUICharacterBaseSlot>("Characters/UICharacterEnemySlot", npc.m_petList, [](auto& slot, int enemyId) {
        if (const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(enemyId)) slot.Create(*enemy);
    });
    const int times = XwLocalActivityDataMgr::Instance->IsActivityOpen(twice) ? 2 : 1;
    const auto strongest = XwInstanceDataMgr::IsPassLevel(npc.m_id) ? nullptr : FindStrongest(npc);
    const int effort = strongest ? GetFightExperience(strongest->m_lv, XwPlayer::Instance->m_lv) : 0;
    std::vector<ItemMsg> gifts;
    if (const auto drop = XwItemDataMgr::GetDropInfo(npc.m_dropListId))
        for (const auto& gift : drop->m_dropInfoList) {
            const int more = gift.m_itemId == Named::EXPERIENCE ? effort : 0;  // only for the first win
            gifts.push_back({.itemId = gift.m_itemId, .itemCount = (gift.m_amount + more) * times});
        }
    XwCommon::ShowRewards(drops, gifts);
}

UI_ROUTE(OPENUI_TEAM_PVE) { XwCreateTeamPanel::CreateWin(); }
