#include "XwFriendListWindow.h"

#include "RuleWindow.h"
#include "Settings.h"
#include "WindowKit.h"
#include "XwChatPanel.h"
#include "XwFriendDataManager.h"
#include "XwFunctionOpen.h"
#include "XwGlobalConst.h"
#include "XwLockScreenWindow.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUserDataMgr.h"
#include "friend_tables.h"
#include "friends.h"
#include "user_data_root.h"

XW_COMPONENT(XwFriendListWindow)

using Self = XwFriendListWindow;

namespace {

void ShowPopup(const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); }
int GetMaxFriends() {
    const auto& info = XwUserDataMgr::m_data->m_localfriendInfo;
    return info ? info->m_maxFriend : 0;
}
bool HasStamina(const FriendData& one) { return one.vitGainSurplus > 0; }
FriendData* FindFriend(rec::List<FriendData>& friends, int id) { return FindRow(friends, &FriendData::friendId, id); }

}  // namespace

void Self::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_FRIENDS, Make("CityPrefab/Friends/FriendPanel"));
}
void Self::GetFriendsMsg() { HttpMgr::HttpCmdWaitingRequest(GetFriendListCS{}); }
bool Self::F_CheckHaveGive(const rec::List<FriendData>& friends, int gainCount) {
    return gainCount > 0 && std::ranges::any_of(friends, HasStamina);
}

void Self::Created() {
    m_self = this;
    OnReply(&Self::SetFriendSList);
    OnReply(&Self::OnGiven);
    OnReply(FriendGiveCS::MESSAGE, &Self::OnFavour);
    OnReply(FriendVitGainSC::MESSAGE, &Self::GetFriendsMsg);
    OnReply(&Self::OnGivenToAll);
    OnReply(&Self::OnTakenFromAll);
    OnReply(SetBlacklistCS::MESSAGE, &Self::GetFriendsMsg);
    OnReply(AlwaySeeFriendSC::MESSAGE, &Self::GetFriendsMsg);
    OnReply(&Self::OnFound);
    OnReply(&Self::OnRequestSent);
    OnReply(GetFriendMsgSC::MESSAGE, &Self::OnRequestsChanged);
    OnReply(RecvFriendMsgSC::MESSAGE, &Self::WaitReceiveFriend);
    OnReply(&Self::GetWaitRequestListen);
    OnReply(RejectFriendMsgCS::MESSAGE, &Self::OnAnswered, &Self::OnAnswered);
    OnReply(ConfirmFriendMsgSC::MESSAGE, &Self::OnAnswered, &Self::OnAnswered);
    Settings::SetInt(XwPerferKeys::SocalKeyRedPoint, 0);
    OpenTab(FRIENDS);
}

// ---- Pages

void Self::OpenTab(int tab) {
    m_tabs.at(size_t(tab))->SetValue(true);
    for (size_t i = 0; i < m_pages.size(); ++i) SetActive(m_pages[i], int(i) == tab);
    if (tab == FRIENDS) {
        m_order.clear();
        GetFriendsMsg();
    }
    if (tab == SEARCH) {
        RefreshFriendListen();
        HttpMgr::HttpCmdWaitingRequest(GetSendFriendMsgCS{});
    }
    WaitReceiveFriend();
}

void Self::SetFriendSList(const GetFriendListSC& reply) {
    m_myFriendsData = reply.friendList;
    m_leftGetPhyPowerCount = reply.vitGainCount;
    m_leftSendPhyPowerCount = reply.vitGiveCount;
    ShowFriendList();
}

// Sorts friends who are online first, then those who have sent stamina, then by the time since they were online. While
// the page is open, all keep their places, so that no row moves away before the player clicks it.
void Self::ShowFriendList() {
    std::ranges::stable_sort(m_myFriendsData, {}, [this](const FriendData& one) {
        return std::tuple(std::ranges::find(m_order, one.friendId) - m_order.begin(), one.offtime > 0, !HasStamina(one),
                          one.offtime);
    });
    m_order.clear();
    for (const FriendData& one : m_myFriendsData) m_order.push_back(one.friendId);
    m_friends->Fill<XwFriendItem>("CityPrefab/Friends/FriendItem", m_myFriendsData,
                                  [](XwFriendItem& row, const FriendData& one) { row.Show(one); });
    SetActive(m_nullFriendState, m_myFriendsData.empty());
    ShowCounts();
}

void Self::ShowCounts() {
    m_friendNum->SetText(Text("FRIENDS_COUNT", m_myFriendsData.size(), GetMaxFriends()));
    m_leftPhyPowerLabel->SetText(Text("LEFT_PHYPOWER_COUNT", std::max(0, m_leftGetPhyPowerCount)));
    m_GiveLabel->SetText(Text("GIVE_PHYPOWER_COUNT", std::max(0, m_leftSendPhyPowerCount)));
    SetActive(m_redTips.at(FRIENDS), F_CheckHaveGive(m_myFriendsData, m_leftGetPhyPowerCount));
}

void Self::WaitReceiveFriend() {
    const auto& waiting = XwFriendDataManager::Instance->m_waitReceiveFriendList;
    m_waiReceiveFriendGrid->Fill<XwWaitReceiveItem>("CityPrefab/Friends/WaitReceiveItem", waiting,
                                                    [](auto& row, const FriendMsg& one) { row.Show(one); });
    SetActive(m_nullWaitReceiveState, waiting.empty());
    SetActive(m_redTips.at(APPLICANTS), F_CheckHaveApply(waiting));
}

