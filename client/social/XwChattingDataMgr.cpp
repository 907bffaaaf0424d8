#include "XwChattingDataMgr.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwChatPanel.h"
#include "XwChatTextItem.h"
#include "XwFunctionOpen.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSingleton.h"
#include "XwUIDataMgr.h"

static const Singletons::ResetAtLogin s_reset(XwChattingDataMgr::LastReadForServe,
                                              XwChattingDataMgr::m_allSrvChattingFreeTimes,
                                              XwChattingDataMgr::m_allSrvChattingReadyAt);

using Store = XwChattingDataMgr;

void Store::AddLine(const ChatMsg& line, ChattingType channel, bool isUnread) {
    if (channel != E_PRIVATE) {
        auto& lines = m_lines.at(channel);
        lines.push_back(line);
        if (lines.size() > CST_MAX_CHATTING_COUNT) lines.erase(lines.begin());
        return;
    }
    const PlayerId me = XwPlayer::Instance->GetId(), other = line.sendID == me ? line.recvID : line.sendID;
    if (other == me) return;
    PlayerInfo partner;  // other servers may describe the sender, also in lines of the player
    if (line.playerInfo && line.playerInfo->id != me) partner = *line.playerInfo;
    partner.id = other;
    PrivateMsgInfo& talk = OpenPrivateChat(partner);
    auto& lines = talk.chatmsglist;
    if (!std::ranges::count(lines, line.chatTime, &ChatMsg::chatTime)) lines.push_back(line);
    if (lines.size() > CST_MAX_PRIVATE_LINES) lines.erase(lines.begin());
    talk.isUnread |= isUnread && other == line.sendID;
}

// Other servers don't set `areUnread`. Their lines up to `prevChatTime` have been read.
void Store::UpdateChattingMsgList(const GetChatSC& come) {
    const auto isUnread = [&](const ChatMsg& line) { return come.areUnread || line.chatTime > come.prevChatTime; };
    const auto take = [&](const rec::List<ChatMsg>& lines, ChattingType channel) {
        for (const ChatMsg& line : lines) Instance->AddLine(line, channel, isUnread(line));
        if (channel == E_GUILD && !lines.empty() && isUnread(lines.back())) Instance->m_isUnread[channel] = true;
    };
    take(come.worldChatList, E_WORLD);
    take(come.playerChatList, E_PRIVATE);
    take(come.guidChatList, E_GUILD);
    for (const ChatMsg& line : come.playerChatList)  // invitations also pop up outside the chat
        if (line.msgType >= XwChatTextItem::RING_ROOM && isUnread(line) && line.playerInfo)
            XwPopupWindow::ShowPopupWindow(Text("CHAT_CALLED", line.playerInfo->name, line.chatStr));
    if (!come.playerChatList.empty()) Messenger::Broadcast(XwMacro::E_DUP_PRI_CHAT, come.playerChatList);
}

void Store::UpdateAllChattingMsgList(const SendWordChatSC& come) {
    constexpr int MINUTE = 60'000;
    const int me = XwPlayer::Instance->GetId();
    for (const ChatMsg& line : come.worldChatList) {
        const bool isKnown = std::ranges::any_of(Instance->m_lines[E_ALLSERVE], [&](const ChatMsg& known) {
            // What the player types is added when it is sent. Other servers may then send it with a slightly different
            // time. After a login, all the player's lines come from here, also those with the same text.
            const bool isTyped = line.sendID == me && !line.msgType && known.chatStr == line.chatStr;
            const int64_t apart = std::abs(int64_t(known.chatTime - line.chatTime));
            return known.sendID == line.sendID && apart < (isTyped ? MINUTE : 1);
        });
        if (!isKnown) Instance->AddLine(line, E_ALLSERVE);
    }
}

void Store::RemoveLinesOf(const GetBlacklistListSC& blocked) {
    for (auto& lines : Instance->m_lines)
        std::erase_if(lines, [&](const ChatMsg& line) { return FindRow(blocked.list, &PlayerInfo::id, line.sendID); });
}
void Store::ForgetGuild() {
    m_lines[E_GUILD].clear();
    m_isUnread[E_GUILD] = false;
}

// ---- Partners

PrivateMsgInfo* Store::GetPrivateMsgInfo(PlayerId targetId) {
    return FindRow(m_privateMsgInfoList, &PrivateMsgInfo::targetId, targetId);
}

PrivateMsgInfo& Store::OpenPrivateChat(const PlayerInfo& partner) {
    PrivateMsgInfo talk;
    if (PrivateMsgInfo* known = GetPrivateMsgInfo(partner.id)) {
        talk = std::move(*known);
        m_privateMsgInfoList.erase(m_privateMsgInfoList.begin() + (known - m_privateMsgInfoList.data()));
    }
    talk.targetId = partner.id;
    if (!partner.name.empty()) talk.m_targetInfo = partner;
    m_privateMsgInfoList.insert(m_privateMsgInfoList.begin(), std::move(talk));
    if (m_privateMsgInfoList.size() > CST_MAX_PRIVATE_COUNT) {  // keeps the chat that is open
        const bool isOpen = XwChatPanel::m_self && XwChatPanel::m_self->TalksWith(m_privateMsgInfoList.back().targetId);
        m_privateMsgInfoList.erase(m_privateMsgInfoList.end() - (isOpen ? 2 : 1));
    }
    return m_privateMsgInfoList.front();
}

void Store::ForgetPartners() {
    SetRead(m_privateMsgInfoList);
    m_privateMsgInfoList.clear();
}

bool Store::IsUnread(ChattingType channel) const {
    return channel == E_PRIVATE ? std::ranges::any_of(m_privateMsgInfoList, &PrivateMsgInfo::isUnread)
                                : m_isUnread.at(channel);
}

void Store::SetRead(ChattingType channel) {
    const auto& lines = m_lines.at(channel);
    if (std::exchange(m_isUnread.at(channel), false) && !lines.empty())
        HttpMgr::HttpCmdRequest(SetChatReadCS{.readFrom = {0}, .readUntil = lines.back().chatTime});
}
void Store::SetRead(std::span<PrivateMsgInfo> talks) {  // one request, since some of many would be dropped
    SetChatReadCS read;
    for (PrivateMsgInfo& talk : talks) {
        if (!std::exchange(talk.isUnread, false)) continue;
        read.readFrom.push_back(talk.targetId);
        read.readUntil = std::max(read.readUntil, talk.chatmsglist.back().chatTime);
    }
    if (!read.readFrom.empty()) HttpMgr::HttpCmdRequest(read);
}

void Store::ShareCreature(CreatureId petId) {
    constexpr int MIN_RARITY = 3, FEATURE = int(OpenUIStyle::OPENUI_TAKE);
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    const auto refuse = [](const std::string& reason) { XwPopupWindow::ShowPopupWindow(reason); };
    if (!petId) return refuse(Text("SHOWCASE_CHOOSE_FIRST"));
    if (!XwFunctionOpen::CheckLevel(FEATURE)) return;
    if (!species || species->m_rare < MIN_RARITY) return refuse(Text("SHOWCASE_TOO_COMMON"));
    Share({.itemType = 2, .petId = petId});
}
void Store::Share(const ItemExhibitionCS& what) {
    Instance->m_bShowPetItem = true;  // now, since some servers send the line before their reply
    HttpMgr::HttpCmdWaitingRequest(what);
}

UI_ROUTE(OPENUI_SHOW_ITEM, itemId) { Store::Share({.itemType = 1, .itemId = int(itemId)}); }
UI_ROUTE(OPENUI_SHOW_CREATURE, creature) { Store::ShareCreature(CreatureId(creature)); }
