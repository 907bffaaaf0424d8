#include "XwAppManager.h"

#include <malloc.h>

#include "Engine.h"
#include "KitCamera.h"
#include "Settings.h"
#include "XwPlatformDataMgr.h"

void XwAppManager::ReadSettings() {
    m_musicSwitch = Settings::GetInt("m_musicOpenOrClose");
    m_soundSwitch = Settings::GetInt("m_soundOpenOrClose");
    const auto volume = [](const char* key) {
        const float stored = Settings::GetFloat(key);
        return stored == 0 ? 1 : stored;
    };
    m_musicVolumeSize = volume("m_musicSize");
    m_soundVolumeSize = volume("m_soundSize");
    m_frameRankNum = Settings::GetInt("m_framesRank");
    if (m_frameRankNum < 20) m_frameRankNum = 60;
    Time::SetTargetRate(m_frameRankNum);
    m_tripleAttackShow = Settings::GetInt("m_tripleAttackShow");
    m_actPushNum = Settings::GetInt("m_activityPush");
    m_nolPushNum = Settings::GetInt("m_routinePush");
    m_staResVersion = std::max(Settings::GetInt("ResVersion"), 0);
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

// Objects free theirs at once; what they emptied goes back to the system.
void XwAppManager::ReleaseUnusedMem() { malloc_trim(0); }
