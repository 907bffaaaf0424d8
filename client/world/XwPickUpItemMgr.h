// What lies on the map to be picked up: the server tells what is still there, the map where it lies.
#pragma once
#include <map>

#include "Component.h"
#include "RowPtr.h"
#include "tile_map.h"

class KitQuad;

class XwPickUpItemMgr : public Component {
protected:
    void Created() override;

private:
    void UpdatePickUpItem(const std::string& mapId, int switchType, int bornPointType);  // another map is on the screen
    void DestoryPickItem(const PixelMapObjectInfo& place);

    std::map<int, Ref<Object>> m_PickUpItemDict;  // by the number of the place
    XW_TEMPLATE(XwPickUpItemMgr, Component)
};

// One of them. A tap brings the player there; who stands beside it picks it up.
class XwPickItemInfo : public Component {
public:
    void SetPickItemInfo(const PixelMapObjectInfo& place);
    const PixelMapObjectInfo& GetItemInfo() const { return m_ItemInfo; }

protected:
    void Created() override;

private:
    void OnClickPickUpItem(int id);
    void CallbackItem();
    void UpdateScenePickUp(const PixelMapObjectInfo& place);
    Routine LongAddPress();

    PixelMapObjectInfo m_ItemInfo;
    RowPtr<XwLocalPickItemInfo> m_pickItem;
    Ref<KitQuad> m_ball;              // what lies open
    Ref<Object> m_boxEff, m_openEff;  // what lies in a box; what is seen when it opens

    XW_TEMPLATE(XwPickItemInfo, Component, m_ball, m_boxEff, m_openEff)
};
