// The task of the main line on the main screen.
#pragma once
#include "XwTaskItem.h"

class XwCityMainTaskItem : public XwTaskItem {
public:
    bool ResetView() override;

    XW_TEMPLATE(XwCityMainTaskItem, XwTaskItem)
};
