// The small map of the main screen: the area, its weather, who is where, and the task at hand.
#pragma once
#include <map>

#include "Component.h"

class KitLabel;
class KitSprite;
class KitWidget;
class XwSceneNpcInfo;
class XwTaskMapItem;

class XwMiniMapMgr : public Component {
public:
    static inline Ref<XwMiniMapMgr> Instance;

    // All maps place their marks with these: a place of the world, from the middle of its map.
    Vec3 TransPos(Vec3 position) const { return position - m_HomePos; }
    float ScaleX() const { return m_ScaleX; }  // of the small map, units a tile; 0 before the map stands
    float ScaleY() const { return m_ScaleY; }
    float m_SceneWidth = 120, m_SceneHeight = 120;  // of the world's map, tiles

    void SetWeather(int weatherId);
    void SetMapAreaName(const std::string& name);
    void SetGulidWarPos(bool show, Vec3 position);
    void CreateMapItem(Object& target, int kind);  // XwSceneDataMgr::TargetType
    void ClearMapItem(Object& target);
    void EnableOrDisableItem(const Ref<Object>& target, bool enable);
    void ClearAll();

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Disabled() override;

private:
    void ShowArea();
    void MeasureScene();
    void ShowTask(XwSceneNpcInfo& npc);
    void ShowBackToLastPos(int npcId, bool show);
    void OnClickBackCity();
    void OnClickNpcList();
    void OnClickBackToLastPos();

    Vec3 m_HomePos;  // the middle of the map
    float m_ScaleX = 0, m_ScaleY = 0;
    std::map<Object*, Ref<Object>> m_MapItemDict;
    Ref<KitWidget> m_MiniMap;
    Ref<KitLabel> m_areaNameLabel;
    Ref<KitSprite> m_mapBgSpt, weather;
    Ref<Object> mapItemGo, m_gulidWarTip, m_backToLastPosBtn;
    Ref<XwTaskMapItem> m_taskMapItem;

    XW_TEMPLATE(XwMiniMapMgr, Component, m_MiniMap, m_areaNameLabel, m_mapBgSpt, weather, mapItemGo, m_gulidWarTip,
                m_backToLastPosBtn, OnClickBackCity, OnClickNpcList, OnClickBackToLastPos)
};
