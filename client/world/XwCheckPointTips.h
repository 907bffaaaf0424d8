// The name of the area that the player has entered: <CheckPointTips/> on the main screen. A new area replaces the last.
#pragma once
#include "XwTipsBase.h"

class KitLabel;

class XwCheckPointTips : public XwTipsBase {
public:
    static inline Ref<XwCheckPointTips> SharedInstance;  // none outside the world
    void ShowTips(int checkPointId);

protected:
    void Created() override { SharedInstance = this; }

private:
    Routine Show(int checkPointId);
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwCheckPointTips, XwTipsBase, m_name)
};
