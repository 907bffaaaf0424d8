#include "XwUICharacterBreakPanel.h"

#include <sstream>

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwGrowthStep.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "creature_growth.h"

XW_COMPONENT(XwUICharacterBreakPanel)

using Mgr = XwCharacterDataMgr;

void XwUICharacterBreakPanel::Created() { OnReply(CardUpStarCS::MESSAGE, &XwUICharacterBreakPanel::StarLvUp); }

void XwUICharacterBreakPanel::Show(const CardPtr& card) {
    constexpr float PAUSE = 0.6f;  // seconds for which a completed path stays visible
    const bool isSame = m_card == card, isNewStar = isSame && m_star < card->star;
    m_card = card;
    m_star = card->star;
    if (!isSame) CancelInvoke(&XwUICharacterBreakPanel::SetStarNode);
    if (isNewStar && m_next) {
        m_next->SetSpriteName(m_color);
        m_lastLit = m_next;
        Invoke(&XwUICharacterBreakPanel::SetStarNode, PAUSE);
    } else if (!IsInvoking(&XwUICharacterBreakPanel::SetStarNode)) SetStarNode();
    ShowStep();
}

void XwUICharacterBreakPanel::SetStarNode() {
    const auto star = Mgr::GetLocalStarContentInfo(*m_card);
    for (const auto& node : m_starNodeList) SetActive(node, false);
    int lit = 0;
    m_lastLit = m_next = {};
    m_color = Format("star_bg_{0}", star ? star->mNodeColor : 1);
    std::istringstream path(star ? star->mNodePos : "");
    for (std::string word; std::getline(path, word, ',');) {
        const int place = XwUtils::ParseInt(word);
        if (place < 1 || place > int(m_starNodeList.size())) continue;
        const auto& node = m_starNodeList[size_t(place - 1)];
        SetActive(node, true);
        const bool isLit = lit++ < m_card->starNode;
        node->SetSpriteName(isLit ? m_color : "star_big_empty");
        if (isLit) m_lastLit = node;
        else if (!m_next) m_next = node;
    }
    m_starLabel->SetText(Text(m_next ? "STAR_PATH" : "FETTER_CONDITION_STAR", m_card->star));
}

void XwUICharacterBreakPanel::ShowStep() {
    const CardPtr& card = m_card;
    const auto star = Mgr::GetLocalStarContentInfo(*card);
    const size_t next = size_t(std::max(0, card->starNode));
    if (!star || next >= star->mStarLvInfoList.size() || XwCharacterRedPointDataMgr::IsMaxStar(*card))
        return m_step->ShowTop(Text("STAR_TOP"));
    const auto& step = star->mStarLvInfoList[next];
    std::vector<XwGrowthStep::Cost> costs;
    if (const auto price = Mgr::GetStarLvCostInfo(step.mLvCostId))
        for (const auto& item : price->mCostItemList) costs.push_back({item.mItemId, item.mNum});
    const auto condition = Mgr::GetStarLvUnlockInfo(step.mLvUnlockConditionId);
    Card after = Mgr::CloneCardInfo(*card, true);
    if (Mgr::IsNextStarNodeMax(after)) {
        ++after.star;
        after.starNode = 0;
    } else ++after.starNode;
    m_step->Show(*card, after, costs, condition ? condition->mPetBasicLvReq : 0,
                 XwCharacterRedPointDataMgr::CheckUpgradeStarRedPoint(*card));
}

void XwUICharacterBreakPanel::OnStep() {
    const auto star = Mgr::GetLocalStarContentInfo(*m_card);
    if (!star || m_card->starNode >= int(star->mStarLvInfoList.size())) return;
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(
        CardUpStarCS{.cardId = m_card->id, .cost = star->mStarLvInfoList[size_t(m_card->starNode)].mLvCostId});
}

void XwUICharacterBreakPanel::StarLvUp() {
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue);
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_STAR_UP);
    if (!m_lastLit) return;
    constexpr float EFFECT_TIME = 1.2f;
    const bool isNewStar = IsInvoking(&XwUICharacterBreakPanel::SetStarNode);
    KitTweenScale::Start(m_lastLit->GetObject(), Vec3{2, 2, 1}, Vec3{1, 1, 1}, 0.4f);
    Destroy(Make(isNewStar ? "Effects/UI/Breakthrough" : "Effects/UI/Better", m_lastLit->GetObject()), EFFECT_TIME);
}
