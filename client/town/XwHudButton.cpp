#include "XwHudButton.h"

#include "Engine.h"
#include "KitSprite.h"
#include "OpenUIStyle.h"
#include "XwFunctionOpen.h"
#include "XwSetRedPoint.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"

XW_COMPONENT(XwHudButton)

template <class E>
static bool ByName(const std::string& text, E& value) {
    static const EnumNames names = ReadEnumNames(EnumList(E()));
    const auto found = std::ranges::find(names, text, &EnumNames::value_type::second);
    if (found != names.end()) value = E(found->first);
    return text.empty() || found != names.end();
}
bool FromText(const std::string& text, ActivityType& value) { return ByName(text, value); }
bool FromText(const std::string& text, OpenUIStyle& value) { return ByName(text, value); }
bool FromText(const std::string& text, SystemType& value) { return ByName(text, value); }

bool XwHudButton::ShowRedPoint() const {
    const bool waits = XwSetRedPoint::IsOn(GetObject().GetName());
    SetActive(GetObject().Find("RedPoint"), waits);
    return waits;
}

void XwHudButton::ShowIsOpen() const {
    if (m_feature) GetObject().Get<KitSprite>()->SetGray(!XwFunctionOpen::IsLevelReached(m_feature));
}

void XwHudButton::Clicked() { XwSetRedPoint::OnOpened(GetObject().GetName()); }
void XwHudButton::Open() {
    if (m_place) XwUIDataMgr::OpenUI(m_place);
    else XwUISystem::Instance->ShowUI(m_window);
}
