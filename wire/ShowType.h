// How players are told what they have received: `showType` of UpdataItemMsgSC.
#pragma once

enum ShowType : int {
    TOLD_AT_ONCE,      // by floating lines; never during a fight
    TOLD_ELSEWHERE,    // by the window, or the result of the fight
    TOLD_AFTER_FIGHT,  // by floating lines after the fight, because its result doesn't show them
};
