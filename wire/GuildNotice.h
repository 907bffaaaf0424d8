// What a guild tells a player: AllianceNoticeSC::noticeType. Its targetId is the number of applicants whom the player
// may answer (APPLICATION), or the id of the player's guild (MEMBERSHIP).
#pragma once
#include "Enum.h"

XW_ENUM(GuildNotice, APPLICATION = 1, MEMBERSHIP);
