// The window of live fights of one against one.
#pragma once
#include "XwMatchRoom.h"

class XwRealPvpWindow : public XwMatchRoom {
public:
    static void Create();
    void OnClickStartMatch() override;
    void OnClickTeam() override;
    void OnClickRule() override;

protected:
    void Created() override;
    void ShowOwn() override;
    void FightOver() override;

private:
    static void RequestInfo();
    void OnInfo(const PVPBattleSC& info);
    XW_TEMPLATE(XwRealPvpWindow, XwMatchRoom)
};
