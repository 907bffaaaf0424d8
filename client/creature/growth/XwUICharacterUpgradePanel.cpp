#include "XwUICharacterUpgradePanel.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwGrowthStep.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "creature_growth.h"

XW_COMPONENT(XwUICharacterUpgradePanel)

using Mgr = XwCharacterDataMgr;

void XwUICharacterUpgradePanel::Created() { OnReply(CardUpQualityCS::MESSAGE, &XwUICharacterUpgradePanel::OnUpgraded); }

void XwUICharacterUpgradePanel::Show(const CardPtr& card) {
    m_card = card;
    m_beforeSlot->Create(card);
    m_beforeLabel->SetText(Mgr::GetQualityName(card->quality));
    const auto* price = Mgr::GetCharacterUpgradeExpendList(card->cardId, card->quality);
    const bool isTop = !price || card->quality >= std::max(card->qualityCapped, int(Mgr::CST_MAX_QUALITY_LV));
    SetActive(m_afterNode, !isTop);
    if (isTop) return m_step->ShowTop(Text("UPGRADE_LIMIT"));

    Card next = Mgr::CloneCardInfo(*card, true);
    ++next.quality;
    next.name = card->name;
    m_afterSlot->Create(next);
    m_afterLabel->SetText(Mgr::GetQualityName(next.quality));
    std::vector<XwGrowthStep::Cost> costs;
    for (const auto& item : *price) costs.push_back({item.m_itemId, item.m_itemAmount});
    m_step->Show(*card, next, costs, Mgr::GetCharacterUpgradeLv(card->cardId, card->quality),
                 XwCharacterRedPointDataMgr::CheckUpgradeQualityRedPoint(*card));
    if (const int missing = Mgr::CountMissingPieces(*card)) m_step->ShowNeed(Text("UPGRADE_NEED_EQUIPMENT", missing));
}

void XwUICharacterUpgradePanel::OnStep() {
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(CardUpQualityCS{.cardId = m_card->id});
}
void XwUICharacterUpgradePanel::OnUpgraded() {
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue);
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_UPGRADE);
}
