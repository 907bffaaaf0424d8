#include "CombatPlatformChat.h"

#include "XwLoginWindow.h"

std::string CombatPlatformChat::GetServerName(int serverId) {
    const std::string name = XwLoginWindow::GetSeverNameById(serverId);
    return name.substr(0, name.find('-'));
}
