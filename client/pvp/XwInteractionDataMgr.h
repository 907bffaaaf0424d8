// What players do with each other: look at each other, fight among friends.
#pragma once
#include "Component.h"
#include "Enum.h"

class XwInteractionDataMgr : public Component {
public:
    // How a friend fight goes; also on the wire.
    // clang-format off
    XW_ENUM(ReplyType,
        WaittingReply, Refuse, Accept, Cancel = 4, Busy, EnterBattle, Ready, CancelReady, QuitFight);
    // clang-format on

    static void SendSeeTargetInfoMessage(int playerId, int gymId, int serverId);  // server 0: the player's own
    static void SendFriendFightMessage(int playerId);
    static bool GetIsRequest() { return m_self && m_self->m_isRequest; }  // one is asked already

protected:
    void Created() override;

private:
    void OnRefused(const ErrSC& error);
    void OnStates(const FriendFightStatusSC& states);

    static inline Ref<XwInteractionDataMgr> m_self;
    bool m_isRequest = false;
    XW_TEMPLATE(XwInteractionDataMgr, Component)
};
