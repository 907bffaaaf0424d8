#include "XwGuildFruittreeRun.h"

#include <sstream>

#include "RuleWindow.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwMoney.h"
#include "XwUIItemBaseSlot.h"
#include "XwUtils.h"
#include "elf_center_root.h"
#include "guild_science_tables.h"
#include "guild_tree_tables.h"
#include "named_currencies.h"

XW_COMPONENT(XwGuildFruittreeRun)

namespace {

using enum GulidFruitTree;
constexpr int REFRESH_EVERY = 5;  // seconds

void Popup(const std::string& text) { XwPopupWindow::ShowPopupWindow(text); }

XwFruitTreeData GetCare() {
    const auto& rows = SharedTables::ElfCenter->m_FruitTreeList;
    return rows.empty() ? XwFruitTreeData() : rows.back();
}
XwGuildScienceData GetTree(int level) {
    const auto row = FindRow(SharedTables::ElfCenter->m_GuildScienceList, &XwGuildScienceData::m_scienceLv, level);
    return row ? *row : XwGuildScienceData();
}

}  // namespace

// The tree is exhausted once it has ripened as often as its level allows and no fruit is left.
GulidFruitTree XwGuildFruittreeRun::GetStage(const PlayerAllianceTreeInfoSC& info) {
    const bool isOver = info.pickedTimes <= 0 && GetTree(info.treeLevel).m_fruitTreeMatureFrequency <= info.maturityNum;
    return isOver ? RESET_STYLE_XX : GulidFruitTree(info.curTreeStatus);
}

void XwGuildFruittreeRun::Created() {
    OnReply(&XwGuildFruittreeRun::SetUIData);
    OnReply(AllianceWateringCS::MESSAGE, &XwGuildFruittreeRun::OnCared);
    OnReply(AllianceTreePickCS::MESSAGE, &XwGuildFruittreeRun::Request);
    OnReply(AllianceTreeReplantCS::MESSAGE, &XwGuildFruittreeRun::Request);
    const XwFruitTreeData care = GetCare();
    m_waterPrice->SetText(std::to_string(care.m_waterPropNumber));
    m_fertilizePrice->SetText(std::to_string(care.m_fertilizerPropNumber));
}
void XwGuildFruittreeRun::Enabled() {
    HttpMgr::HttpCmdWaitingRequest(PlayerAllianceTreeInfoCS{});
    StartRoutine(&XwGuildFruittreeRun::Watch);
}
void XwGuildFruittreeRun::Request() { HttpMgr::HttpCmdRequest(PlayerAllianceTreeInfoCS{}); }
Routine XwGuildFruittreeRun::Watch() {
    for (int second = 1;; ++second) {
        co_await RealSeconds(1);
        CountDown();
        // Other members tend the tree, too.
        if (second % REFRESH_EVERY == 0 && UnionDataLogic::IsJoinUnion()) Request();
    }
}

void XwGuildFruittreeRun::SetUIData(PlayerAllianceTreeInfoSC info) {
    const bool isFirst = m_stage == GulidFruitTree{};
    m_info = std::move(info);
    const XwGuildScienceData tree = GetTree(m_info.treeLevel);
    const XwFruitTreeData care = GetCare();
    const int ripenings = tree.m_fruitTreeMatureFrequency - m_info.maturityNum;
    m_stage = GetStage(m_info);
    m_AllTime = m_stage == RESET_STYLE_XX ? 0 : m_info.nextStageTime;

    const std::string& name = tree.m_fruitTreeName;  // ends with its level, as "Lv.3"
    m_tree->SetSpriteName(Format("tree_{0}", int(m_stage)));
    m_name->SetText(name.substr(0, name.find('L')) + "  " + Text("LEVEL", m_info.treeLevel));
    m_stageLabel->SetText(Text("ACTIVITY_TITLE_38" + std::to_string(int(m_stage) + 1)));
    m_picks->SetText(
        Text("GUILD_TREE_PICKS", m_stage == RESET_STYLE_CS ? m_info.pickedTimes : 0, tree.m_fruitTreeNumber));
    m_ripenings->SetText(Text("GUILD_TREE_RIPENINGS", ripenings, tree.m_fruitTreeMatureFrequency));
    m_waterLeft->SetText(Text("GUILD_TREE_WATER_LEFT", care.m_waterNumer - m_info.goldBuyTimes));
    m_fertilizeLeft->SetText(Text("GUILD_TREE_FEED_LEFT", care.m_fertilizerNumber - m_info.diamondBuyTimes));
    const bool isRipe = m_stage == RESET_STYLE_CS;
    SetActive(m_pick, isRipe && !m_info.curhasPicked);
    SetActive(m_picked, isRipe && m_info.curhasPicked);
    SetActive(m_ripen, isRipe && UnionDataLogic::IsPresident());
    CountDown();
    if (!isFirst) return;
    rec::List<ItemMsg> rewards;
    std::stringstream items(tree.m_dorpShow);
    for (std::string item; std::getline(items, item, ';');)
        if (const int id = XwUtils::ParseInt(item)) rewards.push_back({.itemId = id, .itemCount = 1});
    XwCommon::ShowRewards(m_rewards, rewards);
}
void XwGuildFruittreeRun::CountDown() {
    m_time->SetText(XwCountdown::ToClock(m_AllTime / 1000));
    m_AllTime = std::max<int64_t>(0, m_AllTime - 1000);
}

