#include "XwChatPanel.h"

#include <numeric>

#include "ChatType.h"
#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwChatTextItem.h"
#include "XwCityLastChat.h"
#include "XwFaceText.h"
#include "XwFriendDataManager.h"
#include "XwNewCharacterChecker.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "friends.h"
#include "named_places.h"
#include "scene_players.h"

XW_COMPONENT(XwChatPanel)
XW_COMPONENT(XwPrivateTargetItem)

namespace {

constexpr int PUBLIC_WIDTH = 800, PRIVATE_WIDTH = 560;  // of a line's text
constexpr float ALL_SERVERS_INTERVAL = 10;              // seconds between two lines to all servers
using enum ChatType;

void ShowPopup(const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); }

int GetSecondsToWait() { return int(std::ceil(XwChattingDataMgr::m_allSrvChattingReadyAt - Time::Real())); }

}  // namespace

Ref<XwChatPanel> XwChatPanel::Create() {
    if (m_self && m_self->GetObject().IsSelfActive()) return m_self;  // inactive while another window covers it
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_CHATTING, Make("Windows/ChatPanel"));
    return m_self;
}
void XwChatPanel::PrivateBTnListen(PlayerId partner) {
    if (!m_self) return;
    if (partner) m_self->m_heroId = partner;
    m_self->Show(Channel::E_PRIVATE);
}

void XwChatPanel::Created() {
    m_self = this;
    OnReply(GetChatSC::MESSAGE, &XwChatPanel::OnLines, QUIET);
    OnReply(SendWordChatSC::MESSAGE, &XwChatPanel::OnLines, QUIET);
    OnReply(GetBlacklistListSC::MESSAGE, &XwChatPanel::OnLines, QUIET);
    OnReply(SendChatSC::MESSAGE, &XwChatPanel::GetChatMessage);
    OnReply(&XwChatPanel::OnFriends);
    OnReply(&XwChatPanel::OnFound);
    OnReply(ProtocolId::E_RECHARGE_GUILD_MSG_9000, &XwChatPanel::OnLines, QUIET);
    std::vector<int> faces(XwFaceText::FACES);
    std::iota(faces.begin(), faces.end(), 0);
    m_faceGrid->Fill<KitSprite>("Chat/FaceButton", faces, [](KitSprite& button, int face) {
        button.SetSpriteName("face_" + std::to_string(face));
        button.GetObject().SetId(face);
    });
    HttpMgr::HttpCmdRequest(GetFriendListCS{});
}

// ---- Display

void XwChatPanel::Show(Channel channel) {
    auto& store = *XwChattingDataMgr::Instance;
    m_channel = channel;
    if (!GetObject().IsSelfActive()) return;  // another window covers it, so new lines stay unread
    const bool isPrivate = channel == Channel::E_PRIVATE;
    m_tabs.at(size_t(channel))->SetValue(true);
    store.SetRead(channel);
    if (isPrivate) ShowPartners();
    XwCityLastChat::Create();  // updates its red dot
    for (size_t i = 0; i < m_redTips.size(); ++i) SetActive(m_redTips[i], store.IsUnread(Channel(i)));
    SetActive(m_publicPage, !isPrivate);
    SetActive(m_privatePage, isPrivate);
    ShowLines();
    ShowInput();
}

