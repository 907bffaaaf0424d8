// The creature that waits for those who come back every day.
#pragma once

class XwGetHeroData {
public:
    static void SetTime(int remainTime, int id);  // seconds; begins to count
};
