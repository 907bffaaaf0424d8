#include "XwPersonRow.h"

#include "PlayerInfoPanel.h"
#include "WindowKit.h"
#include "player_account.h"

XW_COMPONENT(XwPersonRow)

std::string XwPersonRow::GetTimeState(int seconds) {
    constexpr int MINUTE = 60, HOUR = 3600, DAY = 86400;
    if (seconds == 0) return Text("ONLINE");
    if (seconds >= DAY) return Text("OUTLINE") + std::to_string(seconds / DAY) + Text("DAY");
    if (seconds >= HOUR) return Text("OUTLINE") + std::to_string(seconds / HOUR) + Text("HOUR");
    return Text("OUTLINE") + std::to_string(std::max(1, seconds / MINUTE)) + Text("MINUTE");
}

void XwPersonRow::SetPlayer(const PlayerInfo& player, int secondsOffline) {
    m_playerId = player.id;
    XwCommon::ShowPortrait(m_portrait, player);
    m_nameLabel->SetMarkup(false);
    m_nameLabel->SetText(player.name);
    m_lvLabel->SetText(Text("LEVEL", player.lv) + (player.vipLv ? "  " + Text("VIP_LV", player.vipLv) : ""));
    m_fightLabel->SetText(std::to_string(player.fightingCapacity));
    SetActive(m_timeStateLabel, secondsOffline != UNKNOWN);
    m_timeStateLabel->SetText(GetTimeState(secondsOffline));
    m_timeStateLabel->SetColor(Color::Rgb(secondsOffline == 0 ? 0x347830 : 0x8c6c5c));
}

void XwPersonRow::SendIdGetInfo() { PlayerInfoPanel::Look(m_playerId); }
