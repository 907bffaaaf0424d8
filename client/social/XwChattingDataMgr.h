// The chat lines received since the login, and the player's private chats.
//
//     for (const ChatMsg& line : XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_WORLD)) ...
#pragma once
#include <span>
#include <vector>

#include "XwSingleton.h"
#include "chat.h"
#include "player_account.h"

// The private chat with one player.
struct PrivateMsgInfo {
    PlayerId targetId;
    PlayerInfo m_targetInfo;
    rec::List<ChatMsg> chatmsglist;
    bool isUnread = false;
};

class XwChattingDataMgr : public XwSingleton<XwChattingDataMgr> {
public:
    enum ChattingType : int { E_ALLSERVE, E_WORLD, E_PRIVATE, E_GUILD, CHANNELS };
    static constexpr int CST_MAX_CHATTING_COUNT = 30, CST_MAX_PRIVATE_COUNT = 20;
    static constexpr int CST_MAX_PRIVATE_LINES = 500;  // per partner; each new line redraws them all

    // ---- Updates
    static void UpdateChattingMsgList(const GetChatSC& lines);
    static void UpdateAllChattingMsgList(const SendWordChatSC& lines);
    static void RemoveLinesOf(const GetBlacklistListSC& blocked);  // removes the public lines of these players
    void ForgetGuild();                                            // when the player has left the guild
    void AddLine(const ChatMsg& line, ChattingType channel, bool isUnread = false);

    // ---- Queries
    // For all channels but E_PRIVATE.
    const rec::List<ChatMsg>& GetLines(ChattingType channel) const { return m_lines.at(channel); }
    // The private chats, the latest one first.
    const std::vector<PrivateMsgInfo>& GetPartners() const { return m_privateMsgInfoList; }
    PrivateMsgInfo* GetPrivateMsgInfo(PlayerId targetId);  // null if there is none
    // Starts or resumes a chat, which becomes the first one.
    PrivateMsgInfo& OpenPrivateChat(const PlayerInfo& partner);
    void ForgetPartners();

    // ---- Unread lines. The chat window marks the lines that it shows as read, here and on the server. The server
    // sends unread lines again after the next login.
    bool IsUnread(ChattingType channel) const;  // only for private chats and the guild
    void SetRead(ChattingType channel);
    static void SetRead(std::span<PrivateMsgInfo> talks);

    // ---- Showing creatures and items to other players
    static void ShareCreature(CreatureId petId);  // shows it to everybody, or tells the player why not
    static void Share(const ItemExhibitionCS& what);
    bool m_bShowPetItem = false;  // the chat opens as soon as the line about it arrives
    std::string m_ShowName;       // owner of the creature that the player has asked to see

    // What the player has typed into the chat window but not sent, by channel and partner. Outlives the window, which
    // also closes when the captain of the player's team travels, for example.
    std::map<std::pair<ChattingType, PlayerId>, std::string> m_drafts;

    static inline int LastReadForServe = 0;            // id of the last line from all servers
    static inline int m_allSrvChattingFreeTimes = 0;   // free lines to all servers left today
    static inline double m_allSrvChattingReadyAt = 0;  // real time from which the next one may be sent

private:
    std::array<rec::List<ChatMsg>, CHANNELS> m_lines;  // the oldest first
    std::array<bool, CHANNELS> m_isUnread{};
    std::vector<PrivateMsgInfo> m_privateMsgInfoList;
};
