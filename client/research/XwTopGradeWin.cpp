#include "XwTopGradeWin.h"

#include "SafariRankItem.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTeamsData.h"
#include "XwTopAttriPanel.h"
#include "XwTopUpgradeExpAdd.h"
#include "XwUtils.h"
#include "peak_level_tables.h"
#include "property_root.h"

XW_COMPONENT(XwTopGradeWin)

using Self = XwTopGradeWin;

namespace {

enum Tier { CLAIMED, CLAIMABLE, TOO_HIGH };
constexpr int LISTED_TITLES = 1;  // m_type of the titles that the page lists

const XwPropertyInfo& Property() { return *SharedTables::Property; }

}  // namespace

// ---- Rules

int Self::GetNeededExp(int level) {
    const auto row = FindRow(Property().m_XwTopUpgradeAttribute, &XwTopUpgradeAttribute::m_level, level);
    return row && level < XwUtils::ParseInt(Text("E_TOP_GRADE_TOP_LV")) ? row->m_requiredExperience : 0;
}
void Self::ShowExp(int level, int exp, KitLabel& text, KitProgress& bar) {
    const int need = GetNeededExp(level);
    text.SetText(need ? Format("{0}/{1}", exp, need) : Text("Peak_Top"));
    bar.SetValue(need ? float(exp) / float(need) : 1);
}
std::string Self::GetBadge(int level) { return "topgrade" + std::to_string(level / 401); }
bool Self::IsUnlocked() {
    const int needed = XwUtils::ParseInt(Text("E_TOP_GRADE_UPGRADE_LEVEL"));
    if (XwPlayer::Instance->m_lv >= needed) return true;
    XwPopupWindow::ShowPopupWindow(Text("E_TOP_GRADE_LEVEL_LIMIT", needed));
    return false;
}

// ---- Messages of the server

void Self::Created() {
    OnReply(&Self::Init);
    OnReply(&Self::ResetAddPoint);
    OnReply(&Self::RewardBack);
    OnReply(&Self::SaveBack, &Self::OnSaveRefused);
    OnReply(&Self::UpgradeBack);
    Messenger::AddListener(XwMacro::Update_BadgeItem_Btn, this, &Self::OnBadges);
    for (const auto& tag : FunTags)
        tag->onChange = [this](bool on) {
            if (on) ShowTab();
        };
}
void Self::F_Open() {
    XwUIResearchBase::F_Open();
    Request();
}
void Self::Request() { HttpMgr::HttpCmdWaitingRequest(PeakLevelCS{}); }

void Self::Init(const PeakLevelSC& reply) {
    m_data = reply;
    const PeakLevelChangeData now = reply.changeData ? *reply.changeData : PeakLevelChangeData();
    m_notAddPower = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE) - now.addPower;
    Change(now, false);
    TopAttriPanel->Init(now, m_data.peakElement);
}

void Self::Change(const PeakLevelChangeData& now, bool arePointsNew) {
    if (arePointsNew) {
        XwCombatPowerUpdateWindow::Create(m_notAddPower + m_data.changeData->addPower, m_notAddPower + now.addPower);
        TopAttriPanel->Init(now, m_data.peakElement);
    }
    m_data.changeData.make() = now;
    LvLb->SetText(Text("Peak_Level", now.level));
    ShowExp(now.level, now.exp, *ExpLb, *ExpSlider);
    LvSpri->SetSpriteName(GetBadge(now.level));
    PowerAdd->SetText("+" + std::to_string(now.addPower));
    SetActive(RewardRed, std::ranges::count(now.rewardGetState, CLAIMABLE) > 0);
    ShowTab();
}

void Self::ResetAddPoint(const PeakRestSC& reply) {
    for (PeakElement& element : m_data.peakElement) element.pointNum = 0;
    Change(*reply.changeData, true);
}
void Self::SaveBack(const AddPointSC& reply) {  // the reply doesn't contain the points
    m_data.peakElement = TopAttriPanel->GetPoints();
    Change(*reply.changeData, true);
}
void Self::OnSaveRefused() { TopAttriPanel->CancelClick(); }
void Self::UpgradeBack(const PeakUpSC& reply) {
    Change(*reply.changeData, true);
    Request();  // the ranking may have changed
}
void Self::RewardBack(const PeakRewardSC& reply) { Change(*reply.changeData, false); }

void Self::ShowTab() {
    if (!m_data.changeData) return;
    if (RewardRoot->GetObject().IsActive()) ShowRewards();
    if (TitleGride->GetObject().IsActive()) ShowTitles();
    if (RankItemGrid->GetObject().IsActive()) ShowRanking();
}

void Self::UpgradeBtnClick() {
    if (!m_data.changeData || !IsUnlocked() || TopAttriPanel->IsHaveSaveState()) return;
    XwTopUpgradeExpAdd::Show(m_data.changeData->level, m_data.changeData->exp);
}

// ---- Rewards

