#include "XwSceneDataMgr.h"

#include "XwConfig.h"
#include "scene_table.h"

static const XwConfig<XwLocalSceneInfo> s_file("/Xml/RC2/scene.pb");
static const XwModelManager s_areas(s_file, &XwLocalSceneInfo::m_VNAreaInfoList, &XwLocalVNAreaInfo::m_id);

const XwLocalVNAreaInfo* XwSceneDataMgr::GetAreaInfo(int areaId) { return s_areas.Get(areaId); }

const XwLocalTreasureCntx::AreaInfo* XwSceneDataMgr::GetTreasureArea(int pointId) {
    if (s_file->m_treasureCntx)
        for (const auto& area : s_file->m_treasureCntx->m_areaInfoList)
            if (area.m_pointId == pointId) return &area;
    return nullptr;
}
