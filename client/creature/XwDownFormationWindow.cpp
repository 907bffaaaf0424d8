#include "XwDownFormationWindow.h"

#include "ResourceMgr.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterBaseSlot.h"
#include "formations.h"

XW_COMPONENT(XwDownFormationWindow)

void XwDownFormationWindow::Create(const CardPtr& card) {
    const std::string work = XwCharacterDataMgr::GetWork(card->id);
    if (XwCharacterDataMgr::IsAway(card->id)) return XwPopupWindow::ShowPopupWindow(work);
    if (work.empty()) F_Create({card}, Text("PET_FORMATION"), Text("PET_FORMATIONING"), Text("DOWN_FORMATION"));
    else F_Create({card}, Text("IN_BATTLE"), work, Text("DOWN_FORMATION"));
}

void XwDownFormationWindow::F_Create(const std::vector<CardPtr>& cards, const std::string& title,
                                     const std::string& content, const std::string& confirm) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("DownFormationWindow_UI Root");
    if (!made) return;
    const auto window = made->Get<XwDownFormationWindow>();
    const bool usual = title.empty();
    window->m_TitleLabel->SetText(usual ? Text("DOWN_FORMATION_TITLE") : title);
    window->m_ContentLabel->SetText(usual ? Text("DOWN_FORMATION_ASK") : content);
    window->m_RightBtnLabel->SetText(usual ? Text("DOWN_FORMATION_YES") : confirm);
    window->m_DownCards = cards;
    window->ShowCards();
}

void XwDownFormationWindow::Created() {
    OnReply(EasyShuttleOfExitFormationCS::MESSAGE, &XwDownFormationWindow::OnTakenOut, &XwDownFormationWindow::Next);
}

void XwDownFormationWindow::ShowCards() {
    m_Grid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot", m_DownCards,
                                        [](auto& slot, const CardPtr& card) { slot.Create(card); });
}

void XwDownFormationWindow::OnConfirm() {
    if (m_DownCards.empty()) return Close();
    if (!m_pending.empty()) return;
    m_pending.assign(m_DownCards.begin(), m_DownCards.end());
    Ask();
}
void XwDownFormationWindow::Ask() {  // one at a time: the reply doesn't contain the creature's id
    HttpMgr::HttpCmdWaitingRequest(EasyShuttleOfExitFormationCS{.petId = m_pending.front()->id});
}

void XwDownFormationWindow::OnTakenOut() {
    if (m_pending.empty()) return;
    const CardPtr card = m_pending.front();
    std::erase(m_DownCards, card);
    ShowCards();
    if (CreatureId& guardian = UnionDataLogic::Instance->m_AllianceInfo.guardianId; guardian == card->id) guardian = 0;
    Messenger::Broadcast(XwMacro::DOWN_FORMATION_TEAM, *card);
    Next();
}
void XwDownFormationWindow::Next() {
    if (!m_pending.empty()) m_pending.pop_front();
    if (!m_pending.empty()) return Ask();
    if (!m_DownCards.empty()) return;
    XwPopupWindow::ShowPopupWindow(Text("DOWN_FORMATION_SUCC"));
    Close();
}
void XwDownFormationWindow::Close() { Destroy(GetObject()); }
