#include "KitArea.h"
#include "KitQuad.h"
#include "KitWidgets.h"
#include "Pending.h"
#include "WorldMapWindow.h"
#include "XwShowNameController.h"
#include "XwShowTitleBarController.h"
#include "CameraMgr.h"
#include "PetCenterBuffMgr.h"
#include "PetCenterRewardWindow.h"
#include "PetSelectWindow.h"
#include "SeekController.h"
#include "XwAddTiredBtn.h"
#include "XwBlockNpcController.h"
#include "XwButtonRedMgr.h"
#include "XwCharacterControllerBase.h"
#include "XwCharacterControllerMgr.h"
#include "XwCityHeroesBtn.h"
#include "XwCityMainTaskItem.h"
#include "XwCityMainUICtrl.h"
#include "XwCityManager.h"
#include "XwEnemyController.h"
#include "XwFollowerController.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPetMeetComPanel.h"
#include "XwPickUpItemMgr.h"
#include "XwPlayerControllerBase.h"
#include "XwPlayerTouchScreen.h"
#include "XwStatueController.h"

XW_COMPONENT(PetCenterRewardWindow)
XW_COMPONENT(PetCenterRewardMainCityShow)
XW_COMPONENT(PetSelectWindow)
XW_COMPONENT(PetSkillShowItem)
XW_COMPONENT(XwAddTiredBtn)
XW_COMPONENT(XwButtonRedMgr)
XW_COMPONENT(XwCityHeroesBtn)
XW_COMPONENT(XwCityMainTaskItem)
XW_COMPONENT(XwCityMainUICtrl)
XW_COMPONENT(XwCityManager)
XW_COMPONENT(XwEnemyController)
XW_COMPONENT(XwPetMeetComPanel)
XW_COMPONENT(XwPickUpItemMgr)
XW_COMPONENT(XwPickItemInfo)
XW_COMPONENT(XwPlayerTouchScreen)
XW_COMPONENT(XwTopDialogTouchScreen)

