#include "XwTipsBase.h"

XW_COMPONENT(XwTipsBase)
