// The room of a fight among friends, which counts for nothing.
#pragma once
#include "XwRealPvpWindow.h"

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
    void Answer(int replyType);
    int m_opponentId = 0, m_fightId = 0;
    XW_TEMPLATE(XwPrivatePvpWindow, XwRealPvpWindow)
};
