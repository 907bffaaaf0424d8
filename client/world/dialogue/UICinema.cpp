#include "UICinema.h"

#include "Engine.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwCommon.h"

XW_COMPONENT(UICinema)

void UICinema::F_Create(Callback<> onSkip) {
    if (!m_Instance)
        if (const auto object = Make("Windows/UICinema")) {
            m_Instance = object->Get<UICinema>();
            XwAppManager::SetCameraViewportRect(object, true);
        }
    if (!m_Instance) return;
    m_Instance->m_OnSkip = std::move(onSkip);
    SetActive(m_Instance, true);
    XwCommon::F_SetCameraDepthToMax(m_Instance);
}
Ref<Object> UICinema::GetPlace() { return m_Instance && IsActive(m_Instance) ? m_Instance->m_place : Ref<Object>(); }
void UICinema::F_Close() { SetActive(m_Instance, false); }
