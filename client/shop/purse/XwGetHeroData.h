// The creature that waits for those who come back every day.
#pragma once
#include "Engine.h"
#include "XwSingleton.h"

class XwGetHeroData : public XwSingleton<XwGetHeroData> {
public:
    static void SetTime(int remainTime, int id) {  // seconds, or NONE; begins to count
        Instance->m_getHeroRemainTime = remainTime;
        Instance->m_id = id;
        Instance->m_getHerolastTime = Time::Real();
    }
    float GetLeft() const { return float(m_getHeroRemainTime) - (Time::Real() - m_getHerolastTime); }
    static constexpr int NONE = -1;
    int m_getHeroRemainTime = NONE;
    int m_id = 0;  // the day that brings it: 2, 7, 11 or 14

private:
    double m_getHerolastTime = 0;  // real time of its arrival
};