// While the player reads older lines, they don't move when new ones arrive or the oldest ones are dropped.
void XwChatPanel::ShowLines() {
    const bool isPrivate = m_channel == Channel::E_PRIVATE;
    const auto& page = isPrivate ? m_privateLines : m_lines;
    const auto& scroll = isPrivate ? m_privateScroll : m_scroll;
    auto& store = *XwChattingDataMgr::Instance;
    const PrivateMsgInfo* talk = isPrivate ? store.GetPrivateMsgInfo(m_heroId) : nullptr;
    static const rec::List<ChatMsg> nothing;
    const auto& lines = !isPrivate ? store.GetLines(m_channel) : talk ? talk->chatmsglist : nothing;

    const std::pair talkers{m_channel, isPrivate ? m_heroId : PlayerId()};
    const bool areOthers = m_shownChat != talkers, isAtEnd = areOthers || scroll->IsAtEnd();
    if (areOthers) {  // each channel and partner has its own unsent text
        KeepDraft();
        m_input->SetText(store.m_drafts[talkers]);
        m_shownChat = talkers;
    }
    if (!areOthers && m_shown == lines) return;  // the player may be touching one
    const ChatMsg last = m_shown.empty() ? ChatMsg() : m_shown.back();
    const auto& rows = page->GetObject().GetChildren();
    const float lastAt = rows.empty() ? 0 : rows.back()->GetLocalPosition().y;
    m_shown = lines;
    page->GetObject().DestroyChildren();
    Ref<Object> lastRow;
    const int me = XwPlayer::Instance->GetId();
    for (const ChatMsg& line : lines) {
        const Ref<Object> row = Make(line.sendID == me ? "Chat/OwnLine" : "Chat/Line", &page->GetObject());
        row->Get<XwChatTextItem>()->SetLine(line, m_channel, isPrivate ? PRIVATE_WIDTH : PUBLIC_WIDTH);
        if (line.sendID == me) row->SetLocalPosition({isPrivate ? 836.0f : 1126.0f, 0});
        if (line == last) lastRow = row;
    }
    page->Layout();
    SetActive(m_silence, !isPrivate && lines.empty());
    if (isAtEnd) scroll->SetProgress(1);
    else if (lastRow) scroll->MoveView({0, lastRow->GetLocalPosition().y - lastAt});
}

void XwChatPanel::KeepDraft() { XwChattingDataMgr::Instance->m_drafts[m_shownChat] = m_input->GetText(); }

void XwChatPanel::ShowPartners() {
    XwChattingDataMgr& store = *XwChattingDataMgr::Instance;
    if (!store.GetPrivateMsgInfo(m_heroId))
        m_heroId = store.GetPartners().empty() ? PlayerId() : store.GetPartners()[0].targetId;
    if (PrivateMsgInfo* talk = store.GetPrivateMsgInfo(m_heroId)) XwChattingDataMgr::SetRead({talk, 1});
    m_privateNode->Fill<XwPrivateTargetItem>(
        "Chat/Partner", store.GetPartners(),
        [this](auto& row, const PrivateMsgInfo& talk) { row.SetTargetItem(talk, talk.targetId == m_heroId); });
    m_privateTargetLabel->SetText(
        Format("{0}/{1}", store.GetPartners().size(), XwChattingDataMgr::CST_MAX_PRIVATE_COUNT));
    SetActive(m_nobody, store.GetPartners().empty());
}

void XwChatPanel::ShowInput() {
    const int pause = m_channel == Channel::E_ALLSERVE ? GetSecondsToWait() : 0;
    m_sendLabel->SetText(pause > 0 ? std::to_string(pause) : Text("CHAT_SEND"));
    m_sendBtn->SetSpriteName(pause > 0 ? "btn_gray" : "btn_green");
    m_note->SetText(GetNote());
}
// Text below the input field: who receives the lines of this channel, or what they cost.
std::string XwChatPanel::GetNote() const {
    switch (m_channel) {
        case Channel::E_ALLSERVE: {
            const int free = XwChattingDataMgr::m_allSrvChattingFreeTimes;
            return free > 0 ? Text("ALL_CHAT_FREE_LEFT", free, Text("ALL_CHAT_FREE_TIME"))
                            : Text("ALL_CHAT_PRICE", Text("ALL_CHAT_CONSUME"));
        }
        case Channel::E_GUILD: {
            const std::string& guild = XwPlayer::Instance->m_guildName;
            return guild.empty() ? Text("NOT_JOIN_GUILD") : guild;
        }
        case Channel::E_PRIVATE: {
            const PrivateMsgInfo* talk = XwChattingDataMgr::Instance->GetPrivateMsgInfo(m_heroId);
            return talk ? Text("CHAT_WITH", talk->m_targetInfo.name) : "";
        }
        default: return Text("CHAT_WORLD_NOTE");
    }
}
void XwChatPanel::Update() {
    if (m_channel == Channel::E_ALLSERVE && m_sendBtn->GetSpriteName() == "btn_gray") ShowInput();
}

