// A line-up: the serial ids of the player's creatures by position, "12,0,34,0,0,0"; 0 is an empty position.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Formationtype.h"

struct Formationinfo {
    Formationtype m_FormationType = Formationtype::FORMATION_PVE;
    std::string m_FormationInfo = "0,0,0,0,0,0";

    bool IsContain(CreatureId serId) const;  // false for 0
    std::vector<CreatureId> GetIds() const;  // without empty positions and repetitions
    std::vector<CardPtr> GetCards() const;   // only creatures that the player still owns

    // Converts the server's TeamType; some kinds have other numbers there. MAX for kinds that the client doesn't store.
    static Formationtype FromServer(int type);
};
