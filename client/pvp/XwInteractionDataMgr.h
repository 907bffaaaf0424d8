// What players do with each other: look at each other, fight among friends.
#pragma once

class XwInteractionDataMgr {
public:
    static void SendSeeTargetInfoMessage(int playerId, int gymId, int serverId);  // 0: of the same server
    static void SendFriendFightMessage(int playerId);
    static bool GetIsRequest();  // one is asked already
};
