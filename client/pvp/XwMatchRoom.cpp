#include "XwMatchRoom.h"

#include "WindowKit.h"
#include "formations.h"

XW_COMPONENT(XwMatchRoom)

void XwMatchRoom::Created() {
    XwMatchWindow::Created();
    OnReply(GetFormationsSC::MESSAGE, &XwMatchRoom::ShowOwn);
    m_opponent->Clear();
}

void XwMatchRoom::ShowSearch(bool isOn) {
    SetActive(m_search, isOn);
    SetActive(m_idle, !isOn);
    SetActive(m_versus, false);
}
void XwMatchRoom::ShowSeconds(int seconds) {
    m_searchTime->SetText(Text(m_isRoom ? "ROOM_TIME_COUNT" : "MATCH_TIME_COUNT", Format("{0:d2}", seconds / 60),
                               Format("{0:d2}", seconds % 60)));
}

void XwMatchRoom::Present(const PVPGetBattleSC& fight) {
    SetActive(m_idle, false);
    SetActive(m_versus, true);
    if (const PVPPlayer* opponent = XwMatchSide::FindOpponent(fight.teams)) m_opponent->Show(*opponent);
}
void XwMatchRoom::OnExit(const PVPRingExitSC& exit) {
    constexpr int SHOWN_OUT = 3;  // other servers may send other values
    if (exit.op == SHOWN_OUT) XwPopupWindow::ShowPopupWindow(Text("RING_SHOWN_OUT"));
    Close();
}
void XwMatchRoom::FightOver() { m_opponent->Clear(); }
