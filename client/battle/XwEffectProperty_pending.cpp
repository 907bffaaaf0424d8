#include "Object.h"
#include "Pending.h"
#include "XwEffectProperty.h"

// clang-format off
[[gnu::weak]] void XwEffectProperty::ActiveEffListLeft(const List&, int, bool) { PENDING(); }
[[gnu::weak]] void XwEffectProperty::ActiveEffListRight(const List&, int, bool) { PENDING(); }
[[gnu::weak]] void XwEffectProperty::UnactiveEffList(const List&) { PENDING(); }
[[gnu::weak]] void XwEffectProperty::UnactiveEffList(const List&, int) { PENDING(); }
[[gnu::weak]] bool XwEffectProperty::SkillHaveActiveEffect(const List&, int) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwEffectProperty::CreateEffect(const Ref<Object>&, const std::string&) { return PENDING(); }
