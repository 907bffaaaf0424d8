// The recipients of a chat line: `chatType`. TO_ALL is the chat of all servers.
#pragma once
#include "Enum.h"

XW_ENUM(ChatType, TO_WORLD = 1, TO_GUILD, TO_ONE, TO_ALL);
