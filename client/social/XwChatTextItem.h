// A line of the chat: who says it, when, and what. Some lines hold something to touch: a thing or a creature that is
// shown, a room of the ring, a place in a team.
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
    static std::string GetText(const ChatMsg& line);  // with markup for what is shown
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
