#include "Pending.h"
#include "XwSkillInfo.h"

// clang-format off
[[gnu::weak]] SkillPtr XwSkillInfo::Create(const XwCharacterProfSkillInfo&) { return PENDING(); }
[[gnu::weak]] SkillPtr XwSkillInfo::Clone() const { return PENDING(); }
[[gnu::weak]] SkillPtr XwSkillInfo::SkillRealClone() const { return PENDING(); }
[[gnu::weak]] void XwSkillInfo::SetOwner(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwSkillInfo::SetDataInfo(XwCharacterProfSkillInfo&, const XwLocalActiveSkillInfo&, int) { PENDING(); }
[[gnu::weak]] void XwSkillInfo::ConsumePP(XwCharacterEntity&, const Refs<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] void XwSkillInfo::TargetAffectSkill(XwCharacterEntity&, float, XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwSkillInfo::HandleContinusSkillFaild() { PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsNeedToCalcStab(const XwSkillInfo&) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsCrushSkill(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsPunchType(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsBiteType(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsPulseType(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsPowderType(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsBallorBombType(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsLimittheirType(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsIgnoreBeHitterCharacteristic(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsContinuousSkill(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsHurtAndEscapeSkill(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsLowestPrioritySkill(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsAddHpTypeSkill(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsCanIgnoreSubstitute(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsNotProtectByProtectSkill(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::CanReboundByMagicCoat(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsNotCopyByMetronome(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsNotUseByAssist(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::SkillNotUseByMirrorMove(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::SkillNotUseByMimic(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::IsNotCopyBySleepTalk(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::SkillLoseBySkillEncore(int) { return PENDING(); }
[[gnu::weak]] bool XwSkillInfo::ParentalBondNoEffect(int) { return PENDING(); }
