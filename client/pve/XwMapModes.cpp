#include "XwMapModes.h"

#include "Messenger.h"
#include "SafariSceneMgr.h"
#include "XwChampionLoadMgr.h"
#include "XwDupMgr.h"
#include "XwSceneDataMgr.h"

XW_COMPONENT(XwMapModes)

void XwMapModes::Created() { Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwMapModes::OnMap); }

void XwMapModes::OnMap(const std::string&, int, int) {
    Destroy(std::exchange(m_mode, {}));
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate)) m_mode = XwDupMgr::Enter();
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Champion)) m_mode = XwChampionLoadMgr::Begin();
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari)) m_mode = SafariSceneMgr::Begin();
}
