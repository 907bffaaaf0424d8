// A line of the chat, with its sender, time and text. Some lines are links: to an item or creature that the sender
// shows, to a room of the rings, or to a team.
#pragma once
#include "ChatLink.h"
#include "Component.h"
#include "XwChattingDataMgr.h"

class KitLabel;
class KitSprite;
class XwFaceText;

class XwChatTextItem : public Component {
public:
    using enum ChatLink;

    void SetLine(const ChatMsg& line, XwChattingDataMgr::ChattingType channel, int maxWidth);

    static bool IsLink(const ChatMsg& line, XwChattingDataMgr::ChattingType channel);
    static std::string GetText(const ChatMsg& line);  // with markup for items and creatures that are shown
    static void OpenLink(const ChatMsg& line, const Ref<Object>& at);

private:
    void SendIdGetInfo();
    void OnClickLine() { OpenLink(m_chatMsg, &GetObject()); }

    ChatMsg m_chatMsg;
    XwChattingDataMgr::ChattingType m_channel = XwChattingDataMgr::E_WORLD;
    Ref<KitLabel> m_nameLabel;
    Ref<KitSprite> m_portrait, m_back;
    Ref<XwFaceText> m_text;
    XW_TEMPLATE(XwChatTextItem, Component, m_nameLabel, m_portrait, m_back, m_text, SendIdGetInfo, OnClickLine)
};
