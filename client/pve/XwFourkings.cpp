#include "ActivityType.h"
#include "BattleInfo.h"
#include "OpenUIStyle.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwActivityMgr.h"
#include "XwBattleManager.h"
#include "XwConfig.h"
#include "XwCreateTeamPanel.h"
#include "XwFourkingsMgr.h"
#include "XwFunctionOpen.h"
#include "XwInstanceDataMgr.h"
#include "XwMoney.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "four_master_tables.h"
#include "personality_root.h"

XW_COMPONENT(XwFourkings)

using Window = XwFourkings;

// The player level that is required by a condition in the masters' table.
struct ActivityunlockXml {
    int XnlDate_1 = 0;  // condition
    int XnlDate_2 = 0;  // level
};
static const XwModelManagerXml<ActivityunlockXml> s_locks("/Xml/RC2/unlockCondition.rc2",
                                                          {{"unlockConditionId", &ActivityunlockXml::XnlDate_1},
                                                           {"userLvCondition", &ActivityunlockXml::XnlDate_2}});
static int GetNeededLevel(const XwLocalFourKingInfo& master, size_t place) {
    const auto& locks = master.m_levelUnlockConditionList;
    const auto lock =
        place < locks.size() ? FindRow(s_locks.All(), &ActivityunlockXml::XnlDate_1, int(locks[place])) : nullptr;
    return lock ? lock->XnlDate_2 : 0;
}

static XwActivityMgr& Raid() { return XwUISystem::Mgr<XwActivityMgr>(); }

void XwFourkingsMgr::UpdateCountLabel() {
    if (Window::m_self) Window::m_self->Show();
}

void Window::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Window::Enabled);  // changes the daily limits
    OnReply([](const GetQuadrelRaidInfoSC& raid) {
        Raid().m_DragonDate1 = raid;
        XwFourkingsMgr::UpdateCountLabel();
    });
}
void Window::Enabled() { XwActivityMgr::InitDateHttp(); }

RowPtr<XwLocalFourKingInfo> Window::GetMaster() const {
    const auto& masters = XwPersonalityDataMgr::m_data->m_localFourKingInfoList;
    const int place = Raid().m_DragonDate1.quadrelRaid ? Raid().m_DragonDate1.quadrelRaid->id - 1 : -1;
    return place >= 0 && place < int(masters.size()) ? &masters[size_t(place)] : nullptr;
}

void Window::Show() {
    const auto master = GetMaster();
    if (!master) return;
    m_words->SetText(master->m_textDescription);
    const auto& conditions = Raid().m_DragonDate1.quadrelRaid->buffTypeIds;
    for (size_t i = 0; i < m_buffs.size(); ++i) {
        const auto buff = i < conditions.size() ? FindRow(XwPersonalityDataMgr::m_data->m_localFourKingBuffList,
                                                          &XwLocalFourKingBuffInfo::m_buffTypeID, conditions[i])
                                                : nullptr;
        SetActive(m_buffIcons[i], bool(buff));
        if (buff) m_buffIcons[i]->SetSpriteName(std::to_string(buff->m_buffIconID));
        m_buffs[i]->SetText(buff ? std::string(buff->m_buffDesc) : "");
    }
    const bool isBeaten = m_isNew && XwInstanceDataMgr::IsPassLevel(m_npcId),
               isOther = isBeaten || !std::ranges::count(master->m_levelList, m_npcId);
    if (isOther) {  // select the one after the hardest fight won, or that one if the player's level is too low
        const auto& levels = master->m_levelList;
        auto next = std::find_if(levels.rbegin(), levels.rend(), &XwInstanceDataMgr::IsPassLevel).base();
        const int needed = GetNeededLevel(*master, size_t(next - levels.begin()));
        if (next != levels.begin() && (next == levels.end() || XwPlayer::Instance->m_lv < needed)) --next;
        m_npcId = next != levels.end() ? int(*next) : 0;
    }
    m_npcs->Fill<XwBossItem>("Windows/BossItem", master->m_levelList, [](XwBossItem& item, int npcId) {
        const auto npc = XwSceneDataMgr::GetNpcInfo(npcId);
        if (!npc) return;
        item.Init(*npc, XwInstanceDataMgr::IsPassLevel(npcId));
        item.ShowStrongest(*npc);  // the master looks the same in each fight
    });
    ShowLevel();
    if (const Ref<Object> chosen = m_npcs->GetObject().Find(m_npcId); chosen && isOther)
        m_npcs->GetObject().GetAbove<KitScroll>()->Reveal(*chosen);
}
void Window::OnBoss(int npcId) {
    m_npcId = npcId;
    ShowLevel();
}
void Window::ShowLevel() {
    m_isNew = !XwInstanceDataMgr::IsPassLevel(m_npcId);
    for (const auto& item : m_npcs->GetObject().GetOfChildren<XwBossItem>())
        item->Choose(item->GetObject().GetId() == m_npcId);
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (!npc) return;
    XwBossItem::ShowOffer(*npc, m_enemies, m_drops, ActivityType::E_MORE_FROM_MASTERS);
    const int left = std::max(0, XwActivityMgr::GetRaidTimes() - Raid().m_DragonDate1.battleNum);
    m_count->SetText(Text("RAID_LEFT", left, Raid().GetFreeRaidsLeft()) + "\n" + Text("PVE_COSTS", npc->m_apCost));
}

