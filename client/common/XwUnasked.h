// Windows that open by themselves. They open one after the other, and only while the player isn't busy with anything
// else. Those about what the player has achieved come first, offers last.
//
//     XwUnasked::Open(XwUnasked::FEATURE, Callback<>([type] { XwFunctionOpenWindow::Create(type); }));
#pragma once
#include <vector>

#include "Callback.h"
#include "XwSingleton.h"

class XwUnasked : public XwSingleton<XwUnasked> {
public:
    enum Priority : int { LEVEL, BADGE, STORY, CREATURES, FEATURE, NEWS, OFFER };
    static void Open(Priority turn, Callback<> open);  // those of the same kind open in the order of these calls
    // For a window that the player has asked for: opens it at once, or after the current dialogue.
    static void OpenAfterTalk(const Callback<>& open);
    static void OpenNext();      // called by the main screen in every frame
    static bool IsOpenOrNext();  // whether one is open or, since the player is free, about to open
    // Whether there is no talk, battle or scene, and nothing in front of the map: no window, no lock, no pending
    // request.
    static bool IsPlayerFree();
    static bool IsIdle() { return !Instance->m_isOpen && Instance->m_waiting.empty(); }  // tutorials wait for this
    static inline bool m_isTutorialIdle = true;  // no tutorial leads the player step by step

    // Features register what keeps the player busy without a window. OpenAfterTalk() only waits for a TALK.
    //     static const XwUnasked::Busy s_busy(XwUnasked::SCENE, &DialogueMgr::IsPlaying);
    enum Occupation { TALK, SCENE };
    struct Busy {
        Busy(Occupation occupation, bool (*isBusy)());
    };

private:
    struct Entry {
        Priority turn;
        Callback<> open;
    };
    std::vector<Entry> m_waiting;
    bool m_isOpen = false;  // whether the last one is still open
};
