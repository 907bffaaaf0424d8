// The friends whom the player can invite to a fight of two against two.
#pragma once
#include "Component.h"
#include "two_player_team_pvp.h"

class KitGrid;
class KitLabel;
class KitSprite;
struct RspMsgCntx;

class XwTeamApplyFriendPanel : public Component {
public:
    static void Show(const Team2PInviteListSC& list);
    static void CloseBtnListen();

private:
    void CloseWindow() { Destroy(GetObject()); }
    static inline Ref<XwTeamApplyFriendPanel> m_self;
    Ref<KitGrid> m_applyItemNode;
    XW_TEMPLATE(XwTeamApplyFriendPanel, Component, m_applyItemNode, CloseWindow)
};

class XwUIInviteFriendItem : public Component {
public:
    void Show(const Team2PInviteInfo& info);

private:
    void OnInvited(const RspMsgCntx& reply);
    void OnClickInvite();
    PlayerId m_playerId;
    bool m_isAsked = false;
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_scoreLabel;
    Ref<Object> m_inviteBtn, m_inviteedBtn;
    XW_TEMPLATE(XwUIInviteFriendItem, Component, m_portrait, m_nameLabel, m_lvLabel, m_scoreLabel, m_inviteBtn,
                m_inviteedBtn, OnClickInvite)
};
