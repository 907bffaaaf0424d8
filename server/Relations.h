// What stands beside the names of those whom a player knows.
#pragma once

class Session;

int GetRelation(Session& session, int who);
