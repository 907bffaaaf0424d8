#include "CameraMgr.h"

#include "Keys.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "PixelSceneDataMgr.h"
#include "ResourceMgr.h"
#include "Screen.h"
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
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] {
                               m_isBattle = true;
                               UpdateEnabled();
                           }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] {
                               m_isBattle = false;
                               UpdateEnabled();
                           }));
    Messenger::AddListener(XwMacro::E_ACTIVE_SCENE_CAMERA, Callback<bool>(this, [this](bool isSeen) {
                               m_isCovered = !isSeen;
                               UpdateEnabled();
                           }));
    XwAppManager::SetCameraViewportRect(m_camera);
    Keys::onWheelInWorld = [](float notches) {
        if (m_slef) m_slef->ChangeViewZoff(notches);
    };
    if (XwPlatformDataMgr::UseSingleGame()) GetObject().SetActive(false);
}

void CameraMgr::Update() {
    if (std::exchange(m_screen, Screen::GetSize()) != Screen::GetSize())
        Messenger::Broadcast(XwMacro::CST_RESET_CAMERA, m_zoomStep == 0);
}

void CameraMgr::ActiveSceneCamera(bool isActive) {
    m_isWanted = isActive;
    UpdateEnabled();
}
void CameraMgr::UpdateEnabled() { m_camera->SetEnabled(m_isWanted && !m_isCovered && !m_isBattle); }

// Half the height of the view, in tiles. On a usual screen, these enlarge the world's pictures by whole numbers: 4, 5,
// 6 and 8 times.
static constexpr float ORTHO_SIZES[] = {5.625f, 4.5f, 3.75f, 2.8125f};
void CameraMgr::ChangeViewZoff(float steps) {
    m_zoomStep = std::clamp(m_zoomStep + (steps > 0 ? 1 : -1), 0, int(std::size(ORTHO_SIZES)) - 1);
    m_camera->SetOrthoSize(ORTHO_SIZES[m_zoomStep]);
    Messenger::Broadcast(XwMacro::CST_RESET_CAMERA, m_zoomStep == 0);
}
void CameraMgr::Recover() {
    m_zoomStep = 0;
    ChangeViewZoff(-1);
}

void CameraMgr::LookAt(Vec3 position) {
    GetObject().SetPosition({position.x, position.y, GetObject().GetPosition().z});
}

Vec3 CameraMgr::GetPlaceOnMap(Vec3 position) const {
    return PixelSceneDataMgr::Instance->GetCameraPlace(position, m_camera->GetHalfView());
}

void CameraMgr::CreateWeatherEffect(const std::string& effect) {
    Destroy(m_weatherEffect);
    if (effect.empty()) return;
    m_weatherEffect = ResourceMgr::LoadCommonEffect(effect);
    if (m_weatherEffect) m_weatherEffect->SetParent(&GetObject(), false);
}
