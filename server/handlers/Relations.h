// The relation that the client shows beside the name of another player: 0 none, 1 friend, 2 member of the same guild.
#pragma once

class Session;

int GetRelation(Session& session, PlayerId playerId);
