// Shows the newest line of this server's chat on the main screen for a few seconds. A tap on it opens the chat.
#pragma once
#include "Component.h"
#include "chat.h"

class KitLabel;
class XwFaceText;

class XwCityLastChat : public Component {
public:
    static void Create();  // shows the newest line, unless it was shown before

protected:
    void Created() override;

private:
    void ShowDot();
    void Show();
    void Hide();
    void OnLines();
    void OnCreature(const ItemExhibitionInfoSC& shown);
    void OpenChat();
    void OpenLink();

    static inline Ref<XwCityLastChat> m_self;
    ChatMsg m_line;
    Ref<Object> m_strip, m_linkBtn, PrivateRedTip;
    Ref<KitLabel> m_nameLabel;
    Ref<XwFaceText> m_text;
    XW_TEMPLATE(XwCityLastChat, Component, m_strip, m_linkBtn, PrivateRedTip, m_nameLabel, m_text, OpenChat, OpenLink)
};
