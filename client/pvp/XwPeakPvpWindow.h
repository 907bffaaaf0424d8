// The window of peak fights: live fights with three teams of three creatures each, best of three rounds.
#pragma once
#include "XwMatchRoom.h"

class XwPeakPvpWindow : public XwMatchRoom {
public:
    static void CreatWindow();
    void OnClickStartMatch() override;
    void OnClickTeam() override { EditTeam(0); }
    void OnClickRule() override;

protected:
    void Created() override;
    void ShowOwn() override;
    void ShowSearch(bool isOn) override;
    void FightOver() override;
    void Fight(const PVPGetBattleSC& fight) override;

private:
    using Places = std::vector<CreatureId>;  // IDs of nine creatures; 0 for a free place
    static Places GetPlaces();
    void Save(const Places& places);
    void EditTeam(int place);  // the team that includes this place, from 0
    void OnTeam(const std::string& team);
    void OnInfo(const PeakBattleSC& info);
    void OnClickUp() { Rotate(3); }
    void OnClickDown() { Rotate(6); }
    void Rotate(int places);

    int m_changeStyle = 0;  // first place of the team that is being edited
    Ref<Object> m_arrows;
    XW_TEMPLATE(XwPeakPvpWindow, XwMatchRoom, m_arrows, OnClickUp, OnClickDown)
};