// ---- Stamina

void Self::OnGiven(const FriendVitGiveSC& reply) {
    if (FriendData* one = FindFriend(m_myFriendsData, reply.friendId)) one->vitGiveSurplus = reply.friendSurplusCount;
    --m_leftSendPhyPowerCount;
    ShowFriendList();
    ShowPopup("PHY_POWER_SEND_OK");
}
void Self::OnGivenToAll(const FriendVitGiveOneKeySC& reply) {
    for (int id : reply.friendId)
        if (FriendData* one = FindFriend(m_myFriendsData, id)) one->vitGiveSurplus = 0;
    m_leftSendPhyPowerCount -= int(reply.friendId.size());
    ShowFriendList();
    ShowPopup(reply.friendId.empty() ? "PHY_POWER_SEND_COMPLETE" : "PHY_POWER_SEND_OK");
}
void Self::OnTakenFromAll(const FriendVitGainOneKeySC& reply) {
    if (reply.friendId.empty()) return ShowPopup(m_leftGetPhyPowerCount < 1 ? "PHY_POWER_GET_COMPLETE" : "NONE_GET_AP");
    GetFriendsMsg();
}

void Self::OneKeySendListen() {
    if (m_myFriendsData.empty()) return ShowPopup("FRIENDS_NONE");
    HttpMgr::HttpCmdWaitingRequest(FriendVitGiveOneKeyCS{});
}
void Self::OneKeyGetListen() { HttpMgr::HttpCmdWaitingRequest(FriendVitGainOneKeyCS{}); }
void Self::SendFriendsNumListen() {
    if (m_myFriendsData.empty()) return ShowPopup("FRIENDS_NONE");
    m_pendingFavours = int(m_myFriendsData.size());
    for (const FriendData& one : m_myFriendsData)
        HttpMgr::HttpCmdWaitingRequest(FriendGiveCS{.friendId = one.friendId});
}
void Self::OnFavour() {
    if (--m_pendingFavours == 0) ShowPopup("FAVOURS_SENT");
}
void Self::OpenRulePanelListen() { XwTeamRuleWin::CreateWin("FRIENDS_RULE"); }

// ---- Finding friends

bool Self::IsFull() const {
    const bool isFull = int(m_myFriendsData.size()) >= GetMaxFriends();
    if (isFull) ShowPopup("FRIENDS_FULL");
    return isFull;
}
bool Self::HasSentRequestTo(PlayerId playerId) const {
    return std::ranges::count(m_sentRequests, playerId, &FriendMsg::friendId);
}

void Self::SearchFriendListen() {
    if (m_searchInput->GetText().empty()) return ShowPopup("INPUT_NAME_ID");
    HttpMgr::HttpCmdWaitingRequest(FindFriendCS{.findStr = m_searchInput->GetText()});
}
void Self::RefreshFriendListen() {
    m_searchInput->SetText("");
    HttpMgr::HttpCmdWaitingRequest(FindFriendCS{});
}
void Self::OnFound(const FindFriendSC& reply) {
    if (!GetObject().IsSelfActive()) return;  // a search in the chat that covers this window
    m_found->Fill<XwRecommendItem>("CityPrefab/Friends/RecommendItem", reply.friendList,
                                   [](XwRecommendItem& row, const FriendData& one) {
                                       if (one.friendInfo) row.SetPlayer(*one.friendInfo, one.offtime);
                                   });
    m_found->GetObject().GetAbove<KitScroll>()->ResetPosition();
    const bool isSearch = !m_searchInput->GetText().empty(), isEmpty = reply.friendList.empty();
    SetActive(m_nullFound, isEmpty && isSearch);
    SetActive(m_nobodyNew, isEmpty && !isSearch);
}
void Self::OnRequestSent(const ApplyFriendSC& reply) {
    if (!reply.sendMsg) return;
    m_sentRequests.push_back(*reply.sendMsg);
    for (const auto& row : m_found->GetObject().GetOfChildren<XwRecommendItem>())
        if (row->GetPlayerId() == reply.sendMsg->friendId) Destroy(row->GetObject());
    m_found->Layout();
    GetWaitRequestListen({.msgList = m_sentRequests});
}
void Self::GetWaitRequestListen(GetSendFriendMsgSC reply) {
    m_sentRequests = std::move(reply.msgList);
    m_waitRequestFriendGrid->Fill<XwWaitRequestItem>("CityPrefab/Friends/WaitRequestItem", m_sentRequests,
                                                     [](auto& row, const FriendMsg& one) { row.Show(one); });
    SetActive(m_nullWaitRequestState, m_sentRequests.empty());
}

// When requests to or by the player were answered or withdrawn.
void Self::OnRequestsChanged() {
    WaitReceiveFriend();
    if (IsActive(m_pages.at(SEARCH))) HttpMgr::HttpCmdRequest(GetSendFriendMsgCS{});
}
// When the player has done so, or the server doesn't know the request any more.
void Self::OnAnswered() {
    GetFriendsMsg();
    OnRequestsChanged();
}

UI_ROUTE(OPENUI_FRIENDS) {
    if (XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_VNFRIEND, true)) XwFriendListWindow::Create();
}
