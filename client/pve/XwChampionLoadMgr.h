// The champion expedition.
#pragma once

class XwChampionLoadMgr {
public:
    static void EnterScene();
};
