// What a guild tells a player: AllianceNoticeSC::noticeType. APPLICATION lights the red dot of the applications, and
// NO_APPLICATION puts it out. Other clients ignore the latter, and other servers don't send it. For MEMBERSHIP,
// targetId is the id of the player's guild, 0 if they have left.
#pragma once
#include "Enum.h"

XW_ENUM(GuildNotice, APPLICATION = 1, MEMBERSHIP, NO_APPLICATION);
