// What a line of the chat leads to, ChatMsg::msgType: a thing or a creature that is shown, a room of the rings, a team.
// An applicant's leads nowhere, but whoever it is for hears it in any window, as he does those of rooms and teams.
#pragma once
#include "Enum.h"

XW_ENUM(ChatLink, NOTHING, ITEM, CREATURE, RING_ROOM = 4, TEAM, APPLICANT);
