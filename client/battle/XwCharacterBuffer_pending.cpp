#include "Pending.h"
#include "XwCharacterBuffer.h"

// clang-format off
[[gnu::weak]] void XwCharacterBuffer::SetInfo(const Ref<XwCharacterEntity>&, const Info&, const Ref<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::RestartBuff(const Info&, const Ref<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::RemoveBuffEffects() { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::Finished() { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::SetDuration() { PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsExceptionBuffer(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsExceptionBufferNotSleep(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsSuperExceptionBuffer(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsAbilityLvBuffer(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsIncreaseAbilityLvBuffer(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsDescreaseAbilityLvBuffer(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsFateBuff(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsBuff(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsCommonBuff(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsCommonDebuff(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsNeedToShow(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::CanPassToNextPlayerByBatonPass(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterBuffer::IsSideField(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterBuffer::GetBuffName(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterBuffer::GetIncAbilityLvBuffTypeByIndex(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterBuffer::GetDecAbilityLvBuffTypeByIndex(int) { return PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::Started() { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::Enabled() { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::Disabled() { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::Destroyed() { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::TurnStart(int) { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::TurnEnd(int) { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::CharacterDead(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::SetProperty(int, int) { PENDING(); }
[[gnu::weak]] void XwCharacterBuffer::ShowBuffText() { PENDING(); }
