// Interaction with other players: shows their info, and manages invitations to friendly fights.
//
//     XwInteractionDataMgr::SendFriendFightMessage(friend.friendId);
//
// The event CST_FRIEND_FIGHT_UPDATE means that the invitations have changed. The windows are opened in pvp/replies.cpp.
#pragma once
#include "Enum.h"
#include "XwSingleton.h"
#include "friend_fights.h"

struct RspMsgCntx;

class XwInteractionDataMgr : public XwSingleton<XwInteractionDataMgr> {
public:
    // States of a friendly fight, as sent over the network.
    // clang-format off
    XW_ENUM(ReplyType,
        WaittingReply, Refuse, Accept, Cancel = 4, Busy, EnterBattle, Ready, CancelReady, QuitFight);
    // clang-format on

    // serverId 0: the player's own server.
    static void SendSeeTargetInfoMessage(PlayerId playerId, int gymId, int serverId);
    static void SendFriendFightMessage(PlayerId playerId);
    static void Answer(const FriendFightMsg& fight, int reply);   // sends a ReplyType to the other player
    static bool GetIsRequest() { return Instance->m_isRequest; }  // the player's own invitation is open
    static bool IsOwn(const FriendFightMsg& fight);               // whether the player has invited the other one

    // Invitations from other players, oldest first. Those that have timed out stay in the list.
    struct Invitation {
        FriendFightMsg fight;
        double until = 0;  // Time::Real()
        bool IsOpen() const;
    };
    static const std::vector<Invitation>& GetInvitations() { return Instance->m_invitations; }
    static bool IsAsked();  // whether any of them is open
    static void Forget(int fightId);
    static void ClearData();  // declines those that are open

    static bool IsShielded() { return Instance->m_isShielded; }  // the player accepts no invitations
    static void SetShielded(bool on);

private:
    friend XwSingleton;
    XwInteractionDataMgr();
    void OnRefused();
    void OnStates(const FriendFightStatusSC& states);
    void OnOwn(const FriendFightMsg& fight);
    void OnAsked(const FriendFightMsg& fight);
    void OnShield(const RspMsgCntx& reply);

    bool m_isRequest = false, m_isShielded = false;
    std::vector<Invitation> m_invitations;
};
