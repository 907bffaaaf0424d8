#include "GameTimeMgr.h"
#include "GridManager.h"
#include "KitWidgets.h"
#include "Pending.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "PixelSceneUtils.h"
#include "VnMapDataMgr.h"
#include "XwMapWindow.h"
#include "XwMiniMapMgr.h"
#include "XwNavMeshTipPanel.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwShowControllerBase.h"
#include "XwShowNameController.h"
#include "XwShowPlayerDialog.h"
#include "XwShowPlayerInfo.h"
#include "XwShowTitleBarController.h"
#include "XwTopDialog.h"
#include "XwTransmitInfo.h"
#include "XwTransmitPoint.h"
#include "XwTransmitTips.h"

// clang-format off
[[gnu::weak]] XwSceneDataMgr::XwSceneDataMgr() {}
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneDataMgr::GetAreaInfo(const std::string&) { return PENDING(); }
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneDataMgr::GetCheckPointInfo(const std::string&) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetAreaInfoId(const std::string&) { return PENDING(); }
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneDataMgr::GetCurrentAreaInfo() { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::IsCurAreaType(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::IsCurScene(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetAreaType(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::CheckAreaTypeIfTown(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::CheckAreaTypeIfSociaty(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::CheckCheckPointInScene(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::IsExistSpePet(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetSpePetTipsShowDir(int) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalVNWorldInfo>& XwSceneDataMgr::GetVnWorldList() { static const std::remove_cvref_t<const rec::List<XwLocalVNWorldInfo>&> none{}; PENDING(); return none; }
[[gnu::weak]] const rec::List<XwLocalVNAreaInfo>& XwSceneDataMgr::GetAllCheckPointInfo() { static const std::remove_cvref_t<const rec::List<XwLocalVNAreaInfo>&> none{}; PENDING(); return none; }
[[gnu::weak]] std::vector<const XwLocalVNAreaInfo*> XwSceneDataMgr::GetVnAreaList(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalVNAreaInfo*> XwSceneDataMgr::GetCurrentMapCheckPointList() { return PENDING(); }
[[gnu::weak]] std::vector<std::string> XwSceneDataMgr::GetAllAreasByMainAreaId(int) { return PENDING(); }
[[gnu::weak]] std::vector<std::string> XwSceneDataMgr::GetMapResNameByMapIdList(const std::vector<std::string>&) { return PENDING(); }
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneDataMgr::GetSceneManCheckPoint(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetAtlasRewardId() { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::IsCurrSceneHideGrasses() { return PENDING(); }
[[gnu::weak]] const XwLocalUnLockCondition* XwSceneDataMgr::GetUnLockCondition(int) { return PENDING(); }
[[gnu::weak]] const XwLocalUnLockCondition* XwSceneDataMgr::IsContentCondition(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::ContentConditionForCheckPointId(int, const XwLocalVNAreaInfo*) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::GetLockPoint(int, const XwLocalVNAreaInfo*) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::ShowLockConditionTips(const XwLocalVNAreaInfo&) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::ShowLockConditionForCheckPoint(int) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalNpc>& XwSceneDataMgr::GetAllLocalNpcInfo() { static const std::remove_cvref_t<const rec::List<XwLocalNpc>&> none{}; PENDING(); return none; }
[[gnu::weak]] const XwLocalNpc* XwSceneDataMgr::GetNpcInfo(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalNpc*> XwSceneDataMgr::GetSceneNpcInfo(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalNpc*> XwSceneDataMgr::GetCheckPointNpcInfo(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalNpc*> XwSceneDataMgr::GetChapterNpcList(int) { return PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::SortNpc(std::vector<const XwLocalNpc*>&) { PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::IsInNpcList(int) { return PENDING(); }
[[gnu::weak]] const rec::List<int32_t>* XwSceneDataMgr::GetNpcPetList(int) { return PENDING(); }
[[gnu::weak]] const XwLocalAreaPortal::AreaPortal* XwSceneDataMgr::GetAreaPortalInfo(const std::string&) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalAreaPortal::AreaPortal>* XwSceneDataMgr::GetAreaPortalList(int) { return PENDING(); }
[[gnu::weak]] const XwLocalAreaPortal::AreaPortal* XwSceneDataMgr::GetPortalByName(int, const std::string&) { return PENDING(); }
[[gnu::weak]] std::string XwSceneDataMgr::GetTargetPortalNameByEnterPortal(int, const std::string&) { return PENDING(); }
[[gnu::weak]] const XwLocalVNAreaRewardInfo* XwSceneDataMgr::GetAreaRewardInfo(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetDexReward(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetMaxDexCount() { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetMaxDexReward() { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalAppearPet>& XwSceneDataMgr::GetAllAppearPetList() { static const std::remove_cvref_t<const rec::List<XwLocalAppearPet>&> none{}; PENDING(); return none; }
[[gnu::weak]] std::vector<const XwLocalAppearPet*> XwSceneDataMgr::GetPetAppearData(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalAppearPet*> XwSceneDataMgr::GetAreaAppearPetList() { return PENDING(); }
[[gnu::weak]] const XwLocalAppearPet* XwSceneDataMgr::GetAppearSpecialPet(int) { return PENDING(); }
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneDataMgr::GetEnemyAppearArea(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetEnemyGrassId(int) { return PENDING(); }
[[gnu::weak]] std::string XwSceneDataMgr::GetPetAppearTime(const std::vector<int>&) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwSceneDataMgr::GetSafariAllMythical() { return PENDING(); }
[[gnu::weak]] const XwLocalWeatherAppearWeight* XwSceneDataMgr::GetAppearWeightById(int) { return PENDING(); }
[[gnu::weak]] const XwLocalVnGrassInfo* XwSceneDataMgr::GetGrassInfo(int) { return PENDING(); }
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneDataMgr::GetCheckPointInfoByGrassId(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwSceneDataMgr::GetLocalPetBreakEnemyList() { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetPetInBreakUnLockNeedLv(int) { return PENDING(); }
[[gnu::weak]] const XwLocalPetBreakRewardLitInfo* XwSceneDataMgr::GetVorlBreakChipMaxInfo() { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalPetHunterInfo>& XwSceneDataMgr::GetPetHunterList() { static const std::remove_cvref_t<const rec::List<XwLocalPetHunterInfo>&> none{}; PENDING(); return none; }
[[gnu::weak]] const XwLocalBarrierInfo* XwSceneDataMgr::GetBarrierInfo(int) { return PENDING(); }
[[gnu::weak]] const XwLocalBarrierInfo* XwSceneDataMgr::GetSurfingBarrierInfo(int) { return PENDING(); }
[[gnu::weak]] std::string XwSceneDataMgr::IsBarrierCanUnlocked(int) { return PENDING(); }
[[gnu::weak]] std::string XwSceneDataMgr::IsBarrierCanUnlocked(const XwLocalBarrierInfo&, bool) { return PENDING(); }
[[gnu::weak]] std::string XwSceneDataMgr::IsSurfingUnlocked(int) { return PENDING(); }
[[gnu::weak]] std::string XwSceneDataMgr::IsCurrAreaSurfingUnlocked() { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetTreasureOneKeyCost(int) { return PENDING(); }
[[gnu::weak]] const XwLocalTreasureCntx::EventInfo* XwSceneDataMgr::GetTreasureEventInfo(int) { return PENDING(); }
[[gnu::weak]] int XwSceneDataMgr::GetMapIdByTreasurePoint(int) { return PENDING(); }
[[gnu::weak]] const XwLocalPickItemInfo* XwSceneDataMgr::GetScenePickItemInfo(int) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalCreateRole>& XwSceneDataMgr::GetLocalCreateRoleList() { static const std::remove_cvref_t<const rec::List<XwLocalCreateRole>&> none{}; PENDING(); return none; }
[[gnu::weak]] const XwGameTime& XwSceneDataMgr::GetGameTime() { static const std::remove_cvref_t<const XwGameTime&> none{}; PENDING(); return none; }
[[gnu::weak]] void XwSceneDataMgr::SendInfo(const SceneSC&) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::HomeLandSwitchMap(const HomelandEnterSceneSC&) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::GetAreaRewardList(const std::string&) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::GetRecordSceneIdList(const std::string&) { PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::CheckReceiveAreaReward(int) const { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::CheckRecordScene(int) const { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::IsBarrierUnlock(int) const { return PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::AddUnlockBarrier(int) { PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::IsInMythicalAppearList(int) const { return PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::ClearState() { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::SendTransmitMessage(int, Vec3, int) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::TransmitToTargetForSceneId(int) { PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::TransmitToTargetScene(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::TransmitToArea(int) { return PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::TransmitNearByTown() { PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::SeekTransmitPos(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneDataMgr::SeekTransmitPos(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::SendHomeLandTransmitMessage(int, int, int, Vec3) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::SendVisitNpcMessage(int, bool) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::ShowTransmit() { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::SetTransmitTipsShow() { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::CheckNoLongerDisplay(bool) { PENDING(); }
[[gnu::weak]] void XwSceneDataMgr::SetIsJoystick(bool) { PENDING(); }
XW_COMPONENT(XwSceneMgr)
[[gnu::weak]] const XwLocalVNAreaInfo* XwSceneMgr::GetAreaInfo() { return PENDING(); }
[[gnu::weak]] void XwSceneMgr::SetCheckInfo(int) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::PlayCurrentSceneBgmRes(bool, bool) { PENDING(); }
[[gnu::weak]] bool XwSceneMgr::PlayerResetPos(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::PlayTransferEff() { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::CheckContainCheckPoint(int) const { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::CheckPointIsJoin(int) const { return PENDING(); }
[[gnu::weak]] std::string XwSceneMgr::GetTransmitName(int) { return PENDING(); }
[[gnu::weak]] const XwLocalAreaPortal::AreaPortal* XwSceneMgr::GetAreaPortalInfo(const std::string&) { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::SeekTransmitPos(int) { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::SeekTransmitPos(const std::string&) { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::SeekTransmit(const XwLocalVNAreaInfo&) { return PENDING(); }
[[gnu::weak]] bool XwSceneMgr::SeekTransmit(int) { return PENDING(); }
[[gnu::weak]] void XwSceneMgr::UpdateOtherPlayerInfo(const rec::List<PlayerPosInfo>&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::UpdatePlayerShowInfo(const rec::List<PlayerSceneInfo>&) { PENDING(); }
[[gnu::weak]] Ref<XwOtherPlayerController> XwSceneMgr::GetControllerById(int) const { return PENDING(); }
[[gnu::weak]] Ref<XwOtherPlayerController> XwSceneMgr::GetTeamMeberById(int) const { return PENDING(); }
[[gnu::weak]] Ref<XwOtherPlayerController> XwSceneMgr::CreateAddTeamMeber(const Ref<XwPlayerControllerBase>&, int) { return PENDING(); }
[[gnu::weak]] Ref<XwOtherPlayerController> XwSceneMgr::MoveMemberToSceneList(int) { return PENDING(); }
[[gnu::weak]] void XwSceneMgr::DeleSceneControllById(int) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::ChangeOtherPlayerAvatar(int, const std::string&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::ChangePlayerShowName(const ResetNameSC&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::ChangeOtherFollowPet(const ChangeFollowingPetSC&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::ChangePlayerTitle() { PENDING(); }
[[gnu::weak]] const std::vector<std::shared_ptr<XwSceneNpcInfo>>& XwSceneMgr::GetAllNpcSceneInfo() const { static const std::remove_cvref_t<const std::vector<std::shared_ptr<XwSceneNpcInfo>>&> none{}; PENDING(); return none; }
[[gnu::weak]] Ref<XwNpcControllerBase> XwSceneMgr::GetNpcController(int) const { return PENDING(); }
[[gnu::weak]] XwSceneNpcInfo* XwSceneMgr::GetSceneNpcInfo(const Ref<Object>&) const { return PENDING(); }
[[gnu::weak]] XwSceneNpcInfo* XwSceneMgr::GetSceneNpcInfo(int) const { return PENDING(); }
[[gnu::weak]] void XwSceneMgr::ShowOrHideSceneNpc(int, bool) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::FastSkillNpcData(int) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::UpdateEnemyList(const std::vector<Enemy>&, bool, bool) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::RemoveEnemy(const std::vector<Enemy>&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::AddGulidWarWaEnemy(const rec::List<Enemy>&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::RemoveGulidWarEnemy() { PENDING(); }
[[gnu::weak]] Ref<XwEnemyController> XwSceneMgr::GetEnemyById(int) const { return PENDING(); }
[[gnu::weak]] Ref<XwEnemyController> XwSceneMgr::GetGulidEnemyById(int) const { return PENDING(); }
[[gnu::weak]] void XwSceneMgr::CreateStatue(const rec::List<StatueInfo>&) { PENDING(); }
[[gnu::weak]] int XwSceneMgr::GetPickUpItemId(const Ref<Object>&) const { return PENDING(); }
[[gnu::weak]] void XwSceneMgr::RemovePickUpItem(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwSceneMgr::ClearAllObjects() { PENDING(); }
[[gnu::weak]] void XwSceneMgr::Created() { PENDING(); }
[[gnu::weak]] void XwSceneMgr::Enabled() { PENDING(); }
[[gnu::weak]] void XwSceneMgr::Started() { PENDING(); }
[[gnu::weak]] void XwSceneMgr::Destroyed() { PENDING(); }
[[gnu::weak]] void PixelSceneDataMgr::SwitchMap(int, const std::string&) { PENDING(); }
[[gnu::weak]] void PixelSceneDataMgr::SetCurrEnterMapData(std::shared_ptr<PixelMapContext>) { PENDING(); }
[[gnu::weak]] std::shared_ptr<PixelMapContext> PixelSceneDataMgr::LoadPixelMapData(const std::string&) { return PENDING(); }
[[gnu::weak]] std::string PixelSceneDataMgr::GetRealMapName(const std::string&) { return PENDING(); }
[[gnu::weak]] std::shared_ptr<PixelMapContext> PixelSceneDataMgr::GetMapDataById(int) const { return PENDING(); }
[[gnu::weak]] int PixelSceneDataMgr::GetCurrMapMaxRow() const { return PENDING(); }
[[gnu::weak]] int PixelSceneDataMgr::GetCurrMapMaxCol() const { return PENDING(); }
[[gnu::weak]] bool PixelSceneDataMgr::IsCurrTileValid(int, int) const { return PENDING(); }
[[gnu::weak]] PixelMapTileBaseInfo PixelSceneDataMgr::GetCurrMapWalkableTileInfo(int, int) const { return PENDING(); }
[[gnu::weak]] bool PixelSceneDataMgr::IsCurrTileWalkable(int, int, AStarIgnoreType, const Ref<XwCharacterControllerBase>&, WalkableType, bool) const { return PENDING(); }
[[gnu::weak]] bool PixelSceneDataMgr::IsWaterTile(int, int) const { return PENDING(); }
[[gnu::weak]] bool PixelSceneDataMgr::IsSurfingPointTile(int, int) const { return PENDING(); }
[[gnu::weak]] PXDirection PixelSceneDataMgr::GetTileJumpingDiretion(int, int) const { return PENDING(); }
[[gnu::weak]] void PixelSceneDataMgr::SetMapGridState(int, int, WalkableType) { PENDING(); }
[[gnu::weak]] void PixelSceneDataMgr::SetMapGridState(Vec3, WalkableType) { PENDING(); }
[[gnu::weak]] TilePos PixelSceneDataMgr::GetNextRowColByDirection(int, int, PXDirection) { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetTilePosition(int, int, float) { return PENDING(); }
[[gnu::weak]] TilePos PixelSceneDataMgr::GetTileRowCol(Vec3) { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetObjectPosition(const PixelMapObjectInfo&, bool, float) { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetPortalBornPoint(const std::string&) const { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetTargetScenePortalPoint(int, const std::string&) { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetTargetBornPoint(int) { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetTargetSceneBornPoint(int) { return PENDING(); }
[[gnu::weak]] const PixelMapObjectInfo* PixelSceneDataMgr::GetBornPoint() const { return PENDING(); }
[[gnu::weak]] Vec3 PixelSceneDataMgr::GetBornPointPos() const { return PENDING(); }
[[gnu::weak]] std::string PixelSceneDataMgr::GetPortalName(const PixelMapObjectInfo&) { return PENDING(); }
[[gnu::weak]] const PixelMapObjectInfo* PixelSceneDataMgr::GetCurrMapPortalInfo(const std::string&, bool) const { return PENDING(); }
[[gnu::weak]] TilePos PixelSceneDataMgr::GetPortalPos(const std::string&) const { return PENDING(); }
[[gnu::weak]] const PixelMapObjectInfo* PixelSceneDataMgr::GetCameraPoint() const { return PENDING(); }
[[gnu::weak]] TilePos PixelSceneDataMgr::GetCameraPoint(int, int) const { return PENDING(); }
[[gnu::weak]] PixelMapTileBaseInfo PixelSceneDataMgr::GetCameraBorderTopLeft() const { return PENDING(); }
[[gnu::weak]] PixelMapTileBaseInfo PixelSceneDataMgr::GetCameraBorderBottomRight() const { return PENDING(); }
[[gnu::weak]] const PixelMapObjectInfo* PixelSceneDataMgr::GetGrassMapInfo(int) const { return PENDING(); }
[[gnu::weak]] const PixelMapObjectInfo* PixelSceneDataMgr::GetTreaureAreaMapInfo(int) const { return PENDING(); }
[[gnu::weak]] const PixelMapObjectInfo* PixelSceneDataMgr::GetCurrTreasurePointInfo(int) const { return PENDING(); }
[[gnu::weak]] XwSceneNpcInfo* PixelSceneDataMgr::GetSceneNpcInfo(int) const { return PENDING(); }
XW_COMPONENT(PixelSceneMgr)
[[gnu::weak]] Ref<Object> PixelSceneMgr::GetMapGo() const { return PENDING(); }
[[gnu::weak]] const std::vector<std::shared_ptr<XwSceneNpcInfo>>& PixelSceneMgr::GetNpcList(const std::string&) const { static const std::remove_cvref_t<const std::vector<std::shared_ptr<XwSceneNpcInfo>>&> none{}; PENDING(); return none; }
[[gnu::weak]] XwSceneNpcInfo* PixelSceneMgr::GetSceneNpcInfo(int) const { return PENDING(); }
[[gnu::weak]] Ref<Object> PixelSceneMgr::GetGatherItemGo(const std::string&, int) const { return PENDING(); }
[[gnu::weak]] const rec::List<PixelMapObjectInfo>& PixelSceneMgr::F_GetGridModeByMapId(const std::string&) const { static const std::remove_cvref_t<const rec::List<PixelMapObjectInfo>&> none{}; PENDING(); return none; }
[[gnu::weak]] void PixelSceneMgr::ActiveGatherItemByMainTask() { PENDING(); }
[[gnu::weak]] void PixelSceneMgr::ActiveNightItemByMainTask(bool) { PENDING(); }
[[gnu::weak]] void PixelSceneMgr::UpdataTreasureCollider() { PENDING(); }
[[gnu::weak]] void PixelSceneMgr::CreateTrigGrassEff(Vec3) { PENDING(); }
[[gnu::weak]] void PixelSceneMgr::ProcessMoveSpeedByFrame() { PENDING(); }
[[gnu::weak]] void PixelSceneMgr::Created() { PENDING(); }
[[gnu::weak]] void PixelSceneMgr::Destroyed() { PENDING(); }
[[gnu::weak]] PXDirection PixelSceneUtils::GetFaceToFaceDirection(Vec3, Vec3) { return PENDING(); }
[[gnu::weak]] PXDirection PixelSceneUtils::GetFaceToFaceDirection(TilePos, TilePos) { return PENDING(); }
[[gnu::weak]] PXDirection PixelSceneUtils::GetPointToPointDirection(TilePos, TilePos) { return PENDING(); }
[[gnu::weak]] std::vector<NodeItem> GridManager::FindPathByIndex(int, int, int, int, PixelSceneDataMgr::AStarIgnoreType, const Ref<XwCharacterControllerBase>&) { return PENDING(); }
XW_COMPONENT(GameTimeMgr)
[[gnu::weak]] Color GameTimeMgr::GetColorByTime() const { return PENDING(); }
[[gnu::weak]] int GameTimeMgr::GetWeatherIdInArea(int) const { return PENDING(); }
[[gnu::weak]] void GameTimeMgr::SetGameTime(const GetGameTimeSC&) { PENDING(); }
[[gnu::weak]] void GameTimeMgr::SetCurrentWeather(const rec::List<Weather>&) { PENDING(); }
[[gnu::weak]] void GameTimeMgr::HandleSwitchSceneDayNight(const std::string&) { PENDING(); }
[[gnu::weak]] void GameTimeMgr::Update() { PENDING(); }
[[gnu::weak]] std::vector<const XwLocalAppearPet*> VnMapDataMgr::GetMainPlayCollistionAppearPet(int) { return PENDING(); }
[[gnu::weak]] rec::List<IncensePet> VnMapDataMgr::GetMainPlayerCollistionGrassPetList(int) { return PENDING(); }
XW_COMPONENT(XwShowControllerBase)
[[gnu::weak]] void XwShowControllerBase::LateUpdate() { PENDING(); }
XW_COMPONENT(XwShowNameController)
[[gnu::weak]] Ref<XwShowNameController> XwShowNameController::ShowPlayerName(const std::string&, const Ref<Object>&, int, bool, int) { return PENDING(); }
[[gnu::weak]] Ref<XwShowNameController> XwShowNameController::ShowNpcName(const std::string&, const Ref<Object>&, int, bool) { return PENDING(); }
[[gnu::weak]] void XwShowNameController::InitPlayerName(const std::string&, int, bool, int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::InitNpcName(const std::string&, bool, int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeName(const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeNameColor() { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeNameColor(Color, Color) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeTitle(int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowPlayerHeadTitle(int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::SetFuncSpite(int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowTeamFlag() { PENDING(); }
[[gnu::weak]] void XwShowNameController::SetXOSeverName(bool, int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowTopChat(const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowEmoticon(const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowInteractionBtn(int, Callback<>, int, Callback<>, int, Callback<>, bool, bool) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowInteractionTwo(int, Callback<>, int, Callback<>, bool, bool) { PENDING(); }
[[gnu::weak]] void XwShowNameController::HideInteractionBtn(bool) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ClickIntercationBtn(Object&) { PENDING(); }
[[gnu::weak]] std::string XwShowNameController::GetInteractionSpriteName(int) { return PENDING(); }
[[gnu::weak]] XwShowNameController::InteractionType XwShowNameController::GetInteractionType(const TaskData*) { return PENDING(); }
[[gnu::weak]] bool XwShowNameController::IsTaskIntercation(int) { return PENDING(); }
[[gnu::weak]] void XwShowNameController::Created() { PENDING(); }
XW_COMPONENT(XwShowPlayerDialog)
[[gnu::weak]] Ref<XwShowPlayerDialog> XwShowPlayerDialog::Create(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] void XwShowPlayerDialog::Show(const std::string&) { PENDING(); }
[[gnu::weak]] Ref<XwShowNameController> XwShowPlayerInfo::FindTarget(int) { return PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ChangeShowName(const std::string&, int) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ShowTargetEmoticon(int, const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ShowPlayerDialog(int, const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ShowOrHideTitleAndName(int, bool) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::SetNpcFuncSprite(const Ref<KitSprite>&, const Ref<KitSprite>&, int) { PENDING(); }
XW_COMPONENT(XwShowTitleBarController)
[[gnu::weak]] void XwShowTitleBarController::Created() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Started() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Update() { PENDING(); }
XW_COMPONENT(XwTopDialog)
[[gnu::weak]] bool XwTopDialog::IsInIdle() { return PENDING(); }
[[gnu::weak]] void XwTopDialog::ShowTaskDialog(const std::vector<std::string>&, const Ref<XwNpcControllerBase>&, const TaskData&, Callback<>, bool) { PENDING(); }
[[gnu::weak]] void XwTopDialog::ShowTaskListDialogPanel(const std::vector<std::string>&, const std::vector<TaskData>&, bool) { PENDING(); }
[[gnu::weak]] void XwTopDialog::CloseDialogWindow() { PENDING(); }
[[gnu::weak]] void XwTopDialog::Created() { PENDING(); }
[[gnu::weak]] void XwTopDialog::Enabled() { PENDING(); }
[[gnu::weak]] void XwTopDialog::Disabled() { PENDING(); }
[[gnu::weak]] Vec3 XwTransmitInfo::GetCreatePoint() const { return PENDING(); }
[[gnu::weak]] Vec3 XwTransmitInfo::GetTransmitPoint() const { return PENDING(); }
XW_COMPONENT(XwTransmitPoint)
[[gnu::weak]] Ref<XwTransmitPoint> XwTransmitPoint::Create(const XwTransmitInfo&, const Ref<Object>&, int) { return PENDING(); }
[[gnu::weak]] Ref<XwTransmitPoint> XwTransmitPoint::CreateWorld(const XwTransmitInfo&, const Ref<Object>&, int) { return PENDING(); }
[[gnu::weak]] int XwTransmitPoint::GetPointId() const { return PENDING(); }
[[gnu::weak]] void XwTransmitPoint::SetGulidWarName(const std::string&, const std::string&) { PENDING(); }
XW_COMPONENT(XwTransmitTips)
[[gnu::weak]] void XwTransmitTips::Show(int, const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwTransmitTips::Hide() { PENDING(); }
[[gnu::weak]] void XwTransmitTips::Created() { PENDING(); }
XW_COMPONENT(XwNavMeshTipPanel)
[[gnu::weak]] void XwNavMeshTipPanel::Created() { PENDING(); }
XW_COMPONENT(XwMiniMapMgr)
[[gnu::weak]] void XwMiniMapMgr::SetWeather(int) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::SetMapAreaName(const std::string&) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::SetGulidWarPos(bool, Vec3) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::CreateMapItem(Object&, int) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::ClearMapItem(Object&) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::EnableOrDisableItem(const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::ClearAll() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Created() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Enabled() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Started() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Disabled() { PENDING(); }
XW_COMPONENT(XwMapWindow)
[[gnu::weak]] Ref<XwMapWindow> XwMapWindow::GulidWarCreate() { return PENDING(); }
[[gnu::weak]] void XwMapWindow::CloseWindow() { PENDING(); }
[[gnu::weak]] bool XwMapWindow::CanCapture(int) const { return PENDING(); }
[[gnu::weak]] void XwMapWindow::OpenMapCity() { PENDING(); }
[[gnu::weak]] void XwMapWindow::OpenHandBook() { PENDING(); }
[[gnu::weak]] void XwMapWindow::AreaHandBookWindow() { PENDING(); }
[[gnu::weak]] void XwMapWindow::SetGuldWarTime(int) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::OnClickBackCity() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::OnClickNpcList() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::OnClickBackToLastPos() { PENDING(); }
[[gnu::weak]] void XwTopDialog::OnTouchDialogScene() { PENDING(); }
[[gnu::weak]] void XwTransmitPoint::OnClickItem() { PENDING(); }
[[gnu::weak]] void XwTransmitPoint::OnClickGulidWar() { PENDING(); }
[[gnu::weak]] void XwTransmitTips::OnClickTransmit() { PENDING(); }
