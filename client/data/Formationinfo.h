// A line-up: the serial ids of owned creatures in the order of the places, "12,0,34,0,0,0"; 0 is an empty place.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Formationtype.h"

struct Formationinfo {
    Formationtype m_FormationType = Formationtype::FORMATION_PVE;
    std::string m_FormationInfo = "0,0,0,0,0,0";

    bool IsContain(int64_t serId) const;    // false for 0
    std::vector<int64_t> GetIds() const;    // without the empty places
    std::vector<CardPtr> GetCards() const;  // those that the player still owns

    // The server has numbers of its own for some kinds; MAX for kinds that the client doesn't keep.
    static Formationtype FromServer(int type);
};