// clang-format off
[[gnu::weak]] auto CameraMgr::SharedInstance() -> Ref<CameraMgr> { return PENDING(); }
[[gnu::weak]] void CameraMgr::ActiveSceneCamera(bool) { PENDING(); }
[[gnu::weak]] void CameraMgr::CreateWeatherEffect(const std::string&) { PENDING(); }
[[gnu::weak]] void CameraMgr::LookAt(Vec3) { PENDING(); }
[[gnu::weak]] void CameraMgr::Created() { PENDING(); }
[[gnu::weak]] void PetCenterBuffMgr::SetPetCenterInfo(const VorlCenterInfoSC&) { PENDING(); }
[[gnu::weak]] int PetCenterBuffMgr::GetBuffId() const { return PENDING(); }
[[gnu::weak]] float PetCenterBuffMgr::GetBuffTime() const { return PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::ShowReward(const ReceiveVorlCenterRewardSC&) { PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::ShowNoTimeToGetBuff() { PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::ShowHadBuffTips() { PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::Destroyed() { PENDING(); }
[[gnu::weak]] auto PetCenterRewardWindow::CreateCenterRewardWindow() -> Ref<PetCenterRewardWindow> { return PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::ShowTips(const std::string&, int) { PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::ShowRulePanel() { PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::HideRulePanel() { PENDING(); }
[[gnu::weak]] void PetCenterRewardWindow::Close() { PENDING(); }
[[gnu::weak]] void PetCenterRewardMainCityShow::Show() { PENDING(); }
[[gnu::weak]] void PetCenterRewardMainCityShow::Hide() { PENDING(); }
[[gnu::weak]] std::string PetCenterRewardMainCityShow::LeftTimeToString(int) { return PENDING(); }
[[gnu::weak]] void PetCenterRewardMainCityShow::Created() { PENDING(); }
[[gnu::weak]] void PetCenterRewardMainCityShow::Update() { PENDING(); }
[[gnu::weak]] void PetSelectWindow::CreatePetSelectWindow(Callback<>) { PENDING(); }
[[gnu::weak]] void PetSelectWindow::Started() { PENDING(); }
[[gnu::weak]] void PetSelectWindow::Destroyed() { PENDING(); }
[[gnu::weak]] void PetSelectWindow::HandleBallBtn(Object&) { PENDING(); }
[[gnu::weak]] void PetSelectWindow::HandleConfirmBtn() { PENDING(); }
[[gnu::weak]] void PetSelectWindow::ShowWindow(int) { PENDING(); }
[[gnu::weak]] void PetSelectWindow::ShowSkill(const XwLocalCharacterInfo&) { PENDING(); }
[[gnu::weak]] void PetSelectWindow::ShowEvolution(const XwLocalCharacterInfo&) { PENDING(); }
[[gnu::weak]] void PetSkillShowItem::Show(int) { PENDING(); }
[[gnu::weak]] bool SeekController::SetSeek(const SeekTarget&) { return PENDING(); }
[[gnu::weak]] bool SeekController::ExecuteSeek() { return PENDING(); }
[[gnu::weak]] void SeekController::ClearSeek() { PENDING(); }
[[gnu::weak]] bool SeekController::GetTransmitRoute(int, int, TransmitRouteInfo&) { return PENDING(); }
[[gnu::weak]] bool SeekController::WalkToTarget() { return PENDING(); }
[[gnu::weak]] void XwAddTiredBtn::AddTiredClick() { PENDING(); }
[[gnu::weak]] void XwAddTiredBtn::Created() { PENDING(); }
[[gnu::weak]] void XwAddTiredBtn::Started() { PENDING(); }
[[gnu::weak]] void XwAddTiredBtn::OnOffer(const GetBuyFatigueInfoSC&) { PENDING(); }
[[gnu::weak]] void XwAddTiredBtn::BuyTiredReq() { PENDING(); }
[[gnu::weak]] void XwAddTiredBtn::GotoRechargeWindow() { PENDING(); }
[[gnu::weak]] bool XwBlockNpcController::PlayerEnterBlockArea() { return PENDING(); }
[[gnu::weak]] void XwBlockNpcController::EnterBlockEvent() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::Init(const ChampionTarget&, int, bool) { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::FastSkillNpc() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::BuyApReq() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::OnStart() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::OnVisitNpc() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::FinishCameraRecover() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::OnHandleBattle() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::BattleOver() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::CheckPass() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::SetPass(bool) { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::DelayMoveToTarget() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::BlockMainPlayer() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::OnHandleBack() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::MoveBackFinish() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::DelayToShowDayQuest() { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::DupBattleOver(int, bool) { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::Refuse(const std::string&) { PENDING(); }
[[gnu::weak]] void XwBlockNpcController::Del() { PENDING(); }
[[gnu::weak]] Routine XwBlockNpcController::BuyAP() { PENDING(); co_return; }
[[gnu::weak]] void XwButtonRedMgr::UpdateRedPoint() { PENDING(); }
[[gnu::weak]] void XwButtonRedMgr::Enabled() { PENDING(); }
[[gnu::weak]] void XwButtonRedMgr::Disabled() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::InitPos(int, int, PXDirection) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::InitData(int, int, PXDirection, const std::string&, ResFrameType) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::DoAppear() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SetCurrRow(int) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SetCurrCol(int) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ReverseDirection() { PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::MoveToTarget(int, int, Callback<>, Ignore) { return PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::MoveToTarget(Vec3, Range, Callback<>, Ignore) { return PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::MoveToTarget(const Ref<Object>&, Callback<>, Range) { return PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::StartAutoNavigate(Vec3, Callback<>) { return PENDING(); }
[[gnu::weak]] float XwCharacterControllerBase::CheckTargetDistance(const Ref<Object>&) const { return PENDING(); }
[[gnu::weak]] float XwCharacterControllerBase::CheckTargetDistance(Vec3) const { return PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SwitchState(CharacterState) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::CreateAvatar(const std::string&, ResFrameType) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ChangeName(const std::string&) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::LookAtTarget(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::LookAtTarget(PXDirection) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::PlayIdleAnimation(PXDirection) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::PlayMoveAnimation(PXDirection) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::PlayJumpingAnimation(PXDirection, JumpingType) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SetMeshColor(Color) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ActiveShadow(bool) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SetFollower(const Ref<XwFollowerController>&) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ActiveFollower(bool) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::Created() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::Started() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::Update() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::Destroyed() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ActiveSurfingModel(bool) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::AStarPathFindingStateEnter() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::AStarPathFindingStateExit() { PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::SetMovingTargetPosition(PXDirection, int, int, Ignore) { return PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::SetCharcterMovingTargetPos(PXDirection, int, int, Ignore, PixelSceneDataMgr::WalkableType) { return PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::AimAt(int, int) { PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::TakePathStep(const NodeItem&) { return PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::DoMovingUpdate() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::SetCurrPosType() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::DoFollowerJoystickRun() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ResetFollowerBornPos() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::FindQuads() { PENDING(); }
[[gnu::weak]] bool XwCharacterControllerBase::EnterAStarState(std::vector<NodeItem>, Callback<>) { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerBase::AStarPathFinding(int, int, Ignore) const -> std::vector<NodeItem> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerBase::FindWayTo(Vec3, Range, Ignore) const -> std::vector<NodeItem> { return PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::AStarPathFindingStateExecute() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::FollowStateExecute() { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::FinishStep() { PENDING(); }
[[gnu::weak]] Routine XwCharacterControllerBase::Jump(PXDirection, JumpingType) { PENDING(); co_return; }
[[gnu::weak]] void XwCharacterControllerBase::Animate(PXDirection, bool) { PENDING(); }
[[gnu::weak]] void XwCharacterControllerBase::ResetDoubleSizeAvatarPos(PXDirection) { PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateMainPlayerEntity(const PlayerSceneInfo&) -> Ref<XwMainPlayerController> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateOtherPlayerEntity(const PlayerPosInfo&) -> Ref<XwOtherPlayerController> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateTeamMeberEntity(const Ref<XwPlayerControllerBase>&, int) -> Ref<XwOtherPlayerController> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateStatueEntity(const StatueInfo&) -> Ref<XwStatueController> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateEnemyEntity(const Enemy&) -> Ref<XwEnemyController> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateGulidWarEnemyEntity(const Enemy&) -> Ref<XwEnemyController> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateNpcEntity(const PixelMapNpcInfo&, const Ref<Object>&, const NpcTasks&) -> Ref<XwNpcControllerBase> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateRoleEntity(const PixelMapNpcInfo&, const Ref<Object>&, const std::string&) -> Ref<XwNpcControllerBase> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateBattlePetEntity(int, int, int) -> Ref<Object> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateHomelandPetEntity(int, Vec3) -> Ref<Object> { return PENDING(); }
[[gnu::weak]] auto XwCharacterControllerMgr::CreateHomelandBossEntity(int, int, int) -> Ref<Object> { return PENDING(); }
[[gnu::weak]] void XwCityHeroesBtn::UpdateRedPoint() { PENDING(); }
[[gnu::weak]] void XwCityHeroesBtn::Created() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::HidebuttonsNode(bool) { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::HideFoldBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::UpdateInteractionBtn(SceneObjInteractType, bool, const SceneObjInteractTarget&) { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ActiveSurfingEff(bool) { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::upDataCityBtnPos() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ShowPortrait() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::SetMailboxRed() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::SetMountRedPoint() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::SetFoldBtnRedPoint() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::F_SetEveryGiftRed(bool) { PENDING(); }
[[gnu::weak]] bool XwCityMainUICtrl::IsShowEveryGiftRed(const DdGiftPackSC&) { return PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ShowTeamInviteFlag() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::CountTiredTime() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::CountDownMysticalShopTime() { PENDING(); }
[[gnu::weak]] float XwCityMainUICtrl::ShopLeftTime() const { return PENDING(); }
[[gnu::weak]] std::string XwCityMainUICtrl::TimeLabel(float) { return PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::CreateSelectBall() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ClearSelectBall() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::CreatePetCenterBall() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ClearPetCenterBall() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoHeroWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoElfNLUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoResearchUI(int) { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoElfXgczUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoMysticalShopWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::MiracleStoreClick() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::HandleEveryGiftBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OpenTeamPvpPanel() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::HomeLandBtnClick() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::PetRecover() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::StartCreateOpenWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::DelayShowCard() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ShowUpdateRechargePanel() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::Created() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::Enabled() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::Started() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::Update() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::Disabled() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::Destroyed() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoSystemSetting() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoBackpackWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::TrainingListen() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoPvp() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickEgeBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoFetterWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoGuildWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoRiskerShopWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickOpenStudy() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoTaskWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoChatting() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoFriendWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickMailboxNoBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickChartBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickPointBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::HandleMountBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoShopingWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoMapWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoAttendanceWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoActivityWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoWearWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoFirstRechargeWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoVipGiftWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickVIPCentreBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::MythicalAnimalsListen() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoGodWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoLuckyWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoFlickerThemeWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OpenRechargeShop() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoRechargeRankWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoDiamondRankWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoAllRechargeRankWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoyysticgGiftWindow() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoSevenTarget() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoStageActivity() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoLuckRewardBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoQuarterlyPass() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GroupBuyClick() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoInviteRewardBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::SevenActivityListen() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::DoGiftBagBtnEvent() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::StretchBtnClick() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoAdventure() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickOpenEmoticon() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::HideChatListen() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ShowChatListen() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::TeamInviteClick() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::EnterBBS() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OnClickInteractionBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::FoldBtnOnClick() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::FoldLeftBtn() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::TopBtnsHideListen() { PENDING(); }
[[gnu::weak]] void XwCityManager::Enabled() { PENDING(); }
[[gnu::weak]] void XwCityManager::Started() { PENDING(); }
[[gnu::weak]] void XwCityManager::Disabled() { PENDING(); }
[[gnu::weak]] void XwCityManager::CheckTutorial() { PENDING(); }
[[gnu::weak]] void XwCityManager::CheckCityWeakTutorial() { PENDING(); }
[[gnu::weak]] void XwCityManager::FinishedTutorialMsgProc() { PENDING(); }
[[gnu::weak]] void XwCityManager::FinishedWeakTutorialProc(bool) { PENDING(); }
[[gnu::weak]] void XwEnemyController::Init(const Enemy&, int) { PENDING(); }
[[gnu::weak]] int XwEnemyController::GetEnemyId() const { return PENDING(); }
[[gnu::weak]] int XwEnemyController::GetLocalEnemyId() const { return PENDING(); }
[[gnu::weak]] auto XwFollowerController::Create(int, const Ref<XwCharacterControllerBase>&) -> Ref<XwFollowerController> { return PENDING(); }
[[gnu::weak]] void XwFollowerController::PlaceBeside() { PENDING(); }
[[gnu::weak]] void XwFollowerController::EnterFollowState(int, int) { PENDING(); }
[[gnu::weak]] int XwFollowerController::GetPetId() const { return PENDING(); }
[[gnu::weak]] auto XwMainPlayerController::Create(const PlayerSceneInfo&) -> Ref<XwMainPlayerController> { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::Init(const PlayerSceneInfo&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::DelayShowPopupTips(const std::string&, float) { PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::SeekNpc(int, bool) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::SeekArea(int) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::SeekGrass(int, int) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::MoveToAppearGrassArea(int) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::SeekTreasureArea(bool) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::SeekTreasureArea(bool, int) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::MoveToInteractiveObject(int, int) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::MoveToGulidWarTarget(const Enemy&, int) { return PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::TaskPathFinding(const TaskData&) { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::BackToLastPos() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::ExitNavMesh() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::PickUpGatherItem(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnClickTarget(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnHandleChestPickUpItem(const Ref<XwChampionChest>&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnTreasureDigEvent() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::DoTreasureEvent(const rec::List<ShopItem>&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::DoSelectPet() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::DoSurfing(const WaterTile&) { PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::ResetPosition() { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnAwake() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnStart() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnDestroyObj() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnMoveToTarget() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HandleEnterRun() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HandleEnterIdle() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::JoystickRunStateEnter() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::JoystickRunStateExecute() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::JoystickRunStateExit() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::TeamStateEnter() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::TeamStateExit() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::AStarPathFindingStateEnter() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::AStarPathFindingStateExit() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::DoMovingUpdate() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::Joystick_On_JoystickHolding(JoystickCross&) { PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::StepTo(PXDirection) { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::MouseOrTouchClickHandler(Vec3, bool) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HandleTap(Object&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::WalkTo(Vec3) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::UiWindowCreate(XwWindowID) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::PlaceCamera() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OfferSurfing(const WaterTile&) { PENDING(); }
[[gnu::weak]] Routine XwMainPlayerController::EnterSurfingProc(WaterTile) { PENDING(); co_return; }
[[gnu::weak]] void XwMainPlayerController::UpLoadPosTimer() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::UpLoadPosInfo() { PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::CanUploadPos() const { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::TriggerTransmit(const std::string&) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::TriggerHomeLandTransmit(int) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnHandleSwitchScene() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::LoadMapPrefabFin(const std::string&, int, int) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HandleTrigger(Object&, bool) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HandleHomeLandTrigger(Object&, bool) { PENDING(); }
[[gnu::weak]] Routine XwMainPlayerController::DoTriggerGrassProc(bool) { PENDING(); co_return; }
[[gnu::weak]] bool XwMainPlayerController::RateEncounterEnemy() { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::LeaveLostBattle() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::TriggerBlockNpc(const std::string&) { PENDING(); }
[[gnu::weak]] Routine XwMainPlayerController::DoBlockByNpc(Ref<XwBlockNpcController>) { PENDING(); co_return; }
[[gnu::weak]] void XwMainPlayerController::OnHandleBack() { PENDING(); }
[[gnu::weak]] bool XwMainPlayerController::HandleTask(const TaskData&) { return PENDING(); }
[[gnu::weak]] void XwMainPlayerController::OnHandleDigTreasureFinish() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::ShowDigTreasureShadow(PXDirection, int) { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HideDigTreasureShadow() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::HideDigButton() { PENDING(); }
[[gnu::weak]] Routine XwMainPlayerController::DoTreasureBattle(int, TilePos) { PENDING(); co_return; }
[[gnu::weak]] void XwMainPlayerController::OnHandleProgressFinish() { PENDING(); }
[[gnu::weak]] Routine XwMainPlayerController::DestroyChestPickUpItem(Ref<XwChampionChest>) { PENDING(); co_return; }
[[gnu::weak]] void XwMainPlayerController::FinishMoveToBall() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::CreateSelectBallPro() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::CreateSelectPetWin() { PENDING(); }
[[gnu::weak]] void XwMainPlayerController::FinishSelectPet() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::Init(const XwLocalNpc&, const NpcTasks&, const PixelMapNpcInfo&) { PENDING(); }
[[gnu::weak]] int XwNpcControllerBase::GetNpcId() const { return PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::ShowName(bool) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::CheckTaskTitleShow() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnAwake() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::DialogStateEnter() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::DialogStateExit() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::VisitNpc() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnVisitNpc() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::FinishCameraRecover() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnDialogFinish() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnHandleBattle() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::BattleOver() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::FinishTaskDialog() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::Say(int, Callback<>) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnClickNpc(Object&) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::FacePlayer() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnVisitReply(const RspMsgCntx&) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnTaskReply(const RspMsgCntx&) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnHandleDialogFinish(bool) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnHandleDescItem(const TaskData&) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::OnHandleTaskFlowsheet(const TaskData&) { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::AfterTaskDialog() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::DelayShowUpLv() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::VisitPetCenter() { PENDING(); }
[[gnu::weak]] void XwNpcControllerBase::RequestPetCenter() { PENDING(); }
[[gnu::weak]] void XwNormalNpcController::OnStart() { PENDING(); }
[[gnu::weak]] void XwNormalNpcController::BattleOver() { PENDING(); }
[[gnu::weak]] void XwNormalNpcController::OnHandleDisPatchTask(int, const TaskData&) { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::Init(const PlayerSceneInfo&) { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::UpdatePosition(const PlayerPosInfo&) { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::ShowInteraction() { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::HideInteraction() { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::OnAwake() { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::AddFriend() { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::CheckInfo() { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::Interaction() { PENDING(); }
[[gnu::weak]] void XwOtherPlayerController::OnInfo(const HPSeeOtherPlayerInfoSC&) { PENDING(); }
[[gnu::weak]] void XwPetMeetComPanel::Created() { PENDING(); }
[[gnu::weak]] void XwPetMeetComPanel::CheckMeetPet(int, bool) { PENDING(); }
[[gnu::weak]] void XwPetMeetComPanel::ShowPets(const rec::List<IncensePet>&) { PENDING(); }
[[gnu::weak]] void XwPetMeetComPanel::ShowOrHidePanel(bool) { PENDING(); }
[[gnu::weak]] void XwPetMeetComPanel::OnClickOneMeetBtn() { PENDING(); }
[[gnu::weak]] void XwPetMeetComPanel::OnHidePetmeetComPanel() { PENDING(); }
[[gnu::weak]] Routine XwPetMeetComPanel::CheckActive(bool) { PENDING(); co_return; }
[[gnu::weak]] void XwPickUpItemMgr::Created() { PENDING(); }
[[gnu::weak]] void XwPickUpItemMgr::UpdatePickUpItem() { PENDING(); }
[[gnu::weak]] void XwPickUpItemMgr::DestoryPickItem(const PixelMapObjectInfo&) { PENDING(); }
[[gnu::weak]] void XwPickItemInfo::SetPickItemInfo(const PixelMapObjectInfo&) { PENDING(); }
[[gnu::weak]] void XwPickItemInfo::Created() { PENDING(); }
[[gnu::weak]] void XwPickItemInfo::OnClickPickUpItem(int) { PENDING(); }
[[gnu::weak]] void XwPickItemInfo::CallbackItem() { PENDING(); }
[[gnu::weak]] void XwPickItemInfo::UpdateScenePickUp(const PixelMapObjectInfo&) { PENDING(); }
[[gnu::weak]] Routine XwPickItemInfo::LongAddPress() { PENDING(); co_return; }
[[gnu::weak]] void XwPlayerControllerBase::Init(const PlayerSceneInfo&) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::SetBornPos(int, int, PXDirection) { PENDING(); }
[[gnu::weak]] bool XwPlayerControllerBase::ChangeAvatar(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ChangeFollowPet(int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ChangeTitle(int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::Ride(int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ShowName(bool, int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::SetTeamState(bool, bool, const Ref<XwPlayerControllerBase>&) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::SwitchState(CharacterState) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::DoSurfing(const WaterTile&) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::OnAwake() { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::TeamStateEnter() { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::TeamStateExecute() { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::TeamStateExit() { PENDING(); }
[[gnu::weak]] bool XwPlayerControllerBase::TakePathStep(const NodeItem&) { return PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ActiveSurfingModel(bool) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ChangeLayer() { PENDING(); }
[[gnu::weak]] auto XwPlayerControllerBase::SetJumpingGtwPos(PXDirection, Ignore) const -> std::optional<WaterTile> { return PENDING(); }
[[gnu::weak]] bool XwPlayerControllerBase::SetJumpingWtgPos(PXDirection, Ignore) { return PENDING(); }
[[gnu::weak]] bool XwPlayerControllerBase::SetJumpingGtgPos(PXDirection, Ignore) { return PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::UpdateScenePlayerHeadTitle(int, int) { PENDING(); }
[[gnu::weak]] void XwPlayerControllerBase::ShowRider() { PENDING(); }
[[gnu::weak]] void XwPlayerTouchScreen::Created() { PENDING(); }
[[gnu::weak]] void XwPlayerTouchScreen::DoOnClickEvent() { PENDING(); }
[[gnu::weak]] void XwPlayerTouchScreen::DoOnPressEvent(bool) { PENDING(); }
[[gnu::weak]] void XwPlayerTouchScreen::StopHold() { PENDING(); }
[[gnu::weak]] Routine XwPlayerTouchScreen::DoLongPressEvent() { PENDING(); co_return; }
[[gnu::weak]] void XwTopDialogTouchScreen::Created() { PENDING(); }
[[gnu::weak]] void XwStatueController::Init(const StatueInfo&) { PENDING(); }
[[gnu::weak]] void XwStatueController::OnAwake() { PENDING(); }
[[gnu::weak]] void XwStatueController::ContactEnter(Component&) { PENDING(); }
[[gnu::weak]] void XwStatueController::ContactLeave(Component&) { PENDING(); }
[[gnu::weak]] void XwStatueController::MakePoint() { PENDING(); }
[[gnu::weak]] void XwStatueController::CheckInfo() { PENDING(); }
[[gnu::weak]] void XwStatueController::StatueNetworkProc(const RspMsgCntx&) { PENDING(); }
[[gnu::weak]] void WorldMapWindow::Create(int) { PENDING(); }
[[gnu::weak]] void WorldMapWindow::Close() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Show(const Ref<Object>&, Callback<>, const std::string&, const std::string&, bool) { PENDING(); }