// ---- Partners

void XwChatPanel::PrivateChatting(const PlayerInfo& partner) {
    XwChattingDataMgr::Instance->OpenPrivateChat(partner);
    m_heroId = partner.id;
    if (m_shownChat == std::pair(Channel::E_PRIVATE, PlayerId()))
        m_shownChat.second = partner.id;  // keeps what the player has typed before choosing a partner
    Show(Channel::E_PRIVATE);
    ShowFirstPartner();
    m_input->Focus();
}
void XwChatPanel::ShowFirstPartner() { m_privateNode->GetObject().GetAbove<KitScroll>()->ResetPosition(); }
void XwChatPanel::OnClickPartner(Object& row) {
    m_heroId = row.GetAbove<XwPrivateTargetItem>()->targetID;
    Show(Channel::E_PRIVATE);
}
void XwChatPanel::ClearPrivateData() {
    XwChattingDataMgr::Instance->ForgetPartners();
    Show(Channel::E_PRIVATE);
}

void XwChatPanel::AddPrivate() {
    if (m_nameInput->GetText().empty()) return ShowPopup("INPUT_NAME_ID");
    HttpMgr::HttpCmdWaitingRequest(FindFriendCS{.findStr = m_nameInput->GetText()});
}
void XwChatPanel::OnFound(const FindFriendSC& found) {
    if (!GetObject().IsSelfActive()) return;  // a search in the list of friends, which covers this window
    if (found.friendList.empty() || !found.friendList[0].friendInfo) return ShowPopup("CHAT_NOBODY_FOUND");
    m_nameInput->SetText("");
    PrivateChatting(*found.friendList[0].friendInfo);
}

void XwChatPanel::OnFriends(const GetFriendListSC& friends) {
    for (const FriendData& one : friends.friendList) {
        PrivateMsgInfo* talk = XwChattingDataMgr::Instance->GetPrivateMsgInfo(one.friendId);
        if (talk && one.friendInfo) talk->m_targetInfo = *one.friendInfo;  // the name may have changed
    }
    Show(m_channel);
}

void XwPrivateTargetItem::SetTargetItem(const PrivateMsgInfo& partner, bool isChosen) {
    const PlayerInfo& who = partner.m_targetInfo;
    targetID = partner.targetId;
    m_toggle->SetValue(isChosen);
    XwCommon::ShowPortrait(m_portrait, who);
    m_namaLabel->SetText(who.name);
    const bool isFriend = XwFriendDataManager::Instance->m_friends.contains(targetID);
    m_friendLabel->SetText(Text("LEVEL", who.lv) + "  " + Text(isFriend ? "FRIENDS_LOGO" : "STRANGER"));
    SetActive(redTip, partner.isUnread && !isChosen);
}

// ---- Sending and receiving

// Hidden commands for customer support.
bool XwChatPanel::DoCommand(const std::string& text) {
    const std::string command = text.starts_with('/') || text.starts_with('\\') ? text.substr(1) : "";
    if (command == "cid") XwPopupWindow::ShowPopupWindow("SubChannelID:" + XwPlatformDataMgr::GetSubPlatform());
    else if (command == "cname") XwPopupWindow::ShowPopupWindow("ChannelName:" + XwPlatformDataMgr::GetName());
    else if (command == "showpet") XwNewCharacterChecker::Create();
    else if (command == "backcity") HttpMgr::HttpCmdWaitingRequest(EnterSceneCS{.sceneId = Named::TOWN});
    else return false;
    m_input->SetText("");
    return true;
}

