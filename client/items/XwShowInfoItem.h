// A place where an item comes from: a feature, or somebody who gives it when beaten. A touch goes there.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwShowInfoItem : public Component {
public:
    void Create(int source, int itemId);  // a source as item rows name it

protected:
    void OnClick();

private:
    std::string GetLock() const;  // why one can't go there yet; empty: one can

    int m_source = 0, m_itemId = 0;
    Ref<KitSprite> m_areaIcon, m_portrait;
    Ref<KitLabel> m_areaNameLabel;
    Ref<Object> m_Gray;
    XW_TEMPLATE(XwShowInfoItem, Component, m_areaIcon, m_portrait, m_areaNameLabel, m_Gray, OnClick)
};
