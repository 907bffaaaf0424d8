// The page of the friend window about friends whom the player has invited to the game: the rewards for that, and the
// friends' levels. It shows the same codes as XwInviteRewardWin.
#pragma once
#include "Component.h"
#include "friends.h"
#include "invitations.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class KitToggle;
class XwInputWindow;

class XwUIInvitationPanel : public Component {
protected:
    void Created() override;
    void Enabled() override { Ask(); }

private:
    void Ask();
    void Show(const InvCodeSC& codes);
    void OnClickFriendGift() { OpenTab(0); }
    void OnClickFriendGrowUp() { OpenTab(1); }
    void OpenTab(size_t tab);

    size_t m_friendCount = 0;
    Refs<KitToggle> m_tabs;
    Refs<Object> m_pages;
    XW_TEMPLATE(XwUIInvitationPanel, Component, m_tabs, m_pages, OnClickFriendGift, OnClickFriendGrowUp)
};

// The rewards for entering a friend's code, and for friends who enter the player's code.
class XwUIInvitationFriend : public Component {
public:
    void F_Show(const InvCodeSC& codes);

protected:
    void Created() override;

private:
    void OnEntered();
    void OnClickEnter();
    void OnClickInvitation();

    InvCodeSC m_codes;
    Ref<XwInputWindow> m_input;
    Ref<KitGrid> m_rewards, m_gifts;
    Ref<KitSprite> m_enterBtn;
    Ref<KitProgress> m_slider;
    Ref<KitLabel> m_number, m_code;
    XW_TEMPLATE(XwUIInvitationFriend, Component, m_rewards, m_gifts, m_enterBtn, m_slider, m_number, m_code,
                OnClickEnter, OnClickInvitation)
};

// The reward for a certain number of friends.
class XwUIInvitationGift : public Component {
public:
    void Show(const InvReward& reward, int number);

private:
    void OnClick();

    InvReward m_reward;
    Ref<KitLabel> m_label;
    Ref<KitGrid> m_items;
    Ref<KitSprite> m_button;
    XW_TEMPLATE(XwUIInvitationGift, Component, m_label, m_items, m_button, OnClick)
};

// The dialog that sends the player's code to friends.
class XwUIInvitationFrame : public Component {
public:
    static void Create(const InvCodeSC& codes);

protected:
    void Created() override;

private:
    std::set<PlayerId> GetChosen() const;
    void OnFriends(const GetFriendListSC& reply);
    void OnClickAllSelect();
    void OnClickInvitation();
    void CloseWindow();

    InvCodeSC m_codes;
    std::vector<PlayerInfo> m_friends;  // in the order of the rows
    Ref<KitGrid> m_grid;
    Ref<KitToggle> m_all;
    Ref<Object> m_nobody;
    XW_TEMPLATE(XwUIInvitationFrame, Component, m_grid, m_all, m_nobody, OnClickAllSelect, OnClickInvitation,
                CloseWindow)
};

// The friends who have entered the code, and the levels at which each of them brings another reward.
class XwUIInvitationGrowUp : public Component {
public:
    void F_Show(const rec::List<Invs>& friends);

private:
    Ref<KitGrid> m_grid;
    Ref<Object> m_nobody;
    XW_TEMPLATE(XwUIInvitationGrowUp, Component, m_grid, m_nobody)
};

class XwUIInvitationGrowUpRow : public Component {
public:
    void Show(const Invs& one);

private:
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_level;
    Ref<KitProgress> m_slider;
    Refs<KitSprite> m_gifts;
    Refs<KitLabel> m_levels;
    XW_TEMPLATE(XwUIInvitationGrowUpRow, Component, m_icon, m_name, m_level, m_slider, m_gifts, m_levels)
};
