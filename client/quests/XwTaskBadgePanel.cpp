#include "XwTaskBadgePanel.h"

#include "BonusType.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwBadgeDataMgr.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwVNElementType.h"

XW_COMPONENT(XwTaskBadgePanel)
XW_COMPONENT(XwTaskBadgeItem)

namespace {

constexpr int TRAINER_TITLE = 12;  // type of badges that are shown elsewhere

std::string GetPicture(const XwBadgeInfo& badge) { return "Badge_" + std::to_string(badge.m_badgeResource); }
void ShowBonus(const Ref<KitSprite>& icon, const Ref<KitLabel>& text, RowPtr<XwBadgeAdditionInfo> bonus) {
    SetActive(icon, bool(bonus));
    text->SetText(bonus ? bonus->m_additionDescribe : "");
    if (bonus) icon->SetSpriteName(bonus->m_additionIcon);
}

}  // namespace

void XwTaskBadgePanel::Created() {
    Messenger::AddListener(XwMacro::Update_BadgeItem_Btn, this, &XwTaskBadgePanel::OnBadges);
    Show();
}

void XwTaskBadgePanel::OnBadges() {
    const int before = m_power;
    Show();
    if (GetObject().IsActive()) XwCombatPowerUpdateWindow::Create(before, m_power);
}

void XwTaskBadgePanel::Show() {
    std::map<int, RowPtr<XwBadgeInfo>> types;  // with their first badge
    for (const auto& badge : XwTaskBadgeDataMgr::GetBadges())
        if (badge.m_BadgeInfo->m_badgeType != TRAINER_TITLE)
            types.emplace(badge.m_BadgeInfo->m_badgeType, badge.m_BadgeInfo);
    if (const auto wanted = XwBadgeDataMgr::GetLocalBadgeInfo(XwBadgeDataMgr::TakeBadgeId()))
        m_PresentType = wanted->m_badgeType;
    if (!types.contains(m_PresentType)) m_PresentType = types.empty() ? 0 : types.begin()->first;
    m_BadgeBtnGrid->Fill<KitToggle>("Badge/TypeButton", types, [this](KitToggle& button, const auto& type) {
        button.GetObject().SetId(type.first);
        button.GetObject().GetBelow<KitLabel>()->SetText(type.second->m_badgeTypeName);
        button.SetValue(type.first == m_PresentType);
    });
    ShowBadges(m_PresentType);
    UpdateWearDabge();
    m_power = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
}

void XwTaskBadgePanel::ShowBadges(int type) {
    const bool isOther = std::exchange(m_PresentType, type) != type;
    std::vector<XwTaskBadgeItemInfo> badges;
    for (const auto& badge : XwTaskBadgeDataMgr::GetBadges())
        if (badge.m_BadgeInfo->m_badgeType == type &&
            XwTaskBadgeDataMgr::GetPrepositionBadge(badge.m_BadgeInfo->m_badgePreId))
            badges.push_back(badge);
    TaskListGrid->Fill<XwTaskBadgeItem>(
        "Badge/Pixel_BadgeItem", badges,
        [](auto& row, const XwTaskBadgeItemInfo& badge) { row.SetBadgeItemInfo(badge); });
    if (isOther) TaskListGrid->GetObject().GetAbove<KitScroll>()->ResetPosition();
    SetActive(EmptyTips, badges.empty());
}

void XwTaskBadgePanel::UpdateWearDabge() {
    const XwTaskBadgeItemInfo* worn = XwTaskBadgeDataMgr::GetWornBadge();
    if (worn && worn->m_BadgeInfo->m_badgeType == TRAINER_TITLE) worn = nullptr;
    SetActive(m_WearBadgeObj, worn);
    SetActive(m_NoWearBadge, !worn);
    XwAvatarMgr::CreateHeroUiAvatar(XwPlayer::Instance->m_avatarName, m_RoleTex);
    m_GatherLabel->SetText(
        Format("{0}/{1}", XwBadgeDataMgr::GetFinishBadgeCount(), XwTaskBadgeDataMgr::GetBadges().size()));
    if (!worn) return;
    m_BottomBadgeIcon->SetSpriteName(GetPicture(*worn->m_BadgeInfo));
    m_HeadTitleIcon->SetSpriteName("Badge_" + std::to_string(worn->m_BadgeInfo->m_titleResource));
    m_BottomBadgeName->SetText(worn->m_BadgeInfo->m_badgeName);
    ShowBonus(m_BottomPerpetuaIcon, m_BottomPerpetuaDec, worn->m_BadgeWearAddInfo);
}

