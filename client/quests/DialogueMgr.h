// Scripted dialogues.
#pragma once
#include "rec.h"

class DialogueMgr {
public:
    static inline rec::List<int32_t> m_HaveUnlockId;  // those already played
    static void F_Start(int dialogueId);                 // plays it, if it may be played now
};
