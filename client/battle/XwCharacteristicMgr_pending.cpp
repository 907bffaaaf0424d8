#include "Pending.h"
#include "XwCharacteristicMgr.h"

// clang-format off
[[gnu::weak]] const rec::List<float>* XwCharacteristicMgr::GetCharacteristicSpeArgs(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacteristicMgr::GetCharacteristicName(int) { return PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::ShowCharacteristicTip(XwCharacterEntity&, const std::string&) { PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::AppearCharacteristicProc(XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::TurnStartCharacteristicProc(int, bool, XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::TurnEndProc(int, XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::PreAttackCharacteristicProc(XwSkillInfo&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::PreRealAttackCharacteristicProc(XwSkillInfo&, XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::DoBeHitCharacteristicProc(XwBullet&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::DoDebuffHitCharacteristicProc(XwBullet&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::DoBeHittedMissCharacteristicProc(XwBullet&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::DoBeHurtCharacteristicProc(XwBullet&, XwCharacterEntity&, float, float) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::PreAddBuffCharacteristicProc(const XwCharacterProfBuffInfo&, const Ref<XwCharacterEntity>&, XwCharacterEntity&, int, bool) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::TimeKeyCharacteristicProc(XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::HandleForceTractionCharacteristicProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::HandleStrategicBlockadeLevelProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::SelectSkillByAutoProc(int, const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::SelectSkillByManualProc(int, const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::IntimidateProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::TraceProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::DownloadProc(XwCharacterEntity&, bool) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::AnticipationProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::ForewarnProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacteristicMgr::FriskProc(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::ImposterProc(XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacteristicMgr::GetCurrCharacteristicsInBattle() { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacteristicMgr::GetEnemyCharacteristicsInBattle(const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::IsUserExistMoldBreakerType(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::IsTriggerParentalBond(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwCharacteristicMgr::IsTriggerGalvanize(const XwCharacterEntity&) { return PENDING(); }