// ---- Care

bool XwGuildFruittreeRun::MayCare(int left, const char* refusal) const {
    if (m_stage == GulidFruitTree{}) return false;
    const bool isGrowing = m_stage == RESET_STYLE_MY || m_stage == RESET_STYLE_KH;
    if (left < 1) Popup(Text(refusal));
    else if (!isGrowing) Popup(Text("GUILD_TREE_LET_IT_BE"));
    return left >= 1 && isGrowing;
}
void XwGuildFruittreeRun::OnWater() {
    const XwFruitTreeData care = GetCare();
    if (!MayCare(care.m_waterNumer - m_info.goldBuyTimes, "GUILD_TREE_WATER_ENOUGH")) return;
    XwMoney::AskFor(Named::GOLD, care.m_waterPropNumber, Text("GUILD_TREE_WATER_ASK", care.m_waterPropNumber),
                    Callback<>(this, [this] { Send(WATER); }));
}
void XwGuildFruittreeRun::OnFertilize() {
    const XwFruitTreeData care = GetCare();
    if (!MayCare(care.m_fertilizerNumber - m_info.diamondBuyTimes, "GUILD_TREE_FEED_ENOUGH")) return;
    XwMoney::AskForDiamond(care.m_fertilizerPropNumber, Text("GUILD_TREE_FEED_ASK", care.m_fertilizerPropNumber),
                           Callback<>(this, [this] { Send(FERTILIZE); }));
}
void XwGuildFruittreeRun::Send(Care care) {
    m_care = care;
    HttpMgr::HttpCmdWaitingRequest(AllianceWateringCS{.useType = care});
}
void XwGuildFruittreeRun::OnCared() {
    const XwFruitTreeData care = GetCare();
    Popup(m_care == WATER ? Text("GUILD_TREE_SOONER", care.m_waterReduceTime, care.m_waterContribution)
                          : Text("GUILD_TREE_SOONER", care.m_fertilizerReduceTime, care.m_fertilizerFertilizer));
    Request();
}

// ---- Fruit

void XwGuildFruittreeRun::OnPick() {
    if (m_info.pickedTimes <= 0) return Popup(Text("GUILD_TREE_EMPTY"));
    HttpMgr::HttpCmdWaitingRequest(AllianceTreePickCS{});
}
void XwGuildFruittreeRun::OnRipen() {
    if (GetTree(m_info.treeLevel).m_fruitTreeMatureFrequency - m_info.maturityNum <= 0)
        return Popup(Text("GUILD_TREE_AGAIN_TOMORROW"));
    XwCommon::Ask(Text("GUILD_TREE_AGAIN_ASK"),
                  Callback<>(this, [] { HttpMgr::HttpCmdWaitingRequest(AllianceTreeReplantCS{}); }));
}
void XwGuildFruittreeRun::OnRule() { XwTeamRuleWin::CreateWin("GUILD_TREE_RULE"); }
