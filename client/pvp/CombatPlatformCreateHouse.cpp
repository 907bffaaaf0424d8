#include "CombatPlatformCreateHouse.h"

#include "WindowKit.h"
#include "XwUtils.h"

XW_COMPONENT(CombatPlatformCreateHouse)

using House = CombatPlatformCreateHouse;

void House::Create(const Settings& present, Callback<const Settings&> confirmed) {
    const Ref<Object> made = Make("Windows/CombatPlatformCreateHouse");
    if (!made) return;
    m_self = made->Get<House>();
    m_self->m_confirmed = std::move(confirmed);
    m_self->m_lastLabel->SetText(Text(present.lastLabel));
    m_self->m_name->SetText(present.name);
    m_self->m_code->SetText(present.code);
    m_self->m_least->SetText(std::to_string(present.minLevel));
    m_self->m_last->SetText(std::to_string(present.last));
}
void House::CloseWindow() {
    if (m_self) Destroy(m_self->GetObject());
    m_self = {};
}
void House::OnConfirm() {
    const auto tell = [](const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); };
    if (m_name->GetText().empty()) return tell("COMBATPLATFORM_HOUSENAME_CANTEMPTY");
    if (m_least->GetText().empty() || m_last->GetText().empty()) return tell("COMBATPLATFORM_HOUSELV_CANTEMPTY");
    m_confirmed({.name = m_name->GetText(),
                 .code = m_code->GetText(),
                 .minLevel = XwUtils::ParseInt(m_least->GetText()),
                 .last = XwUtils::ParseInt(m_last->GetText())});
}
