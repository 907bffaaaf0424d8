#include "Pending.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "XwAtlasResMgr.h"
#include "XwCheckPointTips.h"
#include "XwComeResourceWindow.h"
#include "XwComeUpTipsWindow.h"
#include "XwCommon.h"
#include "XwGlobalConst.h"
#include "XwShowBoxReward.h"
#include "XwTaskFinishTips.h"

// clang-format off
using Name = const std::string&;
using Items = const std::vector<ItemMsg>&;
[[gnu::weak]] Ref<Object> ResourceMgr::CreateUiPrefab(Name, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> ResourceMgr::CreateEffectPrefab(Name) { return PENDING(); }
[[gnu::weak]] Ref<Object> ResourceMgr::CreateRes(Name, const Ref<Object>&, Vec3, Vec3) { return PENDING(); }
[[gnu::weak]] Ref<Object> ResourceMgr::LoadCommonEffect(Name) { return PENDING(); }
[[gnu::weak]] ImagePtr ResourceMgr::CreateCharacterAvatarTexture(Name) { return PENDING(); }
[[gnu::weak]] void ResourceMgr::CreateTextureFormFile(Name, const Ref<KitTexture>&, bool, bool) { PENDING(); }
[[gnu::weak]] void ResourceMgr::CreateTextureFormFile(Name, const Ref<KitQuad>&, bool) { PENDING(); }
[[gnu::weak]] void ResourceMgr::DeleteOutSideBundle() { PENDING(); }
[[gnu::weak]] std::string XwAtlasResMgr::GetItemAtlas() { return PENDING(); }
[[gnu::weak]] std::string XwAtlasResMgr::GetCharacterPortraitAtlas(Name) { return PENDING(); }
[[gnu::weak]] std::string XwAtlasResMgr::GetMultiLangTextAtlas(Name) { return PENDING(); }
[[gnu::weak]] void XwAtlasResMgr::LoadAllAtlasRes() { PENDING(); }
[[gnu::weak]] void XwAtlasResMgr::DeleteAllExternalAtlases() { PENDING(); }
[[gnu::weak]] void XwCommon::ShowRewards(const Ref<KitGrid>&, Items, float) { PENDING(); }
[[gnu::weak]] void XwCommon::CreateRewardItem(int, const Ref<KitGrid>&, float, bool) { PENDING(); }
[[gnu::weak]] Ref<Object> XwCommon::CreateAwardView(int, int, int, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwCommon::CreateAwardIcon(const Ref<Object>&, int, int) { return PENDING(); }
[[gnu::weak]] void XwCommon::ShowPortrait(const Ref<KitSprite>&, const PlayerInfo&) { PENDING(); }
[[gnu::weak]] void XwCommon::ShowPortrait(const Ref<KitSprite>&, Name) { PENDING(); }
[[gnu::weak]] void XwCommon::ShowCreature(const Ref<KitSprite>&, int) { PENDING(); }
[[gnu::weak]] void XwCommon::ShowItem(const Ref<KitSprite>&, int) { PENDING(); }
[[gnu::weak]] void XwCommon::ShowQuality(const Ref<KitSprite>&, int) { PENDING(); }
[[gnu::weak]] void XwCommon::ShowElement(const Ref<KitSprite>&, int) { PENDING(); }
[[gnu::weak]] void XwCommon::SetStarIcons(int, const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] void XwCommon::ShowPrice(const Ref<KitLabel>&, int64_t, int64_t) { PENDING(); }
[[gnu::weak]] void XwCommon::Ask(Name, Callback<>) { PENDING(); }
[[gnu::weak]] void XwCommon::SetButtonState(const Ref<KitSprite>&, BtnState, Name, bool) { PENDING(); }
[[gnu::weak]] void XwCommon::SetAllSpriteGray(const Ref<Object>&, Name) { PENDING(); }
[[gnu::weak]] void XwCommon::ResetAllSpriteGray(const Ref<Object>&, Name) { PENDING(); }
[[gnu::weak]] void XwCommon::DebugForEditor(Name) { PENDING(); }
[[gnu::weak]] int XwCommon::DestroyAllChildren(const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] void XwCommon::ChangedAllChildrenLayer(const Ref<Object>&, int, Name, Name) { PENDING(); }
[[gnu::weak]] void XwCommon::F_SetCameraDepthToMax(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwCommon::F_SetColliderState(const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] void XwShowBoxReward::CreatWindow(Items) { PENDING(); }
[[gnu::weak]] void XwShowBoxReward::SetLocalData(Items) { PENDING(); }
[[gnu::weak]] void XwCheckPointTips::ShowTips(int) { PENDING(); }
[[gnu::weak]] void XwTaskFinishTips::ShowTips(const XwLocalTaskInfo&) { PENDING(); }
[[gnu::weak]] void XwTaskFinishTips::RemoveTask(const XwLocalTaskInfo&) { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::AddTipContent(Name, int) { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::AddTipContent(const std::vector<std::string>&, const std::vector<int>&) { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::Hide() { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::CleanTips() { PENDING(); }
[[gnu::weak]] void XwComeUpTipsWindow::AddTipContent(int, Callback<>, Callback<>) { PENDING(); }
[[gnu::weak]] void XwComeUpTipsWindow::Hide() { PENDING(); }
[[gnu::weak]] void RuleWindow::Create(Name) { PENDING(); }
[[gnu::weak]] void RuleWindow::Show(Name) { PENDING(); }
[[gnu::weak]] void XwTeamRuleWin::CreateWin(Name) { PENDING(); }
[[gnu::weak]] void XwQuestTipsWindow::ShowQuestTipsWindow(Name, Name) { PENDING(); }
