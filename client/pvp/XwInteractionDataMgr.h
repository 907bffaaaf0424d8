// What players do with each other: look at each other, ask each other to fight.
//
//     XwInteractionDataMgr::SendFriendFightMessage(friend.friendId);
//     CST_FRIEND_FIGHT_UPDATE: who asks the player has changed
#pragma once
#include "Enum.h"
#include "XwSingleton.h"
#include "friend_fights.h"

class XwInteractionDataMgr : public XwSingleton<XwInteractionDataMgr> {
public:
    // How a friend fight goes; also on the wire.
    // clang-format off
    XW_ENUM(ReplyType,
        WaittingReply, Refuse, Accept, Cancel = 4, Busy, EnterBattle, Ready, CancelReady, QuitFight);
    // clang-format on

    static void SendSeeTargetInfoMessage(int playerId, int gymId, int serverId);  // server 0: the player's own
    static void SendFriendFightMessage(int playerId);
    static void Answer(const FriendFightMsg& fight, int reply);   // to the other one
    static bool GetIsRequest() { return Instance->m_isRequest; }  // one is asked already

    // Who asks the player, the latest last. An invitation stays in the list when its time is over.
    struct Invitation {
        FriendFightMsg fight;
        double until = 0;  // Time::Real()
        bool IsOpen() const;
    };
    static const std::vector<Invitation>& GetInvitations() { return Instance->m_invitations; }
    static bool IsAsked();  // somebody waits for an answer
    static void Forget(int fightId);
    static void ClearData();  // who still waits is refused

    static bool IsShielded() { return Instance->m_isShielded; }  // nobody may ask
    static void SetShielded(bool on);

private:
    friend XwSingleton;
    XwInteractionDataMgr();
    void OnRefused();
    void OnStates(const FriendFightStatusSC& states);
    void OnOwn(const FriendFightMsg& fight);
    void OnAsked(const FriendFightMsg& fight);
    void OnShield(const FriendFightShieldSC& shield);

    bool m_isRequest = false, m_isShielded = false;
    std::vector<Invitation> m_invitations;
};
