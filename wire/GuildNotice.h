// What a guild tells a player: AllianceNoticeSC::noticeType.
#pragma once
#include "Enum.h"

XW_ENUM(GuildNotice, APPLICATION = 1, MEMBERSHIP);
