// What players do with each other: look at each other, wave, fight among friends.
#pragma once
#include <string>

#include "Enum.h"
#include "XwSingleton.h"

class XwInteractionDataMgr : public XwSingleton<XwInteractionDataMgr> {
public:
    // How a friend fight goes; also on the wire.
    // clang-format off
    XW_ENUM(ReplyType,
        WaittingReply, Refuse, Accept, Cancel = 4, Busy, EnterBattle, Ready, CancelReady, QuitFight);
    // clang-format on

    static void SendSeeTargetInfoMessage(int playerId, int gymId, int serverId);  // server 0: the player's own
    static void SendFriendFightMessage(int playerId);
    static bool GetIsRequest();                                // one is asked already
    static void SendBubblingEmoticon(const std::string& str);  // over the own head, for all around
};
