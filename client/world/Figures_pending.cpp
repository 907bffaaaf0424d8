#include "CameraMgr.h"
#include "Pending.h"
#include "XwCharacterControllerMgr.h"
#include "XwEnemyController.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPickUpItemMgr.h"
#include "XwShowNameController.h"
#include "XwStatueController.h"

XW_COMPONENT(CameraMgr)
XW_COMPONENT(XwCharacterControllerBase)
XW_COMPONENT(XwEnemyController)
XW_COMPONENT(XwMainPlayerController)
XW_COMPONENT(XwNpcControllerBase)
XW_COMPONENT(XwOtherPlayerController)
XW_COMPONENT(XwPickUpItemMgr)
XW_COMPONENT(XwPlayerControllerBase)
XW_COMPONENT(XwStatueController)

// clang-format off
[[gnu::weak]] void XwCharacterControllerBase::SwitchState(CharacterState) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ChangeName(const std::string&) { PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::ChangeAvatar(const std::string&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::ResetPosition() { return PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::MoveToTarget(const Ref<Object>&, Callback<>, PixelSceneDataMgr::BlockRangeType) { return PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SetMeshColor(Color) { PENDING(); }

[[gnu::weak]] int XwPlayerControllerBase::GetPlayerId() const { return PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::Init(const PlayerSceneInfo&) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ChangeFollowPet(int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ChangeTitle(int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::Ride(int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::SetTeamState(bool, bool, const Ref<XwPlayerControllerBase>&) { PENDING(); }
[[gnu::weak]] bool XwPlayerControllerBase::IsTeamMember() const { return PENDING(); }

[[gnu::weak]] void XwMainPlayerController::ClearSeek() { PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::TaskPathFinding(const TaskData&) { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::BackToLastPos() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::DoTreasureEvent(const rec::List<ItemMsg>&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::SetPortalPoint(Vec3, float) { PENDING(); }

[[gnu::weak]] void XwOtherPlayerController::Init(const PlayerSceneInfo&) { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::UpdatePosition(const PlayerPosInfo&) { PENDING(); }
[[gnu::weak]] int XwNpcControllerBase::GetNpcId() const { return PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::CheckTaskTitleShow() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::FastSkillNpc() { PENDING(); }
[[gnu::weak]] int XwEnemyController::GetEnemyId() const { return PENDING(); }
[[gnu::weak]] int XwEnemyController::GetLocalEnemyId() const { return PENDING(); }
[[gnu::weak]] void XwStatueController::Init(const StatueInfo&) { PENDING(); }

[[gnu::weak]] Ref<XwMainPlayerController> XwCharacterControllerMgr::CreateMainPlayerEntity(const PlayerSceneInfo&) { return PENDING(); }
[[gnu::weak]] Ref<XwOtherPlayerController> XwCharacterControllerMgr::CreateOtherPlayerEntity(const PlayerPosInfo&) { return PENDING(); }
[[gnu::weak]] Ref<XwOtherPlayerController> XwCharacterControllerMgr::CreateTeamMeberEntity(const Ref<XwPlayerControllerBase>&, int) { return PENDING(); }
[[gnu::weak]] Ref<XwStatueController> XwCharacterControllerMgr::CreateStatueEntity(const StatueInfo&) { return PENDING(); }
[[gnu::weak]] Ref<XwEnemyController> XwCharacterControllerMgr::CreateEnemyEntity(const Enemy&) { return PENDING(); }
[[gnu::weak]] Ref<XwEnemyController> XwCharacterControllerMgr::CreateGulidWarEnemyEntity(const Enemy&) { return PENDING(); }
[[gnu::weak]] Ref<XwNpcControllerBase> XwCharacterControllerMgr::CreateNpcEntity(const PixelMapNpcInfo&, const Ref<Object>&, const NpcTasks&) { return PENDING(); }

[[gnu::weak]] Ref<CameraMgr> CameraMgr::SharedInstance() { return PENDING(); }
[[gnu::weak]] void CameraMgr::ActiveSceneCamera(bool) { PENDING(); }
[[gnu::weak]] void CameraMgr::CreateWeatherEffect(const std::string&) { PENDING(); }
