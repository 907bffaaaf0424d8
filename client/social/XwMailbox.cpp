#include "XwMailbox.h"

#include "Format.h"
#include "Limits.h"
#include "MailType.h"
#include "ProtocolId.h"
#include "Settings.h"
#include "Touch.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwGetCharacterWindow.h"
#include "XwServerTime.h"
#include "XwUICharacterSlots.h"

XW_COMPONENT(XwMailbox)
XW_COMPONENT(XwMailboxSubkey)

namespace {

constexpr int SECONDS_PER_DAY = 86400;

std::string SenderLine(const MailMsg& mail) {
    return Text("MAILBOX_FROM") + " " + (mail.playerInfo ? mail.playerInfo->name : "");
}
bool HasReward(const MailMsg& mail) { return !mail.award_list.empty() || mail.card; }

// The mails that a player has read are stored in a setting. Their times are part of it, since a player who goes back to
// an older saved game gets new mails with the same msgIds.
constexpr const char* READ = "MailsRead";
std::string GetReadEntry(const MailMsg& mail) { return Format("{0} {1};", mail.msgTime, mail.msgId); }
bool IsRead(const MailMsg& mail) { return Settings::GetText(READ).find(GetReadEntry(mail)) != std::string::npos; }
void MarkAsRead(const MailMsg& mail, const rec::List<MailMsg>& mails) {  // forgets those that aren't in `mails`
    std::string read;
    for (const MailMsg& other : mails)
        if (&other == &mail || IsRead(other)) read += GetReadEntry(other);
    Settings::SetText(READ, read);
}

// The server removes mails without a reward when the player takes them.
void ShowButton(const Ref<KitSprite>& button, bool hasReward, const char* take, const char* discard) {
    XwCommon::SetButtonState(button, hasReward ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_CANCEL,
                             Text(hasReward ? take : discard));
}

}  // namespace

void XwMailboxSubkey::SetMail(const MailMsg& mail) {
    m_title->SetText(mail.title);
    m_sender->SetText(SenderLine(mail));
    m_date->SetText(XwServerTime::ToDateTime(mail.msgTime).ToString("yyyy-MM-dd"));
    const int days = int(mail.liveTime / SECONDS_PER_DAY);
    m_daysLeft->SetText(days < 1 ? Text("MAILBOX_LAST_DAY") : Text("MAILBOX_DAYS_LEFT", days));
    if (mail.playerInfo) XwCommon::ShowPortrait(m_portrait, *mail.playerInfo);
    SetActive(m_unread, !IsRead(mail));
}

void XwMailbox::Created() {
    OnReply(&XwMailbox::OnMailList);
    OnReply(CloseMsgCS::MESSAGE, &XwMailbox::RequestList);
    OnReply(&XwMailbox::OnTaken);
    OnReply(GetAllMainExtCS::MESSAGE, &XwMailbox::RequestList);
    OnReply(NewMailSC::MESSAGE, &XwMailbox::RequestList);  // a new mail
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &XwMailbox::OnNewCreatures);
    RequestList();
}

bool XwMailbox::IsWaiting(const MailMsg& mail) { return HasReward(mail) || !IsRead(mail); }

void XwMailbox::RequestList() { HttpMgr::HttpCmdWaitingRequest(GetMailCS{}); }

