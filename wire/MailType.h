// What a letter is, MailMsg::mailType; all others bring words and things.
#pragma once
#include "Enum.h"

XW_ENUM(MailType, UNLISTED = 8, CREATURE);
