#include "Pending.h"
#include "XwActivityMgr.h"
#include "XwJdlsWindow.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwRealPvpWindow.h"
#include "XwUITeamPvpWindow.h"

// clang-format off
[[gnu::weak]] void XwActivityMgr::GoPveGame(const std::string&, int) { PENDING(); }
[[gnu::weak]] void XwRealPvpWindow::Create() { PENDING(); }
[[gnu::weak]] void XwPVPRoadMuseumWindow::Create() { PENDING(); }
[[gnu::weak]] void XwUITeamPvpWindow::OpenWindowReq() { PENDING(); }
[[gnu::weak]] void XwJdlsWindow::CreatWindow() { PENDING(); }
