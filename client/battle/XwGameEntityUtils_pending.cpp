#include "Pending.h"
#include "XwGameEntityUtils.h"

// clang-format off
[[gnu::weak]] int XwGameEntityUtils::GetHitVitalpartLevel(XwCharacterEntity&, const XwSkillInfo*) { return PENDING(); }
[[gnu::weak]] int XwGameEntityUtils::SpecStaticDamage(const XwSkillInfo&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwGameEntityUtils::HandleSpeSkillHit(XwBullet&, XwCharacterEntity&, int&) { return PENDING(); }
[[gnu::weak]] void XwGameEntityUtils::HandleFieldBufferForDamage(XwBullet&, XwCharacterEntity&, int&) { PENDING(); }
[[gnu::weak]] bool XwGameEntityUtils::HandleFieldBufferForSelf(const XwCharacterBuffer::Info&, const Ref<XwCharacterEntity>&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwGameEntityUtils::BeHittedSpeSkillProc(XwBullet&, XwCharacterEntity&, bool&) { PENDING(); }
[[gnu::weak]] bool XwGameEntityUtils::IsBufferImmuneBuffer(XwCharacterEntity&, const XwCharacterBuffer::Info&, std::string&) { return PENDING(); }
[[gnu::weak]] bool XwGameEntityUtils::IsUseSkillFailInGravity(const XwSkillInfo&) { return PENDING(); }
[[gnu::weak]] bool XwGameEntityUtils::IsElementCalcForesightDebuff(int, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwGameEntityUtils::HandleNoPropertySkill(int) { return PENDING(); }
[[gnu::weak]] void XwGameEntityUtils::RealPvpActionReq(XwBattlePlayerEntity&, const std::vector<PVPRoundState>&, const std::vector<PVPRoundState>&) { PENDING(); }
[[gnu::weak]] std::vector<CardFightingCapacity> XwGameEntityUtils::GetCharacterPowerList(const std::vector<CardPtr>&) { return PENDING(); }
