// The friend window, with pages for friends, finding friends, friend requests and invitations.
#pragma once
#include "XwPersonRow.h"
#include "friends.h"

class KitGrid;
class KitInput;
class KitSprite;
class KitToggle;

class XwFriendListWindow : public Component {
public:
    static void Create();
    static void GetFriendsMsg();  // requests the list, for this window and for the red dot on the main screen
    static bool F_CheckHaveGive(const rec::List<FriendData>& friends, int gainCount);  // is there stamina to collect?
    static bool F_CheckHaveApply(const rec::List<FriendMsg>& applicants) { return !applicants.empty(); }

    static Ref<XwFriendListWindow> GetInstance() { return m_self; }
    bool IsFull() const;                                          // if so, tells the player
    bool HasSentRequestTo(PlayerId playerId) const;               // whether they have an open request by the player
    int m_leftGetPhyPowerCount = 0, m_leftSendPhyPowerCount = 0;  // left today

protected:
    void Created() override;

private:
    enum Tab { FRIENDS, SEARCH, APPLICANTS, INVITATION };
    void OpenTab(int tab);
    void ShowCounts();
    void ShowFriendList();
    void WaitReceiveFriend();

    void SetFriendSList(const GetFriendListSC& reply);
    void OnGiven(const FriendVitGiveSC& reply);
    void OnGivenToAll(const FriendVitGiveOneKeySC& reply);
    void OnTakenFromAll(const FriendVitGainOneKeySC& reply);
    void OnFound(const FindFriendSC& reply);
    void OnRequestSent(const ApplyFriendSC& reply);
    void GetWaitRequestListen(GetSendFriendMsgSC reply);
    void OnAnswered();
    void OnRequestsChanged();

    void OneKeySendListen();
    void OneKeyGetListen();
    void SendFriendsNumListen();
    void OnFavour();
    void OpenRulePanelListen();
    void SearchFriendListen();
    void RefreshFriendListen();

    static inline Ref<XwFriendListWindow> m_self;
    rec::List<FriendData> m_myFriendsData;
    std::vector<PlayerId> m_order;  // the friends in the order in which they are shown
    rec::List<FriendMsg> m_sentRequests;
    int m_pendingFavours = 0;  // requests without a reply

    Refs<KitToggle> m_tabs;
    Refs<Object> m_pages, m_redTips;
    Ref<Object> m_nullFriendState, m_nullFound, m_nobodyNew, m_nullWaitRequestState, m_nullWaitReceiveState;
    Ref<KitLabel> m_friendNum, m_leftPhyPowerLabel, m_GiveLabel;
    Ref<KitGrid> m_friends, m_found, m_waitRequestFriendGrid, m_waiReceiveFriendGrid;
    Ref<KitInput> m_searchInput;

    XW_TEMPLATE(XwFriendListWindow, Component, m_tabs, m_pages, m_redTips, m_nullFriendState, m_nullFound, m_nobodyNew,
                m_nullWaitRequestState, m_nullWaitReceiveState, m_friendNum, m_leftPhyPowerLabel, m_GiveLabel,
                m_friends, m_found, m_waitRequestFriendGrid, m_waiReceiveFriendGrid, m_searchInput, OpenTab,
                OneKeySendListen, OneKeyGetListen, SendFriendsNumListen, OpenRulePanelListen, SearchFriendListen,
                RefreshFriendListen)
};

class XwFriendItem : public XwPersonRow {
public:
    void Show(const FriendData& data);

private:
    void SendFriendPhyPower();
    void GetFriendPhyPower();
    void HandlePrivateFight();
    void HandlePrivateTalk();
    void CheckAlwaysListen();
    void DeleteFriends();

    FriendData m_friendData;
    Ref<KitSprite> m_sendPhyBtn, m_getPhyBtn, m_alwaysSee;
    XW_TEMPLATE(XwFriendItem, XwPersonRow, m_sendPhyBtn, m_getPhyBtn, m_alwaysSee, SendFriendPhyPower,
                GetFriendPhyPower, HandlePrivateFight, HandlePrivateTalk, CheckAlwaysListen, DeleteFriends)
};

class XwRecommendItem : public XwPersonRow {
    void AddFriends();
    XW_TEMPLATE(XwRecommendItem, XwPersonRow, AddFriends)
};

// An open friend request by the player; also the base class for one to the player.
class XwWaitRequestItem : public XwPersonRow {
public:
    void Show(const FriendMsg& message);

protected:
    int m_friendMsgId = 0;

private:
    void CancelFriends();
    XW_TEMPLATE(XwWaitRequestItem, XwPersonRow, CancelFriends)
};

class XwWaitReceiveItem : public XwWaitRequestItem {
    void ReceiveListen();
    void RefuseListen();
    XW_TEMPLATE(XwWaitReceiveItem, XwWaitRequestItem, ReceiveListen, RefuseListen)
};
