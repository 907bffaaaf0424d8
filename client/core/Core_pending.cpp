#include "BaseGameEntity.h"
#include "EntityMessageManager.h"
#include "Pending.h"
#include "StateMachine.h"
#include "XwAppManager.h"
#include "XwConfig.h"
#include "XwEventQueue.h"
#include "XwGOKillSelf.h"
#include "XwLocalization.h"
#include "XwMoveTowards.h"
#include "XwObjectPoolMgr.h"
#include "XwParabolaMove.h"
#include "XwServerTime.h"
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwStringUtils.h"
#include "XwSystemInfo.h"
#include "XwTagLayer.h"
#include "XwTimerMgr.h"
#include "XwUserAccount.h"
#include "XwUtils.h"

XW_COMPONENT(XwAppManager)
XW_COMPONENT(XwSoundMgr)
XW_COMPONENT(BaseGameEntity)
XW_COMPONENT(XwMoveTowards)
XW_COMPONENT(XwParabolaMove)
XW_COMPONENT(XwGOKillSelf)
XW_COMPONENT(XwGODelayDeactive)

// clang-format off
[[gnu::weak]] void XwAppManager::GobackToLoginWindow() { PENDING(); }
[[gnu::weak]] void XwAppManager::GobackToLoginWindowAndLogoutSDK() { PENDING(); }
[[gnu::weak]] void XwAppManager::CancelHeartBeat() { PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetLoginWindowSceneName() { return PENDING(); }
[[gnu::weak]] void XwAppManager::SetCameraViewportRect(const Ref<KitCamera>&) { PENDING(); }
[[gnu::weak]] void XwAppManager::SetCameraViewportRect(const Refs<KitCamera>&) { PENDING(); }
[[gnu::weak]] void XwAppManager::SetCameraViewportRect(const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetPrefabReviewAffix() { return PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetUISpriteNameAffix() { return PENDING(); }
[[gnu::weak]] void XwAppManager::SetBallTexForReview(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetDataPath() { return PENDING(); }
[[gnu::weak]] int XwAppManager::GetPlayGameTime() { return PENDING(); }
[[gnu::weak]] void XwAppManager::ReleaseUnusedMem() { PENDING(); }
[[gnu::weak]] void XwTimerMgr::StartTimer(XwTimerID, float, Callback<>, bool) { PENDING(); }
[[gnu::weak]] void XwTimerMgr::StopTimer(XwTimerID) { PENDING(); }
[[gnu::weak]] void XwServerTime::SetServerTime(int64_t) { PENDING(); }
[[gnu::weak]] int64_t XwServerTime::GetServerTime() { return PENDING(); }
[[gnu::weak]] DateTime XwServerTime::GetServerDateTime() { return PENDING(); }
[[gnu::weak]] DateTime XwServerTime::ToDateTime(int64_t) { return PENDING(); }
[[gnu::weak]] int64_t XwServerTime::ToEpochTime(DateTime) { return PENDING(); }
[[gnu::weak]] int XwEventQueue::Push(Callback<>) { return PENDING(); }
[[gnu::weak]] bool XwEventQueue::FinishToNext() { return PENDING(); }
[[gnu::weak]] std::string XwFileUtils::GetFilePath(std::string_view) { return PENDING(); }
[[gnu::weak]] std::optional<std::string> XwFileUtils::ReadFileBytes(std::string_view) { return PENDING(); }
[[gnu::weak]] std::string XwFileUtils::ReadXmlFile(std::string_view, bool) { return PENDING(); }
[[gnu::weak]] void XwFileUtils::DecryptTextData(std::string&) { PENDING(); }
[[gnu::weak]] std::vector<std::vector<std::string>> XwFileUtils::ReadCSVFile(std::string_view) { return PENDING(); }
[[gnu::weak]] ImagePtr XwFileUtils::CreateTextureFromFile(std::string_view, bool) { return PENDING(); }
[[gnu::weak]] bool XwFileUtils::IsTextureFileExist(std::string_view) { return PENDING(); }
[[gnu::weak]] bool XwFileUtils::ReadRecord(std::string_view, const rec::Type&, void*) { return PENDING(); }
[[gnu::weak]] int XwUtils::ParseInt(std::string_view) { return PENDING(); }
[[gnu::weak]] int64_t XwUtils::ParseLong(std::string_view) { return PENDING(); }
[[gnu::weak]] float XwUtils::ParseFloat(std::string_view) { return PENDING(); }
[[gnu::weak]] bool XwUtils::ParseBool(std::string_view) { return PENDING(); }
[[gnu::weak]] Vec2 XwUtils::ParseVector2(std::string_view) { return PENDING(); }
[[gnu::weak]] Vec3 XwUtils::ParseVector3(std::string_view) { return PENDING(); }
[[gnu::weak]] Vec3 XwUtils::ParseVector3(const PbVector3&) { return PENDING(); }
[[gnu::weak]] Vec3 XwUtils::GetScreenPos(const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Vec3 XwUtils::GetScreenPos(const Ref<KitCamera>&, Vec3) { return PENDING(); }
[[gnu::weak]] float XwUtils::GetScreenAspect() { return PENDING(); }
[[gnu::weak]] void XwUtils::SetBoxColliderUsable(const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] std::string XwUtils::GetMD5(std::string_view) { return PENDING(); }
[[gnu::weak]] int64_t XwUtils::GetDecompressedFileSize(const std::string&, const std::string&) { return PENDING(); }
[[gnu::weak]] bool XwStringUtils::IsNumeric(std::string_view) { return PENDING(); }
[[gnu::weak]] bool XwStringUtils::IsPositiveInt(std::string_view) { return PENDING(); }
[[gnu::weak]] bool XwStringUtils::IsNumericAndEn(std::string_view) { return PENDING(); }
[[gnu::weak]] bool XwStringUtils::IsQQ(std::string_view) { return PENDING(); }
[[gnu::weak]] bool XwStringUtils::IsEmail(std::string_view) { return PENDING(); }
[[gnu::weak]] double XwStringUtils::GetRealCurrencyVal(double) { return PENDING(); }
[[gnu::weak]] std::string XwStringUtils::CentReplaceToUsd(std::string) { return PENDING(); }
[[gnu::weak]] const std::string& XwSystemInfo::GetInfo() { return PENDING(); }
[[gnu::weak]] void XwLocalization::UpdateLanguage() { PENDING(); }
[[gnu::weak]] std::string XwUserAccount::GetAccountId() { return PENDING(); }
[[gnu::weak]] void XwUserAccount::SetAccountId(const std::string&) { PENDING(); }
[[gnu::weak]] std::string XwUserAccount::GetPassword() { return PENDING(); }
[[gnu::weak]] void XwUserAccount::SetPassword(const std::string&) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlayBgMsc(BgMusicType, bool) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlayBgMsc(const std::string&, bool) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::StopBgMusic() { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlayWeatherBgMsc(const std::string&) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::StopWeatherBgMusic() { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlayUiSeByAb(UISoundEffectType, bool) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlaySeByAb(const std::string&, bool) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlaySeByAbName(const std::string&) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::PlaySeByBigPackage(const std::string&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::StopSoundEffect() { PENDING(); }
[[gnu::weak]] void XwSoundMgr::StopUiSoundEffect() { PENDING(); }
[[gnu::weak]] void XwSoundMgr::SetMusicMute(bool) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::SetSoundMute(bool) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::SetMusicVolume(float) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::SetSoundVolume(float) { PENDING(); }
[[gnu::weak]] void XwSoundMgr::SetAudioPitch(float) { PENDING(); }
[[gnu::weak]] void BaseGameEntity::SetId() { PENDING(); }
[[gnu::weak]] Ref<BaseGameEntity> BaseGameEntity::GetEntityFromId(int64_t) { return PENDING(); }
[[gnu::weak]] void EntityMessageManager::SendMsg(int64_t, int64_t, int, std::any, float) { PENDING(); }
[[gnu::weak]] void XwObjectPoolMgr::SaveObject(ObjectPoolType, const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwObjectPoolMgr::SaveObject(ObjectPoolType, const Refs<Object>&) { PENDING(); }
[[gnu::weak]] Ref<Object> XwObjectPoolMgr::GetObject(ObjectPoolType, std::string_view) { return PENDING(); }
[[gnu::weak]] Refs<Object> XwObjectPoolMgr::GetObjectList(ObjectPoolType, int) { return PENDING(); }
[[gnu::weak]] void XwObjectPoolMgr::ClearPool(ObjectPoolType, int) { PENDING(); }
[[gnu::weak]] void XwObjectPoolMgr::ClearAllPool() { PENDING(); }
[[gnu::weak]] void XwObjectPoolMgr::CheckReachMax() { PENDING(); }
[[gnu::weak]] void XwMoveTowards::Create(const Ref<Object>&, float, float, Vec3, Finished) { PENDING(); }
[[gnu::weak]] void XwParabolaMove::Create(const Ref<Object>&, Vec3, Vec3, float, float) { PENDING(); }
[[gnu::weak]] void XwGOKillSelf::Create(const Ref<Object>&, float) { PENDING(); }
[[gnu::weak]] void XwGOKillSelf::Started() { PENDING(); }
[[gnu::weak]] void XwGOKillSelf::End() { PENDING(); }
[[gnu::weak]] void XwGODelayDeactive::Create(const Ref<Object>&, float) { PENDING(); }
[[gnu::weak]] void XwGODelayDeactive::Started() { PENDING(); }
[[gnu::weak]] void XwGODelayDeactive::End() { PENDING(); }
namespace ConfigTables {
[[gnu::weak]] void ReadAgain() { PENDING(); }
[[gnu::weak]] int GetVersion() { return 1; }
}
namespace Singletons {
[[gnu::weak]] void Forget() { PENDING(); }
[[gnu::weak]] void Made(std::function<void()>) {}
}
