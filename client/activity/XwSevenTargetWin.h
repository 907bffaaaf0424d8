// Targets of the first seven days.
#pragma once
#include "XwUIWindow.h"

class XwSevenTargetWin : public XwUIWindow {
public:
    static void CreateWindow();
    static inline Ref<XwSevenTargetWin> instance;  // the open one
    void CloseBtnClick();
};
