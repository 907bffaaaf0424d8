// The catching zone: what the player takes there.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "XwSingleton.h"

class SafariSceneMgr : public XwSingleton<SafariSceneMgr> {
public:
    std::vector<CardPtr> cardList;  // the team
};
