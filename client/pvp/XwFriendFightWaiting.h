// Shown while the player waits for the answer to an invitation to a friendly fight.
#pragma once
#include "Component.h"
#include "friend_fights.h"

class KitLabel;

class XwFriendFightWaiting : public Component {
public:
    static void Create(const FriendFightMsg& fight);  // replaces the previous one
    static void CloseWindow();

private:
    void TimeGo();
    void OnCancel();

    static inline Ref<XwFriendFightWaiting> m_self;
    FriendFightMsg m_fight;
    int m_left = 0;  // seconds
    Ref<KitLabel> m_time;
    XW_TEMPLATE(XwFriendFightWaiting, Component, m_time, OnCancel)
};
