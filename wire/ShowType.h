// Who tells the player what he has got, as the `showType` of UpdataItemMsgSC says.
#pragma once

enum ShowType : int {
    TOLD_AT_ONCE,      // lines that fly in; never in a fight
    TOLD_ELSEWHERE,    // the window or the result shows it
    TOLD_AFTER_FIGHT,  // for the result doesn't: the same lines, once he is back
};
