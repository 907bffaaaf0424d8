// The description of an area beside its mark on the world map, with a button to go there.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitTexture;

class XwTransmitTips : public Component {
public:
    static inline Ref<XwTransmitTips> Instance;  // null unless the world map is open
    void Show(int areaId, const Ref<Object>& point);
    void Hide();

protected:
    void Created() override;

private:
    void OnTransmit();

    RowPtr<XwLocalVNAreaInfo> m_area;
    Ref<KitTexture> areaIcon;
    Ref<KitLabel> areaName, areaDes;
    XW_TEMPLATE(XwTransmitTips, Component, areaIcon, areaName, areaDes, Hide, OnTransmit)
};
