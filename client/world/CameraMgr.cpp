#include "CameraMgr.h"

#include "Keys.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "PixelSceneDataMgr.h"
#include "ResourceMgr.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"
#include "tile_map.h"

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
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] { m_isBattle = true, Look(); }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] { m_isBattle = false, Look(); }));
    Messenger::AddListener(XwMacro::E_ACTIVE_SCENE_CAMERA,
                           Callback<bool>(this, [this](bool isSeen) { m_isCovered = !isSeen, Look(); }));
    XwAppManager::SetCameraViewportRect(m_camera);
    Keys::zoom = [](float notches) {
        if (m_slef) m_slef->ChangeViewZoff(notches);
    };
    if (XwPlatformDataMgr::UseSingleGame()) GetObject().SetActive(false);
}

void CameraMgr::ActiveSceneCamera(bool isActive) { m_isWanted = isActive, Look(); }
void CameraMgr::Look() { m_camera->SetEnabled(m_isWanted && !m_isCovered && !m_isBattle); }

// The world is enlarged by whole numbers: these are four, five, six and eight times on a usual screen.
static constexpr float SIZES[] = {5.625f, 4.5f, 3.75f, 2.8125f};
void CameraMgr::ChangeViewZoff(float steps) {
    m_nearer = std::clamp(m_nearer + (steps > 0 ? 1 : -1), 0, int(std::size(SIZES)) - 1);
    m_camera->SetOrthoSize(SIZES[m_nearer]);
    Messenger::Broadcast(XwMacro::CST_RESET_CAMERA, m_nearer == 0);
}
void CameraMgr::Recover() {
    m_nearer = 0;
    ChangeViewZoff(-1);
}

void CameraMgr::LookAt(Vec3 position) {
    GetObject().SetPosition({position.x, position.y, GetObject().GetPosition().z});
}

// The map says between which tiles the view's middle stays; a wider screen must not show what lies behind them.
Vec3 CameraMgr::GetPlaceOnMap(Vec3 position) const {
    const PixelSceneDataMgr& map = *PixelSceneDataMgr::Instance;
    if (!map.GetCurrMapContext()) return position;
    const PixelMapTileBaseInfo first = map.GetCameraBorderTopLeft(), last = map.GetCameraBorderBottomRight();
    const auto within = [](float at, int firstTile, int lastTile, float half, int tiles) {
        at = std::clamp(at, float(firstTile) + 0.5f, float(std::max(firstTile, lastTile)) + 0.5f);
        return half * 2 >= float(tiles) ? float(tiles) / 2 : std::clamp(at, half, float(tiles) - half);
    };
    const Vec2 half = m_camera->GetHalfView();
    return {within(position.x, first.m_col, last.m_col, half.x, map.GetCurrMapMaxCol()),
            -within(-position.y, first.m_row, last.m_row, half.y, map.GetCurrMapMaxRow())};
}

void CameraMgr::CreateWeatherEffect(const std::string& effect) {
    Destroy(m_weatherEffect);
    if (effect.empty()) return;
    m_weatherEffect = ResourceMgr::LoadCommonEffect(effect);
    if (m_weatherEffect) m_weatherEffect->SetParent(&GetObject(), false);
}
