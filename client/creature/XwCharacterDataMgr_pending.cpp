#include "Pending.h"
#include "XwCharacterDataMgr.h"
#include "XwFetterWin.h"

// clang-format off
[[gnu::weak]] void XwCharacterDataMgr::SetPbCharacterList(const std::vector<protocol::Card>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::UpdatePbCharacterList(const protocol::Card&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::UpdateCardByFetter(const std::vector<protocol::Card>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::ProcessCharacterSummonList() { PENDING(); }
[[gnu::weak]] void XwFetterWin::CreateWin() { PENDING(); }
