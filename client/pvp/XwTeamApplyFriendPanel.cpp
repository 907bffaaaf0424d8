#include "XwTeamApplyFriendPanel.h"

#include "WindowKit.h"
#include "XwProtocol.h"

XW_COMPONENT(XwTeamApplyFriendPanel)
XW_COMPONENT(XwUIInviteFriendItem)

void XwTeamApplyFriendPanel::Show(const Team2PInviteListSC& list) {
    CloseBtnListen();
    const Ref<Object> made = Make("Windows/TeamApplyFriendPanel");
    if (!made) return;
    m_self = made->GetBelow<XwTeamApplyFriendPanel>();
    m_self->m_applyItemNode->Fill<XwUIInviteFriendItem>(
        "Windows/InviteFriendItem", list.infos,
        [](XwUIInviteFriendItem& row, const Team2PInviteInfo& info) { row.Show(info); });
}
void XwTeamApplyFriendPanel::CloseBtnListen() {
    if (m_self) m_self->CloseWindow();
}

void XwUIInviteFriendItem::Show(const Team2PInviteInfo& info) {
    OnReply(Team2PInviteCS::MESSAGE, &XwUIInviteFriendItem::OnInvited);
    m_playerId = info.id;
    XwCommon::ShowPortrait(m_portrait, info.icon);
    m_nameLabel->SetText(info.name);
    m_lvLabel->SetText(Text("LEVEL", info.level));
    m_scoreLabel->SetText(std::to_string(info.score));
    SetActive(m_inviteBtn, !info.invite);
    SetActive(m_inviteedBtn, info.invite);
}
void XwUIInviteFriendItem::OnClickInvite() {
    m_isAsked = true;
    HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = m_playerId}, true);
}
void XwUIInviteFriendItem::OnInvited(const RspMsgCntx& reply) {
    if (!std::exchange(m_isAsked, false) || reply.code) return;
    SetActive(m_inviteBtn, false);
    SetActive(m_inviteedBtn, true);
}
