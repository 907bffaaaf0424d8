// How players are told what they have received: `showType` of UpdataItemMsgSC.
#pragma once

enum ShowType : int {
    SHOW_NOW,          // by floating lines; never during a fight
    SHOWN_ELSEWHERE,   // by the window, or the result of the fight
    SHOW_AFTER_FIGHT,  // by floating lines after the fight, because its result doesn't show them
};