void XwChatPanel::OnSendBtnClick() {
    m_input->Focus();  // for the next line
    const std::string text = m_input->GetText();
    SendChatCS line{.chatStr = text, .chatType = TO_WORLD};
    switch (m_channel) {
        case Channel::E_PRIVATE:
            if (!m_heroId) return ShowPopup("CHOOSE_CHAT_TARGET");
            line.chatType = TO_ONE;
            line.toplayerId = m_heroId;
            break;
        case Channel::E_GUILD:
            if (XwPlayer::Instance->m_guildName.empty()) return ShowPopup("NOT_JOIN_GUILD");
            line.chatType = TO_GUILD;
            break;
        case Channel::E_ALLSERVE:
            if (GetSecondsToWait() > 0) return ShowPopup("ALL_CHAT_IN_FORBET");
            line.chatType = TO_ALL;
            break;
        default:
            if (DoCommand(text)) return;
    }
    if (text.empty()) return ShowPopup("INPUT_CHAT_TEXT");
    if (line.chatType == TO_ALL) XwChattingDataMgr::m_allSrvChattingReadyAt = Time::Real() + ALL_SERVERS_INTERVAL;
    m_sent = line;
    HttpMgr::HttpCmdWaitingRequest(line);
    ShowInput();
}

// The reply contains the text if the server has changed it.
void XwChatPanel::GetChatMessage(const RspMsgCntx& answer) {
    if (GetAccepted<SendChatCS>(answer) != m_sent) return;  // refused, or an invitation from another window
    const auto reply = answer.Read<SendChatSC>();
    const XwPlayer& me = *XwPlayer::Instance;
    ChatMsg line{
        .chatTime = reply.chatTime,
        .chatStr = reply.chatStr.empty() ? std::string(m_sent.chatStr) : reply.chatStr,
        .sendID = me.GetId(),
        .recvID = m_sent.toplayerId,
        .playerInfo = PlayerInfo{.id = me.GetId(), .name = me.m_name, .lv = me.m_lv, .iconUrl = me.m_portrait}};
    XwChattingDataMgr& store = *XwChattingDataMgr::Instance;
    switch (m_sent.chatType) {
        case TO_WORLD: store.AddLine(line, Channel::E_WORLD); break;
        case TO_GUILD: store.AddLine(line, Channel::E_GUILD); break;
        case TO_ONE:
            line.playerInfo.reset();
            if (const PrivateMsgInfo* talk = store.GetPrivateMsgInfo(m_sent.toplayerId))
                line.playerInfo = talk->m_targetInfo;
            store.AddLine(line, Channel::E_PRIVATE);
            Messenger::Broadcast(XwMacro::E_DUP_PRI_CHAT, std::vector<ChatMsg>{line});
            break;
        default:
            XwChattingDataMgr::m_allSrvChattingFreeTimes = reply.allSrvChatSurplus;
            store.AddLine(line, Channel::E_ALLSERVE);
    }
    const std::string text = m_input->GetText();  // the player may have typed more meanwhile
    m_input->SetText(text.starts_with(m_sent.chatStr) ? text.substr(m_sent.chatStr.size()) : text);
    Show(m_channel);
    (m_channel == Channel::E_PRIVATE ? m_privateScroll : m_scroll)->SetProgress(1);
    if (m_sent.chatType == TO_ONE) ShowFirstPartner();
    XwCityLastChat::Create();
}

void XwChatPanel::ToggleFaces() { SetActive(m_faces, !IsActive(m_faces)); }
void XwChatPanel::OnClickFace(int face) {
    m_input->Append(Text("FACE_" + std::to_string(face)));
    m_input->Focus();  // pressing Tab instead would select the whole text
    SetActive(m_faces, false);
}

UI_ROUTE(OPENUI_CHAT) { XwChatPanel::Create(); }
