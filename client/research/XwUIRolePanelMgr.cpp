#include "XwUIRolePanelMgr.h"

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwGlobalConst.h"
#include "XwMainPlayerController.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwTaskDataMgr.h"
#include "elf_center_root.h"
#include "skin_tables.h"

XW_COMPONENT(XwUIRolePanelMgr)
XW_COMPONENT(ResearchRoleItem)

using Self = XwUIRolePanelMgr;

void Self::Created() {
    OnReply(SkinInfoCS::MESSAGE, &Self::OnPlayerSelectResp);
    OnReply(ChangeSkinIdCS::MESSAGE, &Self::OnChanged);
}
void Self::F_Open() {
    XwUIResearchBase::F_Open();
    HttpMgr::HttpCmdWaitingRequest(SkinInfoCS{});
}

void Self::OnPlayerSelectResp(const SkinInfoSyncS& reply) {
    m_owned = reply.skinInfo ? *reply.skinInfo : SkinInfo();
    m_progress = reply.unlockInfo;
    SetRolePanel();
}
void Self::OnChanged(const SkinInfoSyncS& reply) {
    if (!reply.skinInfo || (reply.playerId && reply.playerId != XwPlayer::Instance->m_id)) return;  // another player's
    for (const int skin : reply.skinInfo->skinIds)
        if (!std::ranges::count(m_owned.skinIds, skin)) m_owned.skinIds.push_back(skin);
    m_owned.titleId = reply.skinInfo->titleId;
    SetRolePanel();
    Invoke(&Self::ShowPowerChange, 0);  // delayed: the changed creatures arrive after this message
}
void Self::ShowPowerChange() {
    UpdataPlayerFright();
    Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
}
void Self::SetRolePanel() {
    m_Grid->Fill<ResearchRoleItem>("Research/Figure", SharedTables::ElfCenter->m_CharacterSkinList,
                                   [this](ResearchRoleItem& item, const XwCharacterSkinData& skin) {
                                       item.F_SetItemMode(skin, m_owned, m_progress);
                                   });
}

// ---- A look

void ResearchRoleItem::F_SetItemMode(const XwCharacterSkinData& skin, const SkinInfo& owned,
                                     const rec::List<QuestUnlockSkinInfo>& progress) {
    m_ItemSkinXml = &skin;
    m_SkinCondition = FindRow(SharedTables::ElfCenter->m_SkinConditionList, &XwSkinConditionData::m_actionTimes,
                              skin.m_SkinUnlockCodition);
    XwAvatarMgr::CreateHeroUiAvatar(skin.m_SkinResource, m_RoleIcon);
    m_RoleName->SetText(skin.m_SkinName);
    m_RoleDescribe->SetText(skin.m_skinDescribe);
    SetActive(m_SkillIcon, skin.m_passiveSkillIconId != 0);
    m_SkillIcon->SetSpriteName("icon_00" + std::to_string(skin.m_passiveSkillIconId));
    m_SkillDescribe->SetText(
        Format(skin.m_skillName.empty() ? "{1}" : "{0}  {1}", skin.m_skillName, skin.m_passiveSkillDescribe));

    const int price = m_SkinCondition ? m_SkinCondition->m_vnExtendRecoveryPrice : 0,
              vip = m_SkinCondition ? m_SkinCondition->m_aceTrainerRefreshPrice : 0;
    const auto done = std::ranges::find(progress, skin.m_SkinId, &QuestUnlockSkinInfo::skinId);
    taskInfo = m_SkinCondition && m_SkinCondition->m_questUnlock > 0 && done != progress.end()
                   ? XwTaskDataMgr::GetTaskItemInfo(m_SkinCondition->m_questUnlock)
                   : nullptr;
    std::string condition = vip > 0 ? Text("VIP_LV", vip) : "";
    m_state = price > 0 ? FOR_SALE : FOR_VIPS;
    if (price > 0) condition += (vip > 0 ? " " : "") + Text("Figure_Price", price);
    if (taskInfo) {  // a completed task replaces the price
        const int need = taskInfo->conditionArgsNum, now = std::min(int(done->progress), need);
        if (now >= need) m_state = TASK_DONE;
        else if (price < 1) m_state = FOR_A_TASK;
        condition += Format(condition.empty() ? "{0}({1}/{2})" : " {0}({1}/{2})", taskInfo->questTarget, now, need);
    }
    if (std::ranges::count(owned.skinIds, skin.m_SkinId)) {
        m_state = owned.titleId == skin.m_SkinId ? WORN : OWNED;
        condition.clear();
    }
    m_condition->SetText(condition);
    m_button->SetText(Text(m_state == FOR_A_TASK ? "Figure_Go" : m_state == OWNED ? "Figure_Wear" : "Figure_Get"));
    SetActive(m_YetFightBtn, m_state == WORN);
    SetActive(m_FightBtn, m_state != WORN);
}

void ResearchRoleItem::BuyPlayer() {
    HttpMgr::HttpCmdWaitingRequest(ChangeSkinIdCS{.skinId = m_ItemSkinXml->m_SkinId});
}

void ResearchRoleItem::OnClick() {
    if (m_state == FOR_A_TASK) return OnClickTaskBtn();
    if (m_state != OWNED && m_SkinCondition &&
        XwPlayer::Instance->GetVipLv() < m_SkinCondition->m_aceTrainerRefreshPrice)
        return XwCommon::Ask(Text("Figure_Vip_Only"), &XwMoney::GoToShopDiamond);
    if (m_state != FOR_SALE) return BuyPlayer();
    const int price = m_SkinCondition->m_vnExtendRecoveryPrice;
    XwMoney::AskForDiamond(price, Text("Figure_Buy_Ask", price), {this, &ResearchRoleItem::BuyPlayer});
}

void ResearchRoleItem::OnClickTaskBtn() {
    XwMainPlayerController::JumpToTaskTarget(*taskInfo);
    const bool isThere = !GetObject().IsActive();  // otherwise, only the required level was shown
    if (isThere) XwUISystem::Instance->DelUI(XwGlobalConst::UI_NAME_RESEARCH);
}
