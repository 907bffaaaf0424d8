// The player's line-ups.
#pragma once

class XwTeamsData {
public:
    static void SetTeams(const GetFormationsSC& formations);
    static void UpdateAllRealData();  // the server took what was edited
};
