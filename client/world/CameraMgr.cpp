#include "CameraMgr.h"

#include "KitCamera.h"
#include "Messenger.h"
#include "ResourceMgr.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"

XW_COMPONENT(CameraMgr)

Ref<CameraMgr> CameraMgr::SharedInstance() {
    if (m_slef) return m_slef;
    const Ref<Object> eye = Make("Prefabs/Player/FollowCamera");
    return eye ? Ref<CameraMgr>(&eye->Add<CameraMgr>()) : Ref<CameraMgr>();
}

void CameraMgr::Created() {
    m_slef = this;
    m_camera = Get<KitCamera>();
    GetObject().SurviveSceneLoads();
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] { ActiveSceneCamera(false); }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] { ActiveSceneCamera(true); }));
    XwAppManager::SetCameraViewportRect(m_camera);
    if (XwPlatformDataMgr::UseSingleGame()) GetObject().SetActive(false);
}

void CameraMgr::ActiveSceneCamera(bool isActive) { m_camera->SetEnabled(isActive); }

void CameraMgr::LookAt(Vec3 position) {
    GetObject().SetPosition({position.x, position.y, GetObject().GetPosition().z});
}

void CameraMgr::CreateWeatherEffect(const std::string& effect) {
    Destroy(m_weatherEffect);
    if (effect.empty()) return;
    m_weatherEffect = ResourceMgr::LoadCommonEffect(effect);
    if (m_weatherEffect) m_weatherEffect->SetParent(&GetObject(), false);
}
