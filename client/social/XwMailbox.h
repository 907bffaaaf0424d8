#pragma once
#include <set>

#include "Component.h"
#include "mail.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;
class KitToggle;

// A row of the mail list.
class XwMailboxSubkey : public Component {
public:
    void SetMail(const MailMsg& mail);

    int m_key = 0;  // index of the mail in the last list reply
    Ref<KitToggle> m_toggle;

private:
    Ref<KitLabel> m_title, m_sender, m_date, m_daysLeft;
    Ref<KitSprite> m_portrait;
    Ref<Object> m_unread;  // a red dot

    XW_TEMPLATE(XwMailboxSubkey, Component, m_toggle, m_title, m_sender, m_date, m_daysLeft, m_portrait, m_unread)
};

// The mailbox window: the list of mails on the left, the selected mail with its attachments on the right.
class XwMailbox : public Component {
public:
    static bool IsWaiting(const MailMsg& mail);  // whether the player hasn't read it, or hasn't taken its reward

    void OnClickMailboxButton(Object& row);
    void OnClickGetButton();
    void OnClickGetAllButton();

protected:
    void Created() override;

private:
    void RequestList();
    void OnMailList(GetMailSC reply);
    void OnTaken(const GetMailExtSC& reply);
    void OnNewCreatures(const GetCardsSC& reply);
    void TakeAll();
    void CloseMailbox();
    void SetGetBtnData(int key);

    rec::List<MailMsg> m_mails;         // the last list reply, in the server's order
    int m_shownKey = 0, m_shownId = 0;  // index and msgId of the selected mail
    int m_MailBoxId = 0;                // msgId of the mail whose attachments were last collected singly
    bool m_bGetPet = false;             // the next new creatures come from that mail
    std::set<CreatureId> m_shownCards;  // creatures presented since the window opened

    Ref<Object> m_haveMail, m_noMail;
    Ref<KitLabel> m_num, m_title, m_sender, m_text;
    Ref<KitSprite> m_getButton, m_getAllButton;
    Ref<KitScroll> m_list, m_mailUIScrollView;
    Ref<KitGrid> m_rows, m_rewards;

    XW_TEMPLATE(XwMailbox, Component, m_haveMail, m_noMail, m_num, m_title, m_sender, m_text, m_getButton,
                m_getAllButton, m_list, m_mailUIScrollView, m_rows, m_rewards, OnClickMailboxButton, OnClickGetButton,
                OnClickGetAllButton)
};
