#include "XwInviteRewardWin.h"

#include <cctype>

#include "Device.h"
#include "ProtocolId.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwGetCharacterWindow.h"
#include "XwPlayer.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "invitation_tables.h"
#include "live_fight_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwInviteRewardWin)
XW_COMPONENT(XwInviteRewardItem)
XW_COMPONENT(XwBeInvitePlayer)

using enum ProtocolId;

namespace {
enum State : int { OPEN = 1, NOT_YET };  // of a reward; all other values mean claimed
}

// ---- Rows

void XwInviteRewardItem::Init(const InvReward& reward) {
    m_data = reward;
    const auto row = FindRow(SharedTables::SendTask->m_XwInviteRewardItems, &XwInviteRewardItems::m_questId, reward.id);
    TitleLb->SetText(row ? std::string(row->m_missionDetails) : "");
    XwCommon::ShowRewards(ItemGrid, reward.items, 0.8f);
    const bool isOpen = reward.state == OPEN;
    XwCommon::SetButtonState(LinquBtn, isOpen ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(isOpen                    ? "RECEIVE_REWARD"
                                  : reward.state == NOT_YET ? "NO_REACH"
                                                            : "HAD_RECEIVED"),
                             isOpen);
}
void XwInviteRewardItem::LinquBtnClick() {
    if (m_data.state == OPEN) HttpMgr::HttpCmdWaitingRequest(GetInvRewardCS{.id = m_data.id});
    else XwPopupWindow::ShowPopupWindow(Text(m_data.state == NOT_YET ? "CONDITION_NOT_ARRIVE" : "ALREADY_TAKEN"));
}

void XwBeInvitePlayer::Init(const Invs& player) {
    XwCommon::ShowPortrait(Icon, player.icon);
    Name->SetText(player.name);
    Leave->SetText(Text("LEVEL", player.lv));
    Vip->SetText(std::to_string(player.vip));
}

// ---- The window

void XwInviteRewardWin::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_INVITE_REWARD_WIN, Make("Windows/XwInviteRewardWin"));
}
void XwInviteRewardWin::Created() {
    OnReply(&XwInviteRewardWin::Init);
    OnReply(InCodeSC::MESSAGE, &XwInviteRewardWin::UpdateInputBack);
    OnReply(&XwInviteRewardWin::UpdateItem);
    OnReply(E_GET_CHARACTER_LIST_1401, &XwInviteRewardWin::OnNewCreatures);
    HttpMgr::HttpCmdWaitingRequest(InvCodeCS{});
}

void XwInviteRewardWin::Init(InvCodeSC data) {
    m_data = std::move(data);
    MyNumLb->SetText(m_data.myId);
    ItemRrid->Fill<XwInviteRewardItem>("Windows/XwInviteRewardItem", m_data.info2,
                                       [](auto& row, const InvReward& reward) { row.Init(reward); });
    ShowRedPoint();
}
// The red dot reminds new players to enter a friend's code. From a certain level it stays off.
void XwInviteRewardWin::ShowRedPoint() {
    SetActive(RedPoint,
              !m_data.isBound && XwPlayer::Instance->m_lv <= XwUtils::ParseInt(Text("INVITE_REWARD_MOST_LEVEL")));
}
void XwInviteRewardWin::UpdateItem(const GetInvRewardSC& reply) {
    if (!reply.info) return;
    for (const auto& row : ItemRrid->GetObject().GetAllBelow<XwInviteRewardItem>(true))
        if (row->GetData().id == reply.info->id) row->Init(*reply.info);
}
void XwInviteRewardWin::OnNewCreatures(const GetCardsSC& reply) {
    if (GetObject().IsActive() && reply.isAdd && !reply.cards.empty())
        XwGetCharacterWindow::CreateAndHideFreeBtn(reply.cards[0], "", {});
}

void XwInviteRewardWin::RuleBtnClick() { RuleWindow::Create(Text("RULES"), Text("INVITE_REWARD_RULES")); }
void XwInviteRewardWin::CopyBtnClick() {
    // The server could have sent a command that runs as soon as the player pastes it into a terminal.
    std::string code = m_data.myId;
    std::erase_if(code, [](unsigned char c) { return !std::isalnum(c) && c != '-'; });
    Device::CopyToClipboard(code);
    XwPopupWindow::ShowPopupWindow(Text("INVITE_REWARD_COPIED"));
}

// ---- Players who have entered the code

void XwInviteRewardWin::InviteListBtnClick() {
    SetActive(InviteListPanel, true);
    SetActive(NullTipObj, m_data.info1.empty());
    BoundRrid->Fill<XwBeInvitePlayer>("Windows/XwBeInvitePlayer", m_data.info1,
                                      [](auto& row, const Invs& player) { row.Init(player); });
}

// ---- Entering a friend's code

void XwInviteRewardWin::InviteNumBtnClick() {
    SetActive(InputPanel, true);
    XwCommon::ShowRewards(m_codeItems, m_data.items);
    m_input->Focus();
}
void XwInviteRewardWin::SendCode() {
    if (m_data.isBound) return XwPopupWindow::ShowPopupWindow(Text("INVITE_REWARD_ENTERED"));
    if (m_input->GetText().empty()) return XwPopupWindow::ShowPopupWindow(Text("INVITE_REWARD_EMPTY"));
    HttpMgr::HttpCmdWaitingRequest(InCodeCS{.code = m_input->GetText()});
}
void XwInviteRewardWin::UpdateInputBack() {
    m_data.isBound = true;
    ClosePanels();
    ShowRedPoint();
}
void XwInviteRewardWin::ClosePanels() {
    SetActive(InviteListPanel, false);
    SetActive(InputPanel, false);
}

UI_ROUTE(OPENUI_INVITE) { XwInviteRewardWin::CreatWindow(); }
