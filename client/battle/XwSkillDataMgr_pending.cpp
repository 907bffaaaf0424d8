#include "Pending.h"
#include "XwSkillDataMgr.h"

// clang-format off
[[gnu::weak]] SkillPtr XwSkillDataMgr::CreateSkillInfo(int) { return PENDING(); }
[[gnu::weak]] const XwLocalActiveSkillInfo* XwSkillDataMgr::GetActiveSkillInfoByMachine(int) { return PENDING(); }
[[gnu::weak]] const XwCharacterProfSkillInfo* XwSkillDataMgr::GetProfSkillInfo(int) { return PENDING(); }
[[gnu::weak]] int XwSkillDataMgr::GetSkillLv(int, const Card&) { return PENDING(); }
[[gnu::weak]] std::string XwSkillDataMgr::GetSkillDesc(const XwLocalActiveSkillInfo&, int) { return PENDING(); }
[[gnu::weak]] const XwLocalSkillUpgradeValue* XwSkillDataMgr::GetSkillUpgradeValue(int) { return PENDING(); }
[[gnu::weak]] const XwLocalCombineSkillInfo* XwSkillDataMgr::GetCombineSkillInfo(int) { return PENDING(); }
[[gnu::weak]] const XwLocalCombineSkillInfo* XwSkillDataMgr::GetCombineSkillInfoByGroupId(int) { return PENDING(); }
[[gnu::weak]] const XwLocalActiveSkillInfo* XwSkillDataMgr::GetCsActiveSkillInfo(int) { return PENDING(); }
[[gnu::weak]] std::string XwSkillDataMgr::GetCombinationSkillIcon(int) { return PENDING(); }
[[gnu::weak]] const XwLocalZMoveInfo* XwSkillDataMgr::GetZSkillInfo(int, int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalZMoveInfo*> XwSkillDataMgr::GetZSkillListById(int) { return PENDING(); }
[[gnu::weak]] const XwLocalBuffInfo* XwSkillDataMgr::GetBuffInfo(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalBuffInfo*> XwSkillDataMgr::GetBuffInfoList(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillDataMgr::IsSkillNotSupportInRealPvp(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillDataMgr::IsSkillNotSupportInGuildWar(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillDataMgr::IsBuffNotSupportInGuildWar(int) { return PENDING(); }
