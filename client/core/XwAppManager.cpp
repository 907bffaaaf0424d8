#include "XwAppManager.h"

#include <malloc.h>

#include "Engine.h"
#include "KitCamera.h"
#include "Settings.h"
#include "XwPlatformDataMgr.h"

namespace {

// A setting of the player: its key in the settings file, the variable that contains it, and its default.
template <class T>
struct Setting {
    const char* key;
    T& value;
    T fallback;
};
const Setting<int> NUMBERS[] = {
    {"m_musicOpenOrClose", XwAppManager::m_musicSwitch, 0},
    {"m_soundOpenOrClose", XwAppManager::m_soundSwitch, 0},
    {"m_framesRank", XwAppManager::m_frameRankNum, 60},
    {"m_tripleAttackShow", XwAppManager::m_tripleAttackShow, 0},
    {"m_activityPush", XwAppManager::m_actPushNum, 0},
    {"m_routinePush", XwAppManager::m_nolPushNum, 0},
    {"ClassicMusicSwitch", XwAppManager::m_musicStyle, XwAppManager::CLASSIC},
};
const Setting<float> VOLUMES[] = {
    {"m_musicSize", XwAppManager::m_musicVolumeSize, 1},
    {"m_soundSize", XwAppManager::m_soundVolumeSize, 1},
};

}  // namespace

void XwAppManager::ReadSettings() {
    for (const auto& [key, value, fallback] : NUMBERS) value = Settings::GetInt(key, fallback);
    for (const auto& [key, value, fallback] : VOLUMES) value = Settings::GetFloat(key, fallback);
    Time::SetTargetRate(m_frameRankNum);
    m_frameRankNum = Time::GetTargetRate();
    m_staResVersion = std::max(Settings::GetInt("ResVersion"), 0);
}
void XwAppManager::StoreSettings() {
    for (const auto& [key, value, fallback] : NUMBERS)
        if (value != Settings::GetInt(key, fallback)) Settings::SetInt(key, value, Settings::EVERYWHERE);
    for (const auto& [key, value, fallback] : VOLUMES)
        if (value != Settings::GetFloat(key, fallback)) Settings::SetFloat(key, value, Settings::EVERYWHERE);
}

void XwAppManager::SetCameraViewportRect(const Ref<KitCamera>& camera) {
    if (camera) camera->SetAspect(16.f / 9);
}
void XwAppManager::SetCameraViewportRect(const Refs<KitCamera>& cameras) {
    for (const auto& camera : cameras) SetCameraViewportRect(camera);
}
void XwAppManager::SetCameraViewportRect(const Ref<Object>& root, bool includeHiden) {
    if (root) SetCameraViewportRect(root->GetAllBelow<KitCamera>(includeHiden));
}

std::string XwAppManager::GetLoginWindowSceneName() {
    return XwPlatformDataMgr::UseSingleGame() ? "LoginWindow_1" : "LoginWindow";
}

std::string XwAppManager::GetPrefabReviewAffix() {
    const int type = XwPlatformDataMgr::GetReviewUiType();
    if (IsApCheck() && type != 0) return "_" + std::to_string(type);
    return XwPlatformDataMgr::IsFakeModel() ? "_2" : "";
}
std::string XwAppManager::GetUISpriteNameAffix() { return XwPlatformDataMgr::GetReviewUiType() == 0 ? "_old" : ""; }

int XwAppManager::GetPlayGameTime() { return int(Time::Real() - PlayerLoginTime); }

// Objects free their memory when they are destroyed. This returns free heap memory to the system.
void XwAppManager::ReleaseUnusedMem() { malloc_trim(0); }
