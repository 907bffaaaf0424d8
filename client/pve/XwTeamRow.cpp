#include "XwTeamRow.h"

#include "WindowKit.h"
#include "team_party.h"

XW_COMPONENT(XwTeamRow)

XwTeamRow& XwTeamRow::Show(const TeamPlayer& player, const std::string& info) {
    XwCommon::ShowPortrait(Icon, player.icon);
    LbName->SetText(player.name);
    LbLevel->SetText(Text("LEVEL", player.level));
    LbInfo->SetText(info);
    SetActive(AgreenBtn, false);
    SetActive(RefuseBtn, false);
    return *this;
}

XwTeamRow& XwTeamRow::Yes(const char* text, Press press) {
    SetActive(AgreenBtn, true);
    m_yes = std::move(press);
    XwCommon::SetButtonState(AgreenBtn, m_yes ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY, Text(text));
    KitButton::SetUIButtonUsable(AgreenBtn->GetObject(), bool(m_yes));
    return *this;
}
XwTeamRow& XwTeamRow::No(const char* text, Press press) {
    SetActive(RefuseBtn, true);
    m_no = std::move(press);
    XwCommon::SetButtonState(RefuseBtn, XwCommon::BTN_STATE_CANCEL, Text(text));
    return *this;
}
