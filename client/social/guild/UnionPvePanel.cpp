#include "UnionPvePanel.h"

#include "GuildSigns.h"
#include "PropertyItem.h"
#include "ResourceMgr.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwMoney.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwVipLocalDataMgr.h"
#include "elf_center_root.h"
#include "enemy_tables.h"
#include "guild_boss_tables.h"

XW_COMPONENT(UnionPvePanel)
XW_COMPONENT(UnionPveItem)
XW_COMPONENT(UnionPveInstanceWindow)
XW_COMPONENT(UnionPveRewardPanel)

namespace {

using enum UnionPveItem::State;
constexpr const char* NAME = "UnionPveInstanceWindow";

void Popup(const std::string& text) { XwPopupWindow::ShowPopupWindow(text); }

RowPtr<XwLocalGuildPveData> FindBoss(int id) {
    return FindRow(SharedTables::ElfCenter->m_guildPveDataList, &XwLocalGuildPveData::m_guildBossId, id);
}
// The boss may consist of several enemies; the first one represents them.
RowPtr<XwLocalEnemyInfo> FindFirst(RowPtr<XwLocalGuildPveData> boss) {
    return boss && !boss->m_bossListId.empty() ? XwCharacterDataMgr::GetLocalEnemyInfo(boss->m_bossListId[0]) : nullptr;
}
int GetHealth(RowPtr<XwLocalGuildPveData> boss) {
    int health = 0;
    for (const int id : boss ? boss->m_bossListId : rec::List<int32_t>()) {
        const auto row = XwCharacterDataMgr::GetLocalEnemyInfo(id);
        if (!row) continue;
        XwLocalWaveInfo::EnemyInfo enemy;
        enemy.m_localEnemyInfo = *row;
        health += int(XwCharacterDataMgr::GetCharacterAbility(XwCharacterDataMgr::CreateCardInfo(enemy), *row).m_hp);
    }
    return health;
}

}  // namespace

// ---- The list

void UnionPvePanel::Created() {
    OnReply(&UnionPvePanel::Show);
    Messenger::AddListener(XwMacro::Msg_Update_Union_Pve_Data, this, &UnionPvePanel::UnionPveBtnListen);
}
void UnionPvePanel::UnionPveBtnListen() { HttpMgr::HttpCmdRequest(AllianceDungeonOpenCS{}); }
void UnionPvePanel::Show(AllianceDungeonOpenSC list) {
    m_bosses = std::move(list.allianceDungeonInfo);
    std::ranges::stable_sort(m_bosses, {}, &AllianceDungeonInfo::dungeonId);
    m_cards->Fill<UnionPveItem>("Guild/BossCard", m_bosses,
                                [](UnionPveItem& card, const AllianceDungeonInfo& info) { card.Show(info); });
}
void UnionPvePanel::OnBoss(int bossId) {
    if (const auto* boss = FindRow(m_bosses, &AllianceDungeonInfo::dungeonId, bossId))
        UnionPveInstanceWindow::Create(*boss);
}

void UnionPveItem::Show(const AllianceDungeonInfo& info) {
    GetObject().SetId(info.dungeonId);
    const auto boss = FindBoss(info.dungeonId);
    if (!boss) return;
    m_nameLabel->SetText(boss->m_boosName);
    if (const auto first = FindFirst(boss)) {
        m_characterSlot->Create(*first);
        m_characterSlot->HideAll();
        m_lvLabel->SetText(Text("LEVEL", first->m_lv));
        for (const int element : {XwCharacterDataMgr::GetCharacterElement1(first->m_petId),
                                  XwCharacterDataMgr::GetCharacterElement2(first->m_petId)})
            if (element >= 0) PropertyItem::Create(m_propertyGrid->GetObject(), element);
        m_propertyGrid->Layout();
    }
    XwCommon::CreateRewardItem(boss->m_bossRewardShow, m_rewardItemNode);
    m_stateLabel->SetText(info.type == LOCKED   ? Text("GUILD_BOSS_FROM_LEVEL", boss->m_unLockGuildLv)
                          : info.type == BEATEN ? Text("GUILD_BOSS_BEATEN")
                                                : "");
    SetActive(m_challengeBtn, info.type != LOCKED);
}

