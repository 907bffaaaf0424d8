#include "XwUICursor.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "Touch.h"
#include "XwAppManager.h"

XW_COMPONENT(XwUICursor)

constexpr float LARGER = 1.2f;

void XwUICursor::Created() {
    instance = this;
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(GetObject().GetBelow<KitCamera>(true));
    Messenger::AddListener(XwMacro::CST_ONCLICK_EXT_PROC, this, &XwUICursor::Clear);
}

void XwUICursor::Set(const Ref<Object>& slot) {
    Clear();
    if (!slot || (!instance && !Make("CommonWindows/XwUICursor"))) return;
    const Ref<Object> copy = Copy(slot, instance->m_place);
    if (!copy) return;
    copy->SetLocalScale(LARGER);
    // Removes all components that act or take touches: only the picture is needed.
    for (const Ref<Component>& component : copy->GetAllBelow<Component>(true))
        if (!(component->GetType().hooks & (IS_WIDGET | IS_PANEL))) Object::Remove(component);
    instance->Follow();
}

void XwUICursor::Clear() {
    if (instance) instance->m_place->DestroyChildren();
}

void XwUICursor::Follow() { m_place->SetLocalPosition(Touch::GetPositionOn(*m_place->GetParent())); }
