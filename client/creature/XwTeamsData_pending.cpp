#include "XwTeamsData.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwTeamsData::SetTeams(const GetFormationsSC&) { PENDING(); }
[[gnu::weak]] void XwTeamsData::UpdateAllRealData() { PENDING(); }
