#include "XwChatTextItem.h"

#include "CodeInputWindow.h"
#include "LoginServer.h"
#include "PetHomeLandSysMgr.h"
#include "PlayerInfoPanel.h"
#include "WindowKit.h"
#include "XwChatPanel.h"
#include "XwFaceText.h"
#include "XwItemShortcutShowWindow.h"
#include "XwPlayer.h"
#include "XwServerTime.h"
#include "friend_fight_rings.h"
#include "team_party.h"

XW_COMPONENT(XwChatTextItem)

using Chat = XwChattingDataMgr;

namespace {

void EnterRing(int ringId, const std::string& password) {
    if (HttpMgr::m_pvpRingServerInfo.url.empty())
        return XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_NOSERVERADDR"));
    if (XwChatPanel::m_self) XwChatPanel::m_self->m_JoinInfo = {.ringId = ringId, .password = password};
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingLoginCS{.token = HttpMgr::m_pvpRingServerInfo.token});
}

std::string WithServer(const ChatMsg& line, const std::string& name) {
    const std::string server = line.SrvName.empty() ? LoginServer::GetSeverNameById(line.SrvId) : line.SrvName;
    return server.empty() ? name : server + "-" + name;
}

}  // namespace

// ---- Links

bool XwChatTextItem::IsLink(const ChatMsg& line, Chat::ChattingType channel) {
    switch (line.msgType) {
        case ITEM:
        case CREATURE: return channel == Chat::E_WORLD;
        case RING_ROOM: return channel == Chat::E_ALLSERVE || channel == Chat::E_PRIVATE;
        case TEAM: return channel == Chat::E_PRIVATE;
        default: return false;
    }
}

// Lines that show an item or creature have the form "look at my +bell+3": text, name, and the quality, which determines
// the colour.
std::string XwChatTextItem::GetText(const ChatMsg& line) {
    if (line.msgType != ITEM && line.msgType != CREATURE) return line.chatStr;
    constexpr const char* COLORS[] = {"2c7fb8", "b03fc0", "c06a10", "c8302c"};  // readable on a light background
    const size_t name = line.chatStr.find('+'), quality = line.chatStr.find('+', name + 1);
    if (name == std::string::npos || quality == std::string::npos) return "";
    const int step = std::atoi(line.chatStr.c_str() + quality + 1);
    if (step < 1 || step > int(std::size(COLORS))) return "";
    return line.chatStr.substr(0, name) + "[u][" + COLORS[step - 1] + "]" +
           line.chatStr.substr(name + 1, quality - name - 1) + "[-][/u]";
}

void XwChatTextItem::OpenLink(const ChatMsg& line, const Ref<Object>& at) {
    const bool leadsToFight = line.msgType == RING_ROOM || line.msgType == TEAM;
    if (leadsToFight && PetHomeLandSysMgr::m_inHomeLandSys)
        return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_BATTLE_TIPS"));
    switch (line.msgType) {
        case ITEM:
            if (line.itemId) XwItemShortcutShowWindow::Create(line.itemId, at);
            break;
        case CREATURE:
            if (!line.petId || !line.playerInfo) break;
            Chat::Instance->m_ShowName = line.playerInfo->name;
            HttpMgr::HttpCmdWaitingRequest(ItemExhibitionInfoCS{.targetId = line.playerInfo->id, .petId = line.petId});
            break;
        case RING_ROOM:
            if (line.ringPassword.empty() || line.ringPassword == "^^^^^^") EnterRing(line.ringId, "");
            else CodeInputWindow::CreateCodeInputWindow(&EnterRing, line.ringId);
            break;
        case TEAM: HttpMgr::HttpCmdWaitingRequest(TeamAcceptInvitedCS{.id = line.teamId}); break;
        default: break;
    }
}

// ---- The line

void XwChatTextItem::SetLine(const ChatMsg& line, Chat::ChattingType channel, int maxWidth) {
    m_chatMsg = line;
    m_channel = channel;
    const XwPlayer& me = *XwPlayer::Instance;
    const bool isOwn = line.sendID == me.GetId();
    PlayerInfo who = line.playerInfo ? *line.playerInfo : PlayerInfo();
    if (isOwn)
        who = {.id = me.GetId(),
               .name = me.m_name,
               .lv = me.m_lv,
               .vipLv = me.GetVipLv(),
               .iconUrl = me.m_portrait,
               .iconFrame = me.m_iconFrame};
    XwCommon::ShowPortrait(m_portrait, who);
    const bool isOutOfReach = channel == Chat::E_ALLSERVE;  // the sender may be on another server
    KitBox::On(GetObject().Find("Portrait")).SetEnabled(!isOwn && !isOutOfReach);
    const std::string name = channel == Chat::E_ALLSERVE ? WithServer(line, who.name) : who.name;
    const std::string time = XwServerTime::ToDateTime(int64_t(line.chatTime)).ToString("HH:mm");
    m_nameLabel->SetMarkup(false);
    m_nameLabel->SetText(Text(who.vipLv ? "CHAT_WHO_VIP" : "CHAT_WHO", name, who.lv, time, who.vipLv));

    const bool isShown = line.msgType == ITEM || line.msgType == CREATURE;
    m_text->SetText(GetText(line), maxWidth, isShown);
    const Ref<KitLabel> label = m_text->Get<KitLabel>();
    m_back->SetSize(label->GetWidth() + 32, label->GetHeight() + 24);
    KitBox::On(m_back->GetObject()).SetEnabled(IsLink(line, channel));
}

void XwChatTextItem::SendIdGetInfo() { PlayerInfoPanel::Look(m_chatMsg.sendID); }
