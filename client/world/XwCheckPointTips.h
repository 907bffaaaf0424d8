// <CheckPointTips/> on the main screen shows the name of an area when the player enters it, instead of the last one.
#pragma once
#include "XwTipsBase.h"

class KitLabel;

class XwCheckPointTips : public XwTipsBase {
public:
    static inline Ref<XwCheckPointTips> SharedInstance;  // null outside the world
    void ShowTips(int checkPointId);

protected:
    void Created() override { SharedInstance = this; }

private:
    Routine Show(int checkPointId);
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwCheckPointTips, XwTipsBase, m_name)
};
