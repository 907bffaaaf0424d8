// A row for one source of an item: a feature, or an NPC who gives the item when defeated. A click leads there.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwShowInfoItem : public Component {
public:
    void Create(int source, int itemId);  // `source` is from the item's m_droppingLevelList

protected:
    void OnClick();

private:
    std::string GetLock() const;  // why the player can't go there yet; "" if they can

    int m_source = 0, m_itemId = 0;
    Ref<KitSprite> m_areaIcon, m_portrait;
    Ref<KitLabel> m_areaNameLabel;
    Ref<Object> m_Gray;
    XW_TEMPLATE(XwShowInfoItem, Component, m_areaIcon, m_portrait, m_areaNameLabel, m_Gray, OnClick)
};