void Self::ShowRewards() {
    const auto& tiers = Property().m_XwTopLevelReward;
    const auto& now = *m_data.changeData;
    const auto waits = [&](int tier) {
        return size_t(tier) < now.rewardGetState.size() && now.rewardGetState[size_t(tier)] == CLAIMABLE;
    };
    int chosen = 0;  // the highest one that can be claimed, otherwise the highest one reached
    RewardRoot->Fill<KitToggle>(
        "Research/PeakTier", tiers, [&](KitToggle& tier, const XwTopLevelReward& row, int index) {
            const bool isReached = now.level >= row.m_correspondingLevel;
            if (isReached && (waits(index) || !waits(chosen))) chosen = index;
            const auto icon = tier.GetObject().Find("Icon")->Get<KitSprite>();
            icon->SetSpriteName(GetBadge(row.m_correspondingLevel));
            icon->SetGray(!isReached);
            tier.GetObject().GetBelow<KitLabel>()->SetText(std::to_string(row.m_correspondingLevel));
            tier.GetObject().Find("Red")->SetActive(waits(index));
            KitBox::On(tier.GetObject()).onClick = [this, index](Object&) { ShowTier(index); };
        });
    if (!tiers.empty()) ShowTier(chosen);
}
void Self::ShowTier(int index) {
    m_tier = index;
    const XwTopLevelReward& row = Property().m_XwTopLevelReward[size_t(index)];
    const auto& states = m_data.changeData->rewardGetState;
    const int state = size_t(index) < states.size() ? states[size_t(index)] : TOO_HIGH;
    int place = 0;
    for (const auto& tier : RewardRoot->GetObject().GetOfChildren<KitToggle>()) tier->SetValue(place++ == index);
    Tip->SetText(Text("E_TOP_GRADE_REWARD_TIP", row.m_correspondingLevel));
    XwCommon::CreateRewardItem(row.m_dropId, DropGrid, 1, true);
    m_tierLabel->SetText(Text(state == CLAIMED ? "HAD_RECEIVED" : state == CLAIMABLE ? "RECEIVE_REWARD" : "NO_REACH"));
    KitButton::SetUIButtonUsable(LinQuBtn, state == CLAIMABLE);
}
void Self::LinQuBtnClick() { HttpMgr::HttpCmdWaitingRequest(PeakRewardCS{.index = m_tier}); }

// ---- Titles, which are badges

void Self::ShowTitles() {
    const auto titles = FindRows(Property().m_XwTopTitleItem,
                                 [](const XwTopTitleItem& title) { return title.m_type == LISTED_TITLES; });
    TitleGride->Fill<KitToggle>("Research/PeakTitle", titles, [this](KitToggle& cell, const XwTopTitleItem* title) {
        cell.GetObject().SetId(title->m_id);
        cell.GetObject().Find("Title")->GetBelow<KitLabel>()->SetText(title->m_title);
        cell.GetObject().Find("Title")->Get<KitSprite>()->SetGray(m_data.changeData->level < title->m_unlockLevel);
        cell.GetObject().Find("Tip")->Get<KitLabel>()->SetText(Text("Peak_Title_Level", title->m_unlockLevel));
    });
    if (!titles.empty()) ShowTitle(m_nowSelectId ? m_nowSelectId : titles[0]->m_id);
}
void Self::ShowTitle(int id) {
    m_nowSelectId = id;
    const auto title = FindRow(Property().m_XwTopTitleItem, &XwTopTitleItem::m_id, id);
    const auto* worn = XwTaskBadgeDataMgr::GetWornBadge();
    const bool isOpen = title && m_data.changeData->level >= title->m_unlockLevel,
               isWorn = worn && worn->m_BadgeInfo->m_badgeId == id;
    for (const auto& cell : TitleGride->GetObject().GetOfChildren<KitToggle>())
        cell->SetValue(cell->GetObject().GetId() == id);
    SetActive(m_selectName, isOpen && !isWorn);
    SetActive(m_hasSelectName, isOpen && isWorn);
    SetActive(m_noLockName, !isOpen);
}
void Self::OnClickSelectNameBtn() {
    m_isSelectName = true;
    HttpMgr::HttpCmdWaitingRequest(ChooseBadgeIdCS{.badgeId = m_nowSelectId});
}
void Self::OnBadges() {
    if (std::exchange(m_isSelectName, false)) {
        XwPopupWindow::ShowPopupWindow(Text("Peak_Title_Put_On"));
        Request();  // the ranking shows the title
    }
    if (m_data.changeData && TitleGride->GetObject().IsActive()) ShowTitles();  // the other tabs don't show badges
}

// ---- Ranking

void Self::ShowRanking() {
    const auto entries = m_data.rankInfos ? m_data.rankInfos->rankingItems : rec::List<RankingsItem>();
    const bool isEmpty = entries.size() < 2;
    SetActive(NullRankTip, isEmpty);
    MyRankLb->SetText(isEmpty ? Text("SAFARI_CANT_IN_RANK") : Text("Peak_My_Rank", entries[0].ranking));
    RankItemGrid->Fill<SafariRankItem>("Research/PeakRank",
                                       std::vector(entries.begin() + !entries.empty(), entries.end()),
                                       [](SafariRankItem& row, const RankingsItem& entry) { row.Init(entry, true); });
}
