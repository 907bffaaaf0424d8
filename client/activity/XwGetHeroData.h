// The next creature that the player gets for logging in on several days.
#pragma once
#include "Engine.h"
#include "XwSingleton.h"

class XwGetHeroData : public XwSingleton<XwGetHeroData> {
public:
    static void SetTime(int remainTime, int id) {  // in seconds, or NONE; starts the countdown
        Instance->m_getHeroRemainTime = remainTime;
        Instance->m_id = id;
        Instance->m_getHerolastTime = Time::Real();
    }
    float GetLeft() const { return float(m_getHeroRemainTime) - (Time::Real() - m_getHerolastTime); }
    static constexpr int NONE = -1;
    int m_getHeroRemainTime = NONE;
    int m_id = 0;  // day on which the player gets it: 2, 7, 11 or 14

private:
    double m_getHerolastTime = 0;  // real time of the last SetTime()
};