// ---- One boss

void UnionPveInstanceWindow::Create(const AllianceDungeonInfo& boss) {
    XwUISystem& ui = *XwUISystem::Instance;
    const Ref<Object> made = ui.ShowPopUpWindow(NAME, ui.GetUI("XwGuild"));
    if (!made) return;
    UnionPveInstanceWindow& window = *made->Get<UnionPveInstanceWindow>();
    window.m_boss = boss;
    const auto row = FindBoss(boss.dungeonId);
    if (row) window.m_name->SetText(row->m_boosName);
    if (const auto first = FindFirst(row)) XwAvatarMgr::CreateUiAvatarWithAnimation(first->m_petId, window.m_stand);
    window.Request();
}
void UnionPveInstanceWindow::CloseWindow() {
    Messenger::Broadcast(XwMacro::Msg_Update_Union_Pve_Data);
    XwUISystem::Instance->ClosePopUpWindow(NAME);
}

void UnionPveInstanceWindow::Created() {
    OnReply(AllianceDungeonBossCS::MESSAGE, &UnionPveInstanceWindow::Show);
    OnReply(RefreshAllianceDungeonProCS::MESSAGE, &UnionPveInstanceWindow::Show);
    OnReply(AllianceDungeonProRefreshCS::MESSAGE, &UnionPveInstanceWindow::Show);
    OnReply(&UnionPveInstanceWindow::OnBought);
    OnNextDay(&UnionPveInstanceWindow::Request);  // there are new tries
}
void UnionPveInstanceWindow::Enabled() {
    if (m_boss.dungeonId) Request();
}
void UnionPveInstanceWindow::Request() {
    HttpMgr::HttpCmdWaitingRequest(
        AllianceDungeonBossCS{.dungeonId = m_boss.dungeonId, .hpMax = GetHealth(FindBoss(m_boss.dungeonId))});
}
void UnionPveInstanceWindow::OnRefresh() {
    HttpMgr::HttpCmdWaitingRequest(RefreshAllianceDungeonProCS{.dungeonId = m_boss.dungeonId});
}

void UnionPveInstanceWindow::Show(AllianceDungeonBossSC state) {
    m_state = std::move(state);
    m_boss.type = m_state.dungeonProgress > 0 ? OPEN : BEATEN;  // other members fight it, too
    const float left = std::max(0.f, m_state.dungeonProgress);
    SetActive(m_beaten, m_boss.type == BEATEN);
    m_bar->SetValue(left / 100);
    m_left->SetText(Format("{0}%", std::round(left * 10) / 10));
    m_chances->SetText(Text("GUILD_BOSS_TRIES_LEFT", m_state.challengeNum));
    const auto row = FindBoss(m_boss.dungeonId);
    m_active->SetText(left > 0 || !row ? Text("GUILD_LIVELINESS", m_state.guildActive)
                                       : Text("GUILD_BOSS_SLEEPS_AT", m_state.guildActive, row->m_costGuildActive));
    m_wake->SetGray(left > 0 || UnionDataLogic::GetPost() == UnionDataLogic::MEMBER);
    SetActive(m_noRank, m_state.allianceDungeonRank.empty());
    m_ranks->Fill<Object>("Guild/BossRankRow", m_state.allianceDungeonRank, [](Object& row, const auto& who) {
        GuildSigns::ShowRank(row, who.ranking);
        XwCommon::ShowPortrait(row.Find("Portrait")->Get<KitSprite>(), who.iconUrl);
        GuildSigns::SetLabelText(row, "Name", who.name);
        GuildSigns::SetLabelText(row, "Level", Text("LEVEL", who.level));
        GuildSigns::SetLabelText(row, "Power", who.fightPower);
        GuildSigns::SetLabelText(row, "Damage", who.hurtTotal);
    });
}

