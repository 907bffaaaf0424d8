#include "XwUIResearchExtraction.h"

#include "UIVNBGFrame.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterSetShowWindow.h"
#include "XwComputerResolvePanel.h"
#include "XwDownFormationWindow.h"
#include "XwFetterDataMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIResearch.h"
#include "creature.h"
#include "items.h"
#include "releasing.h"

XW_COMPONENT(XwUIResearchExtraction)
XW_COMPONENT(XwUIReleasePopFrame)

using Self = XwUIResearchExtraction;
using Mgr = XwCharacterDataMgr;

void Self::Created() {
    m_UIVNGBFrame->m_ShowVN = {this, &Self::ShowVN};
    OnReply(CardDecomposeCS::MESSAGE, &Self::OnReleased, &Self::OnRefused);
    Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, this, &Self::OnLeftTeam);
}

void Self::F_Open() {
    XwUIResearchBase::F_Open();
    const CardPtr asked = Mgr::GetPbCard(CreatureId(XwUIResearch::TakeAskedId()));
    m_UIVNGBFrame->F_SetVNList(UIVNBGFrame::GetWithoutErrands(), asked);
    const auto& cards = m_UIVNGBFrame->GetCards();
    ShowVN(asked ? asked : cards.empty() ? nullptr : cards[0]);
}

void Self::ShowVN(const CardPtr& card) {
    SetActive(m_ShowPanel, card != nullptr);
    SetActive(m_personality, card != nullptr);
    if (!card) return;
    m_ShowPanel->Show(*card);
    m_personality->SetText(Text("RESEARCH_PERSONALITY", Text("ELFPETINDEX_TYPE_" + std::to_string(card->personalityId)),
                                XwCharacterSetShowWindow::GetChanges(card->personalityId)));
}

// Locks all selected creatures, or unlocks them if all are locked. The server does the same.
void Self::OnClickLock() {
    const auto& chosen = m_UIVNGBFrame->F_GetSelectCardList();
    if (chosen.empty()) return XwPopupWindow::ShowPopupWindow(Text("RESEARCH_CHOOSE_FIRST"));
    const bool lock = !std::ranges::all_of(chosen, [](const CardPtr& card) { return card->locked; });
    CardLockCS request;
    for (const CardPtr& card : chosen) {
        card->locked = lock;
        request.cardId.push_back(card->id);
    }
    HttpMgr::HttpCmdWaitingRequest(request);
    m_UIVNGBFrame->F_SetVNList(m_UIVNGBFrame->GetCards());
}

void Self::OnClickLetItDead() {
    const auto& chosen = m_UIVNGBFrame->F_GetSelectCardList();
    const auto refuse = [](const char* text) { XwPopupWindow::ShowPopupWindow(Text(text)); };
    if (chosen.empty()) return refuse("RESEARCH_CHOOSE_FIRST");
    if (std::ranges::any_of(chosen, [](const CardPtr& card) { return card->locked; }))
        return refuse("RESEARCH_UNLOCK_FIRST");
    for (const CardPtr& card : chosen)
        if (Mgr::IsAway(card->id)) return XwPopupWindow::ShowPopupWindow(Mgr::GetWork(card->id));
    if (XwTeamsData::IsWholePveTeam(chosen)) return refuse("KEEP_ONE_AT_HOME");
    auto busy = chosen;
    std::erase_if(busy, [](const CardPtr& card) { return !Mgr::IsAllFormationing(*card); });
    m_IsOpenDown = !busy.empty();
    if (m_IsOpenDown) XwDownFormationWindow::F_Create(busy);
    else SetNoticeContent();
}
void Self::OnLeftTeam(const Card&) {
    const auto& chosen = m_UIVNGBFrame->F_GetSelectCardList();
    const auto isBusy = [](const CardPtr& card) { return Mgr::IsAllFormationing(*card); };
    if (!m_IsOpenDown || !GetObject().IsActive() || chosen.empty() || std::ranges::any_of(chosen, isBusy)) return;
    m_IsOpenDown = false;
    SetNoticeContent();
}

void Self::SetNoticeContent() {
    XwUIReleasePopFrame::F_Create(m_UIVNGBFrame->F_GetSelectCardList(), Callback(this, [this] {
                                      CardDecomposeCS request;
                                      m_leaving = m_UIVNGBFrame->F_GetSelectCardList();
                                      for (const CardPtr& card : m_leaving) request.usingCardIds.push_back(card->id);
                                      HttpMgr::HttpCmdWaitingRequest(request);
                                  }));
}
void Self::OnRefused() { m_leaving.clear(); }
void Self::OnReleased() {
    if (m_leaving.empty()) return;  // another window sent the request
    for (const CardPtr& card : std::exchange(m_leaving, {})) Mgr::RemovePbCard(card->id);
    F_Open();
}

// ---- Confirmation

void XwUIReleasePopFrame::F_Create(const std::vector<CardPtr>& cards, Callback<> confirm) {
    const Ref<Object> made = Make("Research/ReleaseQuestion");
    if (!made) return;
    const auto self = made->Get<XwUIReleasePopFrame>();
    self->m_OnClickComfirm = std::move(confirm);
    self->m_Grid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterReviewSlot", cards,
                                              [](auto& slot, const CardPtr& card) { slot.Create(card); });
    self->m_cards = cards;
    std::vector<CreatureId> leaving;
    for (const CardPtr& card : cards) leaving.push_back(card->id);
    self->m_warning->SetText(XwFetterDataMgr::GetLossWarning(leaving));
}
void XwUIReleasePopFrame::Created() {
    const auto ask = [] { HttpMgr::HttpCmdWaitingRequest(CardAwakenRecommendCS{}); };
    OnReply(&XwUIReleasePopFrame::OnToday);
    OnNextDay(ask);  // the daily limit starts over
    ask();
}
void XwUIReleasePopFrame::OnToday(const CardAwakenRecommendSC& reply) {
    const CardDecompose today = reply.data ? *reply.data : CardDecompose();
    const auto left = XwComputerResolvePanel::GetRewards(m_cards, today);
    XwCommon::ShowRewards(m_rewards, left);
    SetActive(m_nothing, left.empty());
    const bool isOneTooMany = int(m_cards.size()) > today.resolveMax - today.resolve;
    m_left->SetText(Text(isOneTooMany ? "RESOLVE_NOTHING_LEFT" : "RESEARCH_RELEASE_LEFT"));
}
void XwUIReleasePopFrame::OnClickComfirm() {
    CloseWindow();
    m_OnClickComfirm();
}
void XwUIReleasePopFrame::CloseWindow() { Destroy(GetObject()); }
