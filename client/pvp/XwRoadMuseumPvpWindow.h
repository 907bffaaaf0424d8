// The window that searches for opponents in today's yard of the road museum.
#pragma once
#include "XwMatchRoom.h"

class XwRoadMuseumPvpWindow : public XwMatchRoom {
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
    XW_TEMPLATE(XwRoadMuseumPvpWindow, XwMatchRoom)
};
