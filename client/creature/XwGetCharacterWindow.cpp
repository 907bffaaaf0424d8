#include "XwGetCharacterWindow.h"

#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwCharacterModelPanel.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUICharacterSkillItem.h"
#include "XwUIDataMgr.h"
#include "XwUIPetNameFixed.h"
#include "XwUnasked.h"
#include "releasing.h"

XW_COMPONENT(XwGetCharacterWindow)

static constexpr int MIN_LEVEL_TO_REFUSE = 11;  // players below this level can't refuse a creature

void XwGetCharacterWindow::Create(const Card& card, const std::string&, Callback<> confirmGet, Callback<> cancelGet,
                                  bool isSendToEmail) {
    Open(card, std::move(confirmGet), std::move(cancelGet), isSendToEmail);
}
void XwGetCharacterWindow::Create(const Card& card, const std::string&, Callback<> closed) {
    OpenAfterFight(card, closed, closed, false);
}
void XwGetCharacterWindow::CreateAndHideFreeBtn(const Card& card, const std::string&, Callback<> confirmGet) {
    OpenAfterFight(card, std::move(confirmGet), {}, true);
}
void XwGetCharacterWindow::OpenAfterFight(const Card& card, Callback<> confirmGet, Callback<> cancelGet, bool stays) {
    const Callback<> open([=] { Open(card, confirmGet, cancelGet, stays); });
    if (XwBattleDataMgr::IsInBattleScene()) XwUnasked::Open(XwUnasked::CREATURES, open);
    else open();
}
void XwGetCharacterWindow::Open(const Card& card, Callback<> confirmGet, Callback<> cancelGet, bool stays) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("GetPetWindow_UI_Root");
    if (!made) return;
    const auto window = made->Get<XwGetCharacterWindow>();
    window->m_confirmCallback = std::move(confirmGet);
    window->m_cancelCallback = std::move(cancelGet);
    window->Show(card, stays);
}

void XwGetCharacterWindow::Created() {
    OnReply(CardDecomposeCS::MESSAGE, &XwGetCharacterWindow::OnFreed);
    // The captain of the player's team may begin a fight meanwhile. The callbacks aren't called, since they may open
    // the next window.
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, [this] { Destroy(GetObject()); });
}

void XwGetCharacterWindow::Show(const Card& come, bool stays) {
    const CardPtr own = XwCharacterDataMgr::GetPbCard(come.id);  // includes the bonuses of the player's creatures
    const Card& card = m_cardInfo = own ? *own : come;
    const Ref<KitPanel> panel = GetObject().GetBelow<KitPanel>();
    panel->SetAlpha(0);  // until XwCharacterGetPetEffWindow has introduced the creature
    XwCharacterGetPetEffWindow::Create(card.cardId, Callback<>(this, [panel] { panel->SetAlpha(1); }), false);
    stays = stays || XwPlayer::Instance->m_lv < MIN_LEVEL_TO_REFUSE;
    SetActive(m_closeBtn, stays);
    SetActive(m_confirmGetBtn, !stays);
    SetActive(m_cancelGetBtn, !stays);
    if (stays) Messenger::Broadcast(XwMacro::E_GET_CHARACTER_SUCC_IN_SHOW_WINDOW, card, true);

    m_model->Show(card);
    XwUICharacterAbilityItem::ShowAll(m_attrGrid, card);
    XwUICharacterSkillItem::ShowAll(m_skillNode, card);
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    m_tujianLabel->SetText(species ? Text("TUJIAN_SELECTNO", species->m_petIndexId) : "");
    m_shanguang->SetText(Text(species && species->m_isFlash ? "YES" : "NO"));
    m_xinggeLabel->SetText(Text("ELFPETINDEX_TYPE_" + std::to_string(card.personalityId)));
    m_texingLabel->SetText(Text("LOCK_OPEN"));
    m_zhongzhuzhi->SetText(std::to_string(XwCharacterDataMgr::GetLocalAbilityTotal(card)));
}

// The callbacks are called last, because they may open the next window.
void XwGetCharacterWindow::CloseListen() {
    const Callback<> confirmed = m_confirmCallback;
    Destroy(GetObject());
    confirmed();
}
void XwGetCharacterWindow::ConfirmLitsen() {
    const Card card = m_cardInfo;
    CloseListen();
    Messenger::Broadcast(XwMacro::E_GET_CHARACTER_SUCC_IN_SHOW_WINDOW, card, true);
    const bool isInTeam = XwTeamsData::Instance->m_pveTeamInfo.Contains(card.id);
    XwPopupWindow::ShowPopupWindow(Text(isInTeam ? "GETPET_IN_TEAM" : "GETPET_IN_SHED"));
    XwUIPetNameFixed::ForceRenameProc(card, true);
}

void XwGetCharacterWindow::CancelLitsen() {
    XwCommon::AskWithTouch(Text("FREE_QUERY_TIP"), Callback(this, &XwGetCharacterWindow::FreeReq));
}
void XwGetCharacterWindow::FreeReq() {
    m_isFreeing = true;
    HttpMgr::HttpCmdWaitingRequest(CardDecomposeCS{.usingCardIds = {m_cardInfo.id}});
}
void XwGetCharacterWindow::OnFreed() {
    if (!m_isFreeing) return;
    const Callback<> freed = m_cancelCallback;
    XwCharacterDataMgr::RemovePbCard(m_cardInfo.id);
    Destroy(GetObject());
    freed();
}

UI_ROUTE(OPENUI_NEWCOMER, creature) {
    if (const CardPtr card = XwCharacterDataMgr::GetPbCard(CreatureId(creature)))
        XwGetCharacterWindow::Create(*card, card->name, {});
}
