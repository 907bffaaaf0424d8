#include "XwArenaMgr.h"

#include "HttpMgr.h"
#include "OnReply.h"
#include "arena.h"

XW_EARLY(XwArenaMgr)

XwArenaMgr::XwArenaMgr() { OnReply(&XwArenaMgr::OnInfo, QUIET); }
void XwArenaMgr::OnInfo(const ArenaInfoSC& info) { m_ArenaData = {info.arenaScore, info.arenaLevel}; }

void XwArenaMgr::CloseHonorShop() { HttpMgr::HttpCmdRequest(ArenaInfoCS{}, true); }
