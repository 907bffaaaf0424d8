#include "XwUIInvitationPanel.h"

#include "ChatType.h"
#include "WindowKit.h"
#include "XwChattingDataMgr.h"
#include "XwFriendListWindow.h"
#include "XwInputWindow.h"
#include "XwPlayer.h"
#include "XwServerTime.h"
#include "chat.h"

XW_COMPONENT(XwUIInvitationPanel)
XW_COMPONENT(XwUIInvitationFriend)
XW_COMPONENT(XwUIInvitationGift)
XW_COMPONENT(XwUIInvitationFrame)
XW_COMPONENT(XwUIInvitationGrowUp)
XW_COMPONENT(XwUIInvitationGrowUpRow)

namespace {

enum State { READY = 1, NOT_YET };  // of a reward; any other value means that it was collected
constexpr int FIRST_GIFT = 3;       // id of a reward; those before it are for the first two friends
constexpr int FRIENDS_NEEDED[] = {3, 5, 10, 20};
constexpr int REWARD_LEVELS[] = {15, 30, 45, 60};  // levels; only friends who have reached the first one count

void ShowButton(const Ref<KitSprite>& button, int state) {
    XwCommon::SetButtonState(button, state == READY ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(state == READY     ? "RECEIVE_REWARD"
                                  : state == NOT_YET ? "NO_REACH"
                                                     : "HAD_RECEIVED"));
    KitButton::SetUIButtonUsable(&button->GetObject(), state == READY);
}

}  // namespace

// ---- The page

void XwUIInvitationPanel::Created() {
    OnReply(&XwUIInvitationPanel::Show);
    for (const int id : {InCodeSC::MESSAGE, GetInvRewardSC::MESSAGE}) OnReply(id, &XwUIInvitationPanel::Ask, QUIET);
}
void XwUIInvitationPanel::Ask() { HttpMgr::HttpCmdWaitingRequest(InvCodeCS{}); }
void XwUIInvitationPanel::Show(const InvCodeSC& codes) {
    if (codes.info1.size() < m_friendCount) return;  // outdated, since the list only grows
    m_friendCount = codes.info1.size();
    GetObject().GetBelow<XwUIInvitationFriend>(true)->F_Show(codes);
    GetObject().GetBelow<XwUIInvitationGrowUp>(true)->F_Show(codes.info1);
}
void XwUIInvitationPanel::OpenTab(size_t tab) {
    for (size_t i = 0; i < m_pages.size(); ++i) SetActive(m_pages[i], i == tab);
}

// ---- Rewards

void XwUIInvitationFriend::F_Show(const InvCodeSC& codes) {
    m_codes = codes;
    XwCommon::ShowRewards(m_rewards, codes.items, 0.85f);
    XwCommon::SetButtonState(m_enterBtn, codes.isBound ? XwCommon::BTN_STATE_GRAY : XwCommon::BTN_STATE_CONFIRM,
                             Text(codes.isBound ? "HAD_RECEIVED" : "INVITE_REWARD_ENTER"));
    KitButton::SetUIButtonUsable(&m_enterBtn->GetObject(), !codes.isBound);
    m_gifts->Fill<XwUIInvitationGift>(
        "CityPrefab/Friends/InvitationGift", FRIENDS_NEEDED, [&](XwUIInvitationGift& gift, int number, int index) {
            const auto reward = std::ranges::find(codes.info2, FIRST_GIFT + index, &InvReward::id);
            gift.Show(reward == codes.info2.end() ? InvReward{.state = NOT_YET} : *reward, number);
        });
    const auto came = std::ranges::count_if(codes.info1, [](const Invs& one) { return one.lv >= REWARD_LEVELS[0]; });
    m_number->SetText(Format("{0}/{1}", came, std::end(FRIENDS_NEEDED)[-1]));
    m_slider->SetValue(float(came) / float(std::end(FRIENDS_NEEDED)[-1]));
    m_code->SetText(codes.myId);
}
void XwUIInvitationFriend::Created() { OnReply(InCodeSC::MESSAGE, &XwUIInvitationFriend::OnEntered); }
void XwUIInvitationFriend::OnClickEnter() {
    m_input = XwInputWindow::Create({.title = Text("INVITE_REWARD_CODE"), .limit = 20}, [](const std::string& code) {
        if (code.empty()) return XwPopupWindow::ShowPopupWindow(Text("INVITE_REWARD_EMPTY"));
        HttpMgr::HttpCmdWaitingRequest(InCodeCS{.code = code});
    });
}
void XwUIInvitationFriend::OnEntered() {
    if (m_input) m_input->CloseWindow();
}
void XwUIInvitationFriend::OnClickInvitation() { XwUIInvitationFrame::Create(m_codes); }

