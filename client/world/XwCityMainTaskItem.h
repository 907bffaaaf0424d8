// The task of the main line on the main screen.
#pragma once
#include "XwTaskItem.h"

class XwCityMainTaskItem : public XwTaskItem {
    XW_TEMPLATE(XwCityMainTaskItem, XwTaskItem)
};
