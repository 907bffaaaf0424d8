#include "XwLoginOpenMouldLoding.h"

#include "Engine.h"
#include "KitClips.h"
#include "Messenger.h"

XW_COMPONENT(XwLoginOpenMouldLoding)

void XwLoginOpenMouldLoding::Created() {
    Messenger::AddListener(XwMacro::CST_LOGIN_NEXT_INDEX, this, &XwLoginOpenMouldLoding::PlayMouldAni);
}

void XwLoginOpenMouldLoding::PlayMouldAni(int index) {
    const size_t at = size_t(index) - 1;  // steps count from 1
    if (at >= MonsterRoot.size()) return;
    SetActive(MonsterRoot[at], true);
    if (at < clips.size()) Play(MonsterRoot[at], clips[at]);
}
