// What a chat line links to (ChatMsg::msgType): an item, a creature, a room of the rings, or a team. APPLICANT has no
// link. Like rooms and teams, it is announced to its recipient in every window.
#pragma once
#include "Enum.h"

XW_ENUM(ChatLink, NOTHING, ITEM, CREATURE, RING_ROOM = 4, TEAM, APPLICANT);
