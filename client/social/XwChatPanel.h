// The chat: to everybody on all servers, to the valley, to one person, to the guild. One input field serves the channel
// that is shown.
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

class XwChatPanel : public Component {
public:
    using Channel = XwChattingDataMgr::ChattingType;

    static Ref<XwChatPanel> Create();  // the one that is open already, or a new one; none when it can't open
    static void PrivateBTnListen();    // the open one turns to its private lines
    static inline Ref<XwChatPanel> m_self;

    void PrivateChatting(const PlayerInfo& partner);  // begins to talk with somebody
    bool TalksWith(int playerId) const { return playerId == m_heroId; }
    bool IsFriend(int playerId) const { return m_friends.contains(playerId); }
    PVPRingJoinCS m_JoinInfo;  // the ring room whose link was tapped

protected:
    void Created() override;
    void Enabled() override { Show(m_channel); }
    void Update() override;

private:
    // What is shown
    void Show(Channel channel);
    void ShowLines();
    void ShowPartners();
    void ShowFirstPartner();  // the latest, to whom he has just turned
    void ShowInput();
    std::string GetNote() const;
    void OnClickTab(Object& tab);
    void OnClickPartner(Object& row);
    void ClearPrivateData();
    void AddPrivate();
    void OnFound(const FindFriendSC& found);
    void OnTeam(const TeamAcceptInvitedSC& accepted);

    // What is said
    void OnSendBtnClick();
    bool DoCommand(const std::string& text);
    void GetChatMessage(const SendChatSC& reply);
    void OnLines() { Show(m_channel); }
    void OnFriends(const GetFriendListSC& friends);
    void ToggleFaces();
    void OnClickFace(Object& face);

    Channel m_channel = Channel::E_WORLD;
    int m_heroId = 0;                                         // whom he talks with; 0 for nobody
    std::pair<Channel, int> m_talkers{Channel::CHANNELS, 0};  // whose lines are shown
    std::map<std::pair<Channel, int>, std::string> m_typed;   // for the others, and not yet said
    rec::List<ChatMsg> m_shown;
    SendChatCS m_sent;
    std::set<int> m_friends;

    Refs<KitToggle> m_tabs;  // by channel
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

// Somebody to talk with.
class XwPrivateTargetItem : public Component {
public:
    void SetTargetItem(const PrivateMsgInfo& partner, bool isChosen);
    int targetID = 0;

private:
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_namaLabel, m_friendLabel;
    Ref<Object> redTip;
    Ref<KitToggle> m_toggle;
    XW_TEMPLATE(XwPrivateTargetItem, Component, m_portrait, m_namaLabel, m_friendLabel, redTip, m_toggle)
};
