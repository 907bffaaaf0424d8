// The room for a friendly fight, which doesn't count.
#pragma once
#include "XwRealPvpWindow.h"
#include "friend_fights.h"

class XwPrivatePvpWindow : public XwRealPvpWindow {
public:
    static void Create(const FriendFightMsg& fight);
    void OnClickStartMatch() override;
    void OnClickCancelMatch() override;
    void OnClickRule() override;

protected:
    void Created() override;
    void Fight(const PVPGetBattleSC& fight) override;
    void FightOver() override;

private:
    void OnStates(const FriendFightStatusSC& states);
    void OnClickCloseButton();
    FriendFightMsg m_fight;
    XW_TEMPLATE(XwPrivatePvpWindow, XwRealPvpWindow, OnClickCloseButton)
};
