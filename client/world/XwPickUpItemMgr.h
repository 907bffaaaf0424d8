// The items on the map that can be picked up. The server says which ones are left, the map's file where they are.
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
    void UpdatePickUpItem(const std::string& mapId, int switchType, int bornPointType);  // the map has changed
    void DestoryPickItem(const PixelMapObjectInfo& place);

    std::map<int, Ref<Object>> m_PickUpItemDict;  // by the id of the place
    XW_TEMPLATE(XwPickUpItemMgr, Component)
};

// One of these items. After a tap on it, the player walks there and picks it up.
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
    Ref<KitQuad> m_ball;              // an item without a box
    Ref<Object> m_boxEff, m_openEff;  // the box; the effect when it opens

    XW_TEMPLATE(XwPickItemInfo, Component, m_ball, m_boxEff, m_openEff)
};
