#include "XwTaskItem.h"

XW_COMPONENT(XwTaskItem)