void UnionPveInstanceWindow::OnBuy() {
    if (m_boss.type != OPEN) return Popup(Text("GUILD_BOSS_IS_AWAKE"));
    const int price = XwVipLocalDataMgr::VipExpendPrice(m_state.buyTimes + 1, XwVipLocalDataMgr::E_GUILD_PVE_BOSS);
    if (price < 0) return Popup(Text("GUILD_BOSS_NO_MORE"));
    XwMoney::AskForDiamond(price, Text("GUILD_BOSS_MORE_ASK", price), Callback<>(this, [this] {
                               HttpMgr::HttpCmdWaitingRequest(AllianceDungeonAddNumCS{.dungeonId = m_boss.dungeonId});
                           }));
}
void UnionPveInstanceWindow::OnBought(const AllianceDungeonAddNumSC& reply) {
    m_state.challengeNum = reply.challengeNum;
    ++m_state.buyTimes;
    m_chances->SetText(Text("GUILD_BOSS_TRIES_LEFT", m_state.challengeNum));
}

// Lets the president or a deputy revive a beaten boss. This costs activity points of the guild.
void UnionPveInstanceWindow::OnWake() {
    const auto boss = FindBoss(m_boss.dungeonId);
    if (UnionDataLogic::GetPost() == UnionDataLogic::MEMBER) return Popup(Text("GUILD_BOSS_WAKED_BY"));
    if (m_state.dungeonProgress > 0 || !boss) return Popup(Text("GUILD_BOSS_HALF_AWAKE"));
    XwCommon::Ask(Text("GUILD_BOSS_WAKE_ASK", boss->m_costGuildActive), Callback<>(this, [this] {
                      HttpMgr::HttpCmdWaitingRequest(AllianceDungeonProRefreshCS{.dungeonId = m_boss.dungeonId});
                  }));
}

void UnionPveInstanceWindow::OnTeam() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::UNION_PVE_FORMATION);
}
void UnionPveInstanceWindow::OnRewards() { UnionPveRewardPanel::Create(m_boss.dungeonId); }
void UnionPveInstanceWindow::OnFight() {
    const auto boss = FindBoss(m_boss.dungeonId);
    if (!boss) return;
    if (XwTeamsData::GetFormation(Formationtype::UNION_PVE_FORMATION).GetCards().empty())
        return Popup(Text("LINE_UP_FIRST"));
    if (m_state.challengeNum < 1) return Popup(Text("GUILD_TRIES_USED_UP"));
    if (m_boss.type != OPEN) return Popup(Text("GUILD_BOSS_IS_AWAKE"));
    UnionDataLogic::Instance->SetUnionPveBattleMaxTurnCount(boss->m_guildBossId);
    OnUnionPveBattle(*boss);
}

// ---- Rewards

void UnionPveRewardPanel::Create(int bossId) {
    const auto boss = FindBoss(bossId);
    const Ref<Object> made = boss ? ResourceMgr::CreateUiPrefab("UnionPveRewardPanel") : nullptr;
    if (!made) return;
    const auto panel = made->Get<UnionPveRewardPanel>();
    XwCommon::CreateRewardItem(boss->m_bossChallengeReward, panel->m_everyTimeNode);
    const auto tiers = FindRows(SharedTables::ElfCenter->m_guildPveRewardDataList,
                                [&](const auto& row) { return row.m_rankingRewardId == boss->m_bossRankReward; });
    panel->m_rankRewardItemNode->Fill<Object>("Guild/RewardTier", tiers, [](Object& row, const auto* tier) {
        GuildSigns::SetLabelText(row, "Tier",
                                 tier->m_rankRangeLess == tier->m_rankRangeMax
                                     ? Text("GUILD_PLACE", tier->m_rankRangeLess)
                                     : Text("GUILD_PLACES", tier->m_rankRangeLess, tier->m_rankRangeMax));
        XwCommon::CreateRewardItem(tier->m_rewardId, row.GetBelow<KitGrid>());
    });
}
void UnionPveRewardPanel::CloseWindow() { Destroy(GetObject()); }
