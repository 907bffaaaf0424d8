#include "XwHudButton.h"

#include "XwUISystem.h"

XW_COMPONENT(XwHudButton)

template <class E>
static bool ByName(const std::string& text, E& value, E end) {
    for (int i = 0; i < end; ++i)
        if (text == EnumName(E(i))) return value = E(i), true;
    return false;
}
bool FromText(const std::string& text, ActivityType& value) { return ByName(text, value, ActivityType::MAX); }
bool FromText(const std::string& text, WaitsFor& value) { return ByName(text, value, WAITS_MAX); }

void XwHudButton::OpenWindow() { XwUISystem::Instance->ShowUI(m_window); }
