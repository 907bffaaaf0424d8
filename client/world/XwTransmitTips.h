// What an area is like, beside its point on the map of the world, with the way there.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitTexture;

class XwTransmitTips : public Component {
public:
    static inline Ref<XwTransmitTips> Instance;  // none while no map of the world is open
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