// Shows the permanent bonuses of all badges: first the sum for each of the six stats, then the bonuses that only some
// creatures get.
void XwTaskBadgePanel::OnClcikSumBtn() {
    constexpr int ALL = XwVNElementType::E_ALL, STATS = 6;
    float totals[STATS + 1] = {};
    std::string others;
    for (const auto& badge : XwTaskBadgeDataMgr::GetBadges()) {
        const auto bonus = badge.m_unlock ? badge.m_BadgePerpetualInfo : nullptr;
        if (!bonus) continue;
        const bool isForAll = bonus->m_additionPet1 == ALL && bonus->m_additionPet2 == ALL &&
                              bonus->m_additionPetAttribute == ALL && bonus->m_percentage == 1;
        if (isForAll && IsStat(bonus->m_additionType)) totals[bonus->m_additionType] += bonus->m_additionValue;
        else others += "\n" + badge.m_BadgeInfo->m_badgeName + "  " + bonus->m_additionDescribe;
    }
    if (!XwBadgeDataMgr::GetFinishBadgeCount()) return XwPopupWindow::ShowPopupWindow(Text("BADGE_WHERE_FIRST"));
    std::string all;
    for (int stat = 1; stat <= STATS; ++stat)
        all += (stat > 1 ? "\n" : "") + Text("BADGE_TOTAL", Text("PERSON_" + std::to_string(stat)), totals[stat]);
    RuleWindow::Create(Text("BADGE_SUM"), all + others);
}

// ---- The row of a badge

void XwTaskBadgeItem::SetBadgeItemInfo(const XwTaskBadgeItemInfo& badge) {
    const XwBadgeInfo& info = *badge.m_BadgeInfo;
    m_badgeId = info.m_badgeId;
    m_BadgeIcon->SetSpriteName(GetPicture(info));
    m_BadgeIcon->SetGray(!badge.m_unlock);
    m_BadgeName->SetText(info.m_badgeName);
    m_ConditionLabel->SetText(info.m_badgeDescribe + Format("({0}/{1})", badge.m_progress, badge.m_needCount));
    SetActive(m_GymsSkillDec, !info.m_skillDescribe.empty());
    m_GymsSkillDec->SetText(info.m_skillDescribe);
    ShowBonus(m_PerpetualIcon, PerpetualDec, badge.m_BadgePerpetualInfo);
    ShowBonus(m_WearIcon, m_WearDec, badge.m_BadgeWearAddInfo);
    const auto* worn = XwTaskBadgeDataMgr::GetWornBadge();
    const bool isWorn = worn && worn->m_BadgeInfo == badge.m_BadgeInfo;
    XwCommon::SetButtonState(m_WearObj,
                             !badge.m_unlock ? XwCommon::BTN_STATE_GRAY
                             : isWorn        ? XwCommon::BTN_STATE_CANCEL
                                             : XwCommon::BTN_STATE_CONFIRM,
                             Text(!badge.m_unlock ? "UN_FINISH"
                                  : isWorn        ? "BADGE_IS_ON"
                                                  : "BADGE_PUT_ON"));
    KitButton::SetUIButtonUsable(&m_WearObj->GetObject(), badge.m_unlock && !isWorn);
}

void XwTaskBadgeItem::OnClickWear() { HttpMgr::HttpCmdWaitingRequest(ChooseBadgeIdCS{.badgeId = m_badgeId}); }
