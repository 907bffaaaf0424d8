#include "Pending.h"
#include "XwCommonRangeEntity.h"

// clang-format off
[[gnu::weak]] Routine XwCommonRangeEntity::DoActiveSkillAttack() { PENDING(); co_return; }
[[gnu::weak]] Routine XwCommonRangeEntity::DoActiveSkillBuff() { PENDING(); co_return; }
[[gnu::weak]] Routine XwCommonRangeEntity::DoActiveSkillHealing() { PENDING(); co_return; }
[[gnu::weak]] bool XwCommonRangeEntity::PreRealAttack(const SkillPtr&) { return PENDING(); }
[[gnu::weak]] XwBullet::InfoPtr XwCommonRangeEntity::DoBulletProc(bool&) { return PENDING(); }
[[gnu::weak]] void XwCommonRangeEntity::HandleSpeSkill(XwSkillInfo&) { PENDING(); }
[[gnu::weak]] void XwCommonRangeEntity::AfterAttackDispose(XwSkillInfo&, bool) { PENDING(); }
