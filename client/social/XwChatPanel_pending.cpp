#include "XwChatPanel.h"

#include "Pending.h"

// clang-format off
XW_COMPONENT(XwChatPanel)
