// The sciences that a guild can research: XwGuildSUnlockData::m_scienceId.
#pragma once
#include "Enum.h"

XW_ENUM(GuildScience, HALL = 500200001, MANURE, INSOLES, NOTES, TEA);