void XwMailbox::OnMailList(GetMailSC reply) {
    m_mails = std::move(reply.mailList);
    std::erase_if(m_mails, [](const MailMsg& mail) { return mail.mailType == MailType::UNLISTED; });
    m_num->SetText(Text("MAILBOX_LETTERS") + Format("({0}/{1})", m_mails.size(), Limits::MAILS));
    SetActive(m_haveMail, !m_mails.empty());
    SetActive(m_noMail, m_mails.empty());
    if (m_mails.empty()) return;
    // Selects the newest mail at first. After that, keeps the selected one, or selects the one that has taken its
    // place.
    const auto same = std::ranges::find(m_mails, m_shownId, &MailMsg::msgId);
    const int last = int(m_mails.size()) - 1, shown = same != m_mails.end() ? int(same - m_mails.begin())
                                                      : m_shownId           ? std::min(m_shownKey, last)
                                                                            : last;
    const bool isAtEnd = m_list->IsAtEnd();  // where new mails appear
    m_rows->Fill<XwMailboxSubkey>("Windows/XwMailboxSubkey", m_mails, [&](auto& row, const MailMsg& mail, int key) {
        row.m_key = key;
        row.SetMail(mail);
        row.m_toggle->SetValue(key == shown);
    });
    if (isAtEnd) m_list->SetProgress(1);
    ShowButton(m_getAllButton, std::ranges::any_of(m_mails, HasReward), "MAILBOX_TAKE_ALL", "MAILBOX_DISCARD_ALL");
    SetGetBtnData(shown);
    Touch::OnMenuOpened();  // the button that the player has just tapped may discard a mail now
}

void XwMailbox::SetGetBtnData(int key) {
    const MailMsg& mail = m_mails.at(key);
    m_shownKey = key;
    MarkAsRead(mail, m_mails);
    for (const auto& row : m_rows->GetObject().GetAllBelow<XwMailboxSubkey>())
        if (row->m_key == key) row->SetMail(mail);
    m_title->SetText(mail.title);
    m_sender->SetText(SenderLine(mail));
    m_text->SetText(mail.msgStr);
    ShowButton(m_getButton, HasReward(mail), "TAKE_IT", "MAILBOX_DISCARD");
    if (std::exchange(m_shownId, int(mail.msgId)) != mail.msgId) {
        m_mailUIScrollView->ResetPosition();
        m_rewards->GetObject().GetAbove<KitScroll>()->ResetPosition();
    }
    if (mail.mailType != MailType::CREATURE) return XwCommon::ShowRewards(m_rewards, mail.award_list);
    m_rewards->DestroyChildren();
    if (mail.card) XwUICharacterReviewSlot::CreateByCardInfo(*mail.card, true, m_rewards->GetObject());
    m_rewards->Layout();
}

void XwMailbox::OnClickMailboxButton(Object& row) { SetGetBtnData(row.GetAbove<XwMailboxSubkey>()->m_key); }

void XwMailbox::OnClickGetButton() {
    m_MailBoxId = m_mails.at(m_shownKey).msgId;
    m_bGetPet = true;
    HttpMgr::HttpCmdWaitingRequest(GetMailExtCS{.msgId = m_MailBoxId});
}

void XwMailbox::OnClickGetAllButton() {
    if (std::ranges::none_of(m_mails, HasReward) && !std::ranges::all_of(m_mails, &IsRead))
        return XwCommon::Ask(Text("MAILBOX_UNREAD_ASK"), Callback(this, &XwMailbox::TakeAll));
    TakeAll();
}

void XwMailbox::TakeAll() {
    m_bGetPet = false;
    HttpMgr::HttpCmdWaitingRequest(GetAllMainExtCS{});
}

void XwMailbox::OnTaken(const GetMailExtSC& reply) {
    if (reply.code == 0) return RequestList();
    if (reply.code != 1 || (reply.error != MailRefusal::NO_ROOM && reply.error != MailRefusal::GONE)) return;
    XwCommon::Ask(Text(reply.error == MailRefusal::NO_ROOM ? "MAILBOX_NO_ROOM_ASK" : "MAILBOX_SPOILT_ASK"),
                  Callback(this, &XwMailbox::CloseMailbox));
}

void XwMailbox::CloseMailbox() { HttpMgr::HttpCmdRequest(CloseMsgCS{.msgId = m_MailBoxId}); }

void XwMailbox::OnNewCreatures(const GetCardsSC& reply) {
    if (!m_bGetPet || !reply.isAdd) return;
    m_bGetPet = false;
    for (const Card& card : reply.cards) {
        if (!m_shownCards.insert(card.id).second) continue;
        const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
        XwGetCharacterWindow::Create(card, species ? species->m_name : "", {});
    }
}