void XwUIInvitationGift::Show(const InvReward& reward, int number) {
    m_reward = reward;
    m_label->SetText(Text("INVITE_FRIENDS_COUNT", number));
    XwCommon::ShowRewards(m_items, reward.items, 0.85f);
    ShowButton(m_button, reward.state);
}
void XwUIInvitationGift::OnClick() { HttpMgr::HttpCmdWaitingRequest(GetInvRewardCS{.id = m_reward.id}); }

// ---- Sending the code

void XwUIInvitationFrame::Create(const InvCodeSC& codes) {
    if (const Ref<Object> made = Make("CityPrefab/Friends/InvitationFrame"))
        made->Get<XwUIInvitationFrame>()->m_codes = codes;
}
void XwUIInvitationFrame::Created() {
    OnReply(&XwUIInvitationFrame::OnFriends);
    XwFriendListWindow::GetFriendsMsg();
}
std::set<PlayerId> XwUIInvitationFrame::GetChosen() const {
    std::set<PlayerId> chosen;
    const auto rows = m_grid->GetObject().GetOfChildren<KitToggle>();
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i]->GetValue()) chosen.insert(m_friends.at(i).id);
    return chosen;
}
void XwUIInvitationFrame::OnFriends(const GetFriendListSC& reply) {
    const std::set<PlayerId> chosen = GetChosen();  // to be kept when the list has changed
    m_friends.clear();
    for (const FriendData& one : reply.friendList)
        if (one.friendInfo && !std::ranges::count(m_codes.info1, one.friendInfo->name, &Invs::name))
            m_friends.push_back(*one.friendInfo);
    m_grid->Fill<KitToggle>("CityPrefab/Friends/InvitationFriend", m_friends,
                            [&](KitToggle& row, const PlayerInfo& who) {
                                row.GetObject().Find("Label")->Get<KitLabel>()->SetText(who.name);
                                row.SetValue(chosen.contains(who.id));
                            });
    m_all->SetValue(false);
    SetActive(m_nobody, m_friends.empty());
}
void XwUIInvitationFrame::OnClickAllSelect() {
    for (const auto& row : m_grid->GetObject().GetOfChildren<KitToggle>()) row->SetValue(m_all->GetValue());
}
void XwUIInvitationFrame::OnClickInvitation() {
    const std::string words = Text("INVITE_WORDS", m_codes.myId);
    const std::set<PlayerId> chosen = GetChosen();
    for (const PlayerInfo& who : m_friends) {
        if (!chosen.contains(who.id)) continue;
        HttpMgr::HttpCmdWaitingRequest(
            SendChatCS{.chatStr = words, .chatType = ChatType::TO_ONE, .toplayerId = who.id});
        XwChattingDataMgr::Instance->AddLine({.chatTime = uint64_t(XwServerTime::GetServerTime()),
                                              .chatStr = words,
                                              .sendID = XwPlayer::Instance->GetId(),
                                              .recvID = who.id,
                                              .playerInfo = who},
                                             XwChattingDataMgr::E_PRIVATE);
    }
    CloseWindow();
}
void XwUIInvitationFrame::CloseWindow() { Destroy(GetObject()); }

// ---- Levels of the friends

void XwUIInvitationGrowUp::F_Show(const rec::List<Invs>& friends) {
    m_grid->Fill<XwUIInvitationGrowUpRow>("CityPrefab/Friends/InvitationGrowUp", friends,
                                          [](auto& row, const Invs& one) { row.Show(one); });
    SetActive(m_nobody, friends.empty());
}
void XwUIInvitationGrowUpRow::Show(const Invs& one) {
    XwCommon::ShowPortrait(m_icon, one.icon);
    m_name->SetText(one.name);
    m_level->SetText(Text("LEVEL", one.lv));
    m_slider->SetValue(float(one.lv) / float(std::end(REWARD_LEVELS)[-1]));
    for (size_t i = 0; i < std::size(REWARD_LEVELS); ++i) {
        m_gifts.at(i)->SetGray(one.lv < REWARD_LEVELS[i]);
        m_levels.at(i)->SetText(Text("LEVEL", REWARD_LEVELS[i]));
    }
}
