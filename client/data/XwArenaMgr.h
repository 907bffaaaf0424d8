// The player's score and rank in the arena.
#pragma once
#include "XwSingleton.h"

class XwArenaMgr : public XwSingleton<XwArenaMgr> {
public:
    // Fights don't change this, so that their results can show the difference. The arena window updates it.
    struct {
        int m_ArenaIntegral = 0;  // score
        int m_Dan = 0;            // rank, 1 to 8; 0 before the first reply
    } m_ArenaData;
    static void CloseHonorShop();  // updates the arena's data after one of its shops was closed

private:
    friend XwSingleton;
    XwArenaMgr();
    void OnInfo(const ArenaInfoSC& info);
};
