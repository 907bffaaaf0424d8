#include "XwUIResearchReset.h"

#include "UIVNBGFrame.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterShowPanelReset.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwUIResearch.h"
#include "creature_resets.h"
#include "items.h"

XW_COMPONENT(XwUIResearchReset)

using Self = XwUIResearchReset;

static constexpr int EVERYTHING = 3;  // CardResetCS::type

void Self::Created() {
    m_UIVNBGFrame->m_ShowVN = {this, &Self::ShowVN};
    OnReply(&Self::OnAnswer);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &Self::OnCardUpdated);
}

void Self::F_Open() {
    XwUIResearchBase::F_Open();
    const CardPtr asked = XwCharacterDataMgr::GetPbCard(CreatureId(XwUIResearch::TakeAskedId()));
    m_UIVNBGFrame->F_SetVNList(UIVNBGFrame::GetWithoutErrands(), asked);
    const auto& cards = m_UIVNBGFrame->GetCards();
    CardPtr shown = asked;
    if (!shown && std::ranges::count(cards, m_CurrentCard)) shown = m_CurrentCard;
    if (!shown && !cards.empty()) shown = cards[0];
    SetActive(m_ShowPanel, shown != nullptr);
    if (!shown) return;
    m_UIVNBGFrame->F_SetVNSelect(shown, true);
    ShowVN(shown);
}

void Self::ShowVN(const CardPtr& card) {
    m_CurrentCard = card;
    m_ShowPanel->Show(card);
    SetItem({}, 0);
    Ask(false);
}
void Self::OnCardUpdated(const Card& card) {  // it may have just been reset
    if (GetObject().IsActive() && m_CurrentCard && card.id == m_CurrentCard->id) ShowVN(m_CurrentCard);
}

void Self::Ask(bool confirm) const {
    HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = m_CurrentCard->id, .type = EVERYTHING, .confirm = confirm});
}
void Self::OnAnswer(const CardResetSC& reply) { SetItem(reply.reward, reply.price); }

void Self::SetItem(const rec::List<ItemMsg>& items, int price) {
    m_IsHaveResetGoods = !items.empty();
    m_resetCost = price;
    XwCommon::ShowRewards(m_UIGrid, items);
    SetActive(m_NullGoodsIcon, items.empty());
    XwCommon::ShowPrice(m_price, price, XwPlayer::Instance->m_crystal);
}

void Self::OnClickReset() {
    if (!m_CurrentCard) return;
    if (m_CurrentCard->locked) return XwPopupWindow::ShowPopupWindow(Text("RESEARCH_RESET_LOCKED"));
    if (!m_IsHaveResetGoods) return XwPopupWindow::ShowPopupWindow(Text("NOT_RESET"));
    const bool isBusy = XwCharacterDataMgr::IsAllFormationing(*m_CurrentCard);
    XwMoney::AskForDiamond(m_resetCost, isBusy ? Text("RESET_TIPS", m_resetCost) : Text("USE_500_CLEAR", m_resetCost),
                           Callback(this, [this] { Ask(true); }));
}