// ---- The buttons

void Window::OnFight() {
    const auto master = GetMaster();
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (!master || !npc) return;
    const auto& levels = master->m_levelList;
    const auto place = size_t(std::ranges::find(levels, m_npcId) - levels.begin());
    if (const int level = GetNeededLevel(*master, place); m_isNew && XwPlayer::Instance->m_lv < level)
        return XwPopupWindow::ShowPopupWindow(Text("OPENS_AT_LEVEL", level));
    if (Raid().m_DragonDate1.battleNum >= XwActivityMgr::GetRaidTimes())
        return XwPopupWindow::ShowPopupWindow(Text("RAID_OVER"));
    if (!XwBattleManager::CanFight(*npc)) return;
    const int price = Raid().GetRaidPrice();
    if (price < 1) return Fight();
    XwMoney::AskForDiamond(price, Text("RAID_COSTS", price), {this, &Window::Fight});
}
void Window::Fight() {
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (!npc) return;
    XwBattleManager::OnNpcBattle(*npc, {}, [](BattleInfo& battle) {
        battle.m_hasWorldWeather = battle.m_hasStars = false;
        if (const auto& raid = Raid().m_DragonDate1.quadrelRaid) battle.m_enemyBuffs = raid->buffTypeIds;
    });
}
void Window::OnOther() {
    if (Raid().m_DragonDate1.battleNum >= XwActivityMgr::GetRaidTimes())
        return XwPopupWindow::ShowPopupWindow(Text("RAID_OVER"));
    if (Raid().m_DragonDate1.refreshNum >= XwActivityMgr::GetRefreshTimes())
        return XwPopupWindow::ShowPopupWindow(Text("RAID_NO_OTHER"));
    const int price = Raid().GetRefreshPrice();
    if (price < 1) return AskForOther();
    XwMoney::AskForDiamond(price, Text("RAID_OTHER_COSTS", price), {this, &Window::AskForOther});
}
void Window::AskForOther() { HttpMgr::HttpCmdWaitingRequest(RefreshQuadrelRaidCS{}); }
void Window::OnRule() { XwTeamRuleWin::CreateWin("RAID_RULE"); }
void Window::OnClickCloseButton() { XwUISystem::Instance->DelUI("XwFourkings"); }

UI_ROUTE(OPENUI_FOURKINGS) {
    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_FOURKINGS)) XwUISystem::Instance->ShowUI("XwFourkings");
}
