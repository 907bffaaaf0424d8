// What an area on a map is like, with a button that leads there.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwTransmitTips : public Component {
public:
    static inline Ref<XwTransmitTips> Instance;
    void Show(int areaId, const Ref<Object>& beside);
    void Hide();

protected:
    void Created() override;

private:
    void OnClickTransmit();

    Ref<KitSprite> areaIcon;
    Ref<KitLabel> areaName, areaDes;
    int m_CurrentAreaId = 0;

    XW_TEMPLATE(XwTransmitTips, Component, areaIcon, areaName, areaDes, OnClickTransmit)
};
