// The chat lines that the player has heard since he came, and with whom he talks.
//
//     for (const ChatMsg& line : XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_WORLD)) ...
#pragma once
#include <span>
#include <vector>

#include "XwSingleton.h"
#include "chat.h"
#include "player_account.h"

// Somebody to talk with, and what was said.
struct PrivateMsgInfo {
    int targetId = 0;
    PlayerInfo m_targetInfo;
    rec::List<ChatMsg> chatmsglist;
    bool isUnread = false;
};

class XwChattingDataMgr : public XwSingleton<XwChattingDataMgr> {
public:
    enum ChattingType : int { E_ALLSERVE, E_WORLD, E_PRIVATE, E_GUILD, CHANNELS };
    static constexpr int CST_MAX_CHATTING_COUNT = 30, CST_MAX_PRIVATE_COUNT = 20;
    static constexpr int CST_MAX_PRIVATE_LINES = 500;  // with each of those; every new one draws them all anew

    // ---- What comes in
    static void UpdateChattingMsgList(const GetChatSC& lines);
    static void UpdateAllChattingMsgList(const SendWordChatSC& lines);
    static void Unhear(const GetBlacklistListSC& blocked);  // what they have said to everybody
    void ForgetGuild();                                     // he is no member any more
    void AddLine(const ChatMsg& line, ChattingType channel, bool isUnread = false);

    // ---- What there is
    const rec::List<ChatMsg>& GetLines(ChattingType channel) const {
        return m_lines.at(channel);
    }  // private ones below
    // Those he talks with, whoever was last first.
    const std::vector<PrivateMsgInfo>& GetPartners() const { return m_privateMsgInfoList; }
    PrivateMsgInfo* GetPrivateMsgInfo(int targetId);      // none: no talk yet
    PrivateMsgInfo& TalkWith(const PlayerInfo& partner);  // begins one, or takes it up again: it is the first now
    void ForgetPartners();

    // ---- Not yet read; the open chat window says what it shows, and the server hears it: the rest comes again
    bool IsUnread(ChattingType channel) const;  // with somebody he talks with, or in the guild
    void SetRead(ChattingType channel);
    static void SetRead(std::span<PrivateMsgInfo> talks);

    // ---- Showing what one has
    static void ShareCreature(int64_t petId);  // an own one, to all; the player is told what can't be shown
    bool m_bShowPetItem = false;               // that is under way: the chat opens on it
    std::string m_ShowName;                    // whose creature the player has asked to see

    static inline int LastReadForServe = 0;            // id of the last line from all servers
    static inline int m_allSrvChattingFreeTimes = 0;   // free lines to all servers left today
    static inline double m_allSrvChattingReadyAt = 0;  // real time from which the next one may be sent

private:
    std::array<rec::List<ChatMsg>, CHANNELS> m_lines;  // the oldest first
    std::array<bool, CHANNELS> m_isUnread{};
    std::vector<PrivateMsgInfo> m_privateMsgInfoList;
};
