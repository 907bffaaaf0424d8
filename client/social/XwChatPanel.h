// The chat window, with channels for all servers, this server, the guild and single players. Its input field belongs to
// the channel that is shown.
//
//     if (const auto chat = XwChatPanel::Create()) chat->PrivateChatting(info);
#pragma once
#include "Component.h"
#include "XwChattingDataMgr.h"
#include "combat_platform.h"

class KitColumn;
class KitGrid;
class KitInput;
class KitLabel;
class KitScroll;
class KitSprite;
class KitToggle;
struct RspMsgCntx;

class XwChatPanel : public Component {
public:
    using Channel = XwChattingDataMgr::ChattingType;

    static Ref<XwChatPanel> Create();  // returns the open window or a new one; null if it can't open
    // Switches the open window to the private channel, and to this partner unless 0.
    static void PrivateBTnListen(PlayerId partner = {});
    static inline Ref<XwChatPanel> m_self;

    void PrivateChatting(const PlayerInfo& partner);  // starts a private chat
    bool TalksWith(PlayerId playerId) const { return playerId == m_heroId; }
    PVPRingJoinCS m_JoinInfo;  // the ring room whose link was tapped last

protected:
    void Created() override;
    void Enabled() override { Show(m_channel); }
    void Disabled() override { KeepDraft(); }
    void Update() override;

private:
    // Display
    void Show(Channel channel);
    void ShowLines();
    void ShowPartners();
    void ShowFirstPartner();  // scrolls to the partner of the latest chat
    void ShowInput();
    void KeepDraft();
    std::string GetNote() const;
    void OnClickTab(int channel) { Show(Channel(channel)); }
    void OnClickPartner(Object& row);
    void ClearPrivateData();
    void AddPrivate();
    void OnFound(const FindFriendSC& found);

    // Sending and receiving
    void OnSendBtnClick();
    bool DoCommand(const std::string& text);
    void GetChatMessage(const RspMsgCntx& answer);
    void OnLines() { Show(m_channel); }
    void OnFriends(const GetFriendListSC& friends);
    void ToggleFaces();
    void OnClickFace(int face);

    Channel m_channel = Channel::E_WORLD;
    PlayerId m_heroId;  // the partner whose private chat is shown; 0 if none
    std::pair<Channel, PlayerId> m_shownChat{Channel::CHANNELS, 0};  // channel and partner of the lines that are shown
    rec::List<ChatMsg> m_shown;
    SendChatCS m_sent;

    Refs<KitToggle> m_tabs;  // in the order of Channel
    Refs<Object> m_redTips;
    Ref<Object> m_publicPage, m_privatePage, m_faces, m_nobody, m_silence;
    Ref<KitColumn> m_lines, m_privateLines;
    Ref<KitScroll> m_scroll, m_privateScroll;
    Ref<KitGrid> m_privateNode, m_faceGrid;
    Ref<KitInput> m_input, m_nameInput;
    Ref<KitLabel> m_note, m_privateTargetLabel, m_sendLabel;
    Ref<KitSprite> m_sendBtn;

    XW_TEMPLATE(XwChatPanel, Component, m_tabs, m_redTips, m_publicPage, m_privatePage, m_faces, m_nobody, m_silence,
                m_lines, m_privateLines, m_scroll, m_privateScroll, m_privateNode, m_faceGrid, m_input, m_nameInput,
                m_note, m_privateTargetLabel, m_sendLabel, m_sendBtn, OnClickTab, OnClickPartner, ClearPrivateData,
                AddPrivate, OnSendBtnClick, ToggleFaces, OnClickFace)
};

// A partner in the list of private chats.
class XwPrivateTargetItem : public Component {
public:
    void SetTargetItem(const PrivateMsgInfo& partner, bool isChosen);
    PlayerId targetID;

private:
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_namaLabel, m_friendLabel;
    Ref<Object> redTip;
    Ref<KitToggle> m_toggle;
    XW_TEMPLATE(XwPrivateTargetItem, Component, m_portrait, m_namaLabel, m_friendLabel, redTip, m_toggle)
};
