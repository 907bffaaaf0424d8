// The champion expedition.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "champion_expedition.h"

class XwChampionLoadMgr {
public:
    static void EnterScene();
    static bool IsHavePetIn();      // creatures are in the team
    static bool IsAllPetIsDeath();  // and all of them sleep
    static inline std::vector<CardPtr> cardList;
    static inline ChampionTarget mChampionTarget;  // who is next
};
