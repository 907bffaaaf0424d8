#include "Pending.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwPlayer.h"
#include "battle_common.h"

// clang-format off
[[gnu::weak]] int XwPlayer::GetId() const { return PENDING(); }
[[gnu::weak]] std::string XwPlayer::GetPortrait() const { return PENDING(); }
[[gnu::weak]] protocol::PlayerInfoVerify XwPlayer::CreatePlayerInfoVerify() const { return PENDING(); }
[[gnu::weak]] void XwPlayer::SetPlayerData(const protocol::PlayerSC&) { PENDING(); }
[[gnu::weak]] void XwPlayer::UpdatePlayerData(const std::vector<protocol::ItemMsg>&) { PENDING(); }
[[gnu::weak]] void XwPlayer::SetVipInfo(const GetVipInfoSC&) { PENDING(); }
[[gnu::weak]] void XwPlayer::SetVipInfo(const protocol::PrepaidSC&) { PENDING(); }
[[gnu::weak]] void XwPlayer::SetGuildInfo(const protocol::AllianceInfo&) { PENDING(); }
[[gnu::weak]] void XwPlayer::SetLv(int) { PENDING(); }
[[gnu::weak]] void XwPlayer::LevelUp(int) { PENDING(); }
[[gnu::weak]] void XwPlayer::SetAp(int) { PENDING(); }
[[gnu::weak]] void XwPlayer::AddAp(int) { PENDING(); }
[[gnu::weak]] bool XwFunctionOpen::IsCheckFunctionOpen(int, bool) const { return PENDING(); }
[[gnu::weak]] bool XwFunctionOpen::IsCharacterBtnsOpen(int) const { return PENDING(); }
[[gnu::weak]] bool XwFunctionOpen::IsSystemActive(int) const { return PENDING(); }
[[gnu::weak]] void XwFunctionOpen::GetIsOpenParam(const protocol::GetModuleInfoSC&) { PENDING(); }
[[gnu::weak]] void XwFunctionOpen::StartFunctionOpen(const protocol::OpenModuleSC&) { PENDING(); }
[[gnu::weak]] bool XwFunctionOpenDataMgr::IsFuncOpen(int) { return PENDING(); }
[[gnu::weak]] int XwFunctionOpenDataMgr::GetOpenFunctionLv(int) { return PENDING(); }
