#include "KitCamera.h"
#include "KitTexture.h"
#include "Pending.h"
#include "XwRedPoint.h"
#include "XwSetRedPoint.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "elf_center_skins_resets_body_effects.h"
#include "property_characteristics.h"
#include "send_task_emblems_talents.h"

XW_COMPONENT(XwUISystem)
XW_COMPONENT(XwRedPoint)
const XwConfig<XwElfCenterInfo> XwUIDataMgr::m_ElfCenterInfo("/Xml/RC2/ElfCenter.pb");
const XwConfig<XwPropertyInfo> XwUIDataMgr::m_XwPropertyInfo("/Xml/RC2/Property.pb");
const XwConfig<XwSendInfo> XwUIDataMgr::m_XwSendInfo("/Xml/RC2/SendTask.pb");

// clang-format off
[[gnu::weak]] void XwUISystem::ShowUI(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUISystem::OpenUI(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUISystem::CloseUI(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUISystem::DelUI(const std::string&) { PENDING(); }
[[gnu::weak]] bool XwUISystem::IsOpen(const std::string&) const { return PENDING(); }
[[gnu::weak]] Ref<Object> XwUISystem::GetUI(const std::string&) const { return PENDING(); }
[[gnu::weak]] void XwUISystem::BackStart() { PENDING(); }
[[gnu::weak]] Ref<Object> XwUISystem::ShowPopUpWindow(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwUISystem::GetPopUpObj(const std::string&) const { return PENDING(); }
[[gnu::weak]] void XwUISystem::ClosePopUpWindow(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUISystem::SetTip(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUISystem::SetTipNew(const std::string&, int, int, int, bool) { PENDING(); }
[[gnu::weak]] void XwUISystem::OnClickCloseTip() { PENDING(); }
[[gnu::weak]] bool XwUISystem::OpenRechargeGold(int) { return PENDING(); }
[[gnu::weak]] bool XwUISystem::OpenRechargeGoldNew(int) { return PENDING(); }
[[gnu::weak]] bool XwUISystem::OpenRechargeDiamond(int) { return PENDING(); }
[[gnu::weak]] void XwUISystem::GetBuyDiamond(int, const std::string&, Callback<>) { PENDING(); }
[[gnu::weak]] void XwUISystem::GoToShopDiamond() { PENDING(); }
[[gnu::weak]] void XwUISystem::GoToShopGold() { PENDING(); }
[[gnu::weak]] Ref<Object> XwUISystem::AddScrollView(int, const Ref<Object>&, Vec3, Rect, Vec3, int, int, int) { return PENDING(); }
[[gnu::weak]] void XwUISystem::SetAbTxture(const Ref<KitTexture>&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwUISystem::DelayShowTex(const Ref<KitTexture>&, const Ref<KitCamera>&, int, int) { PENDING(); }
[[gnu::weak]] void XwUISystem::SetResp(int) { PENDING(); }
[[gnu::weak]] int XwUISystem::GetFourKingsRemainTimes() { return PENDING(); }
[[gnu::weak]] std::string XwUISystem::GetStrings(const std::string&, int, int, char) { return PENDING(); }
[[gnu::weak]] int XwUISystem::GetHanNumFromString(const std::string&) { return PENDING(); }
[[gnu::weak]] int XwUISystem::GetABCNumFromString(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwUISystem::ClearSystemData() { PENDING(); }
[[gnu::weak]] void XwUISystem::ResetData() { PENDING(); }
[[gnu::weak]] void XwUISystem::Created() { PENDING(); }
[[gnu::weak]] void XwUISystem::Destroyed() { PENDING(); }
[[gnu::weak]] XwBaseUIMgr& XwUISystem::GetMgr(const std::type_info&) const { throw std::logic_error("no such manager"); }
[[gnu::weak]] XwBaseUIMgr* XwUISystem::FindMgr(const std::string&) const { return PENDING(); }
[[gnu::weak]] bool XwUISystem::MayOpen(const std::string&) const { return PENDING(); }
[[gnu::weak]] void XwUIDataMgr::OpenUI(OpenUIStyle) { PENDING(); }
[[gnu::weak]] void XwUIDataMgr::OpenGoGameUI(GoGameStyle, GoGameOpenStyle, Formationtype, const std::string&) { PENDING(); }
[[gnu::weak]] void XwUIDataMgr::OpenGoGameUI(GoGameStyle, GoGameOpenStyle, Formationtype, const std::string&, std::vector<int>, const std::string&) { PENDING(); }
[[gnu::weak]] void XwUIDataMgr::OpenVictorylaneAttackUI(const std::vector<CardPtr>&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwUIDataMgr::OpenSafariAttackUI(const std::vector<CardPtr>&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwUIDataMgr::ShowElf(int64_t) { PENDING(); }
[[gnu::weak]] void XwUIDataMgr::ShowElf(const Card&, const std::string&) { PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetIsLockActive(OpenUIStyle) { return PENDING(); }
[[gnu::weak]] Formationinfo& XwUIDataMgr::GetFormation(Formationtype) { return PENDING(); }
[[gnu::weak]] std::vector<CardPtr> XwUIDataMgr::GetCardsPVEWar() { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetPetIsFetters(int64_t) { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetIsSendTask(int64_t) { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetIsSecretTask(int64_t) { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetActivityOpenLv(int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetActivityOpenLvNum(int, int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetEggOpenLv() { return PENDING(); }
[[gnu::weak]] std::string XwUIDataMgr::GetPlayerAvatarName(int) { return PENDING(); }
[[gnu::weak]] std::string XwUIDataMgr::GetAvatarName(int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetSkinOrder(const std::string&) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetGuildMaxNum(int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetGuildMaxExp(int) { return PENDING(); }
[[gnu::weak]] std::vector<float> XwUIDataMgr::GetGuildStudyData() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetArenaNextLvNum(int, int) { return PENDING(); }
[[gnu::weak]] std::string XwUIDataMgr::GetArenaName(bool) { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetIsCanEggs(int) { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::GetVipGiftIsOver() { return PENDING(); }
[[gnu::weak]] bool XwUIDataMgr::VipGiftIsGet() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetShopDiamond(int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetPbItemNum(int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetUniversalId() { return PENDING(); }
[[gnu::weak]] std::string XwUIDataMgr::GetItemNameColor(const LocalDataProto::XwLocalItemInfo*) { return PENDING(); }
[[gnu::weak]] std::string XwUIDataMgr::GetPetNameColor(int) { return PENDING(); }
[[gnu::weak]] float XwUIDataMgr::GetSendData() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetSendTimesMax() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetSendTimesPrice(int) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetRefreshTime() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetRefreshCost(int) { return PENDING(); }
[[gnu::weak]] std::string XwUIDataMgr::GetItemDes(int) { return PENDING(); }
[[gnu::weak]] const LocalDataProto::XwSecretBaseShuXingData* XwUIDataMgr::GetSecretBaseShuXing(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwUIDataMgr::GetSendSkillList(const LocalDataProto::XwLocalCharacterInfo*, const Card*) { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetCurrTreasureAreaId() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetCurrTreasureEventId() { return PENDING(); }
[[gnu::weak]] int XwUIDataMgr::GetCurrTreasurePointId() { return PENDING(); }
[[gnu::weak]] std::vector<const LocalDataProto::XwPlayerSkillSysData*> XwUIDataMgr::GetPlayerSkills() { return PENDING(); }
[[gnu::weak]] void XwRedPoint::Register(const std::string&, const std::string&, bool) { PENDING(); }
[[gnu::weak]] void XwRedPoint::Unregister(const std::string&) { PENDING(); }
[[gnu::weak]] void XwRedPoint::SetEnable(const std::string&, bool) { PENDING(); }
[[gnu::weak]] bool XwRedPoint::checkEnable(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwRedPoint::Release() { PENDING(); }
[[gnu::weak]] void XwRedPoint::Refresh() { PENDING(); }
[[gnu::weak]] void XwRedPoint::Started() { PENDING(); }
[[gnu::weak]] void XwRedPoint::Update() { PENDING(); }
[[gnu::weak]] void XwSetRedPoint::SetCityRedPoint(RenPointStyle, const Ref<Object>&, Vec3) { PENDING(); }
[[gnu::weak]] void XwSetRedPoint::CloseCityRedPoint(RenPointStyle) { PENDING(); }
[[gnu::weak]] void XwSetRedPoint::ClearRedPoint() { PENDING(); }
[[gnu::weak]] Ref<Object> XwSetRedPoint::GetRedPoint(const Ref<Object>&, Vec3) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwSetRedPoint::InitOperationRedPoint(const Ref<Object>&, Vec3) { return PENDING(); }
[[gnu::weak]] void XwBaseUIMgr::CloseUI() { PENDING(); }
[[gnu::weak]] bool Formationinfo::IsContain(int64_t) const { return PENDING(); }
[[gnu::weak]] std::vector<int64_t> Formationinfo::GetIds() const { return PENDING(); }
[[gnu::weak]] std::vector<CardPtr> Formationinfo::GetCards() const { return PENDING(); }
[[gnu::weak]] Formationtype Formationinfo::FromServer(int) { return PENDING(); }
[[gnu::weak]] XwUIManagerMaker::XwUIManagerMaker(const std::type_info&, Make) {}
