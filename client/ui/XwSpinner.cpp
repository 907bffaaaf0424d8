#include "XwSpinner.h"

XW_COMPONENT(XwSpinner)
