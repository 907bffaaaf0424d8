// The player's titles and badges; they are pages of his own window.
#pragma once
#include "XwSystemSettingWindow.h"

struct XwFunCollectWin {
    static void CreateWinByCharacter() { XwSystemSettingWindow::CreateCharacterPanel(); }
    static void CreateWinFirstBadge() { XwSystemSettingWindow::CreateBadgerPanel(); }
};
