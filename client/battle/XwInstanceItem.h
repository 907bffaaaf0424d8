// Battles that are put together by the game itself.
#pragma once

class XwInstanceItem {
public:
    static void TESTCASE_EnterBattle();  // the trial battle
};
