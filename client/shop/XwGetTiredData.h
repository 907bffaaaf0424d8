// When the next point of stamina comes.
#pragma once

class XwGetTiredData {
public:
    static void SetTiredRemainTime(int remainTime);
};
