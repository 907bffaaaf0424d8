#include "XwCheckFieldCardBtnMgr.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwCharacterRedPointDataMgr.h"
#include "creature.h"

XW_COMPONENT(XwCheckFieldCardBtnMgr)

void XwCheckFieldCardBtnMgr::Created() {
    Messenger::AddListener(XwMacro::CST_UPDATE_FIELD_CARD_RED, this, &XwCheckFieldCardBtnMgr::OnCardChanged);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &XwCheckFieldCardBtnMgr::Refresh);
}

void XwCheckFieldCardBtnMgr::UpdateRedPoint(const CardPtr& card) {
    m_cardInfo = card;
    Refresh();
}
void XwCheckFieldCardBtnMgr::OnCardChanged(const Card& card) {
    if (m_cardInfo && m_cardInfo->id == card.id) Refresh();
}
void XwCheckFieldCardBtnMgr::Refresh() {
    SetActive(m_redPoint, m_cardInfo && XwCharacterRedPointDataMgr::CheckChooseCardItemRedPoint(*m_cardInfo));
}
