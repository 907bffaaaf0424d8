// When the next point of stamina comes.
#pragma once
#include "Engine.h"
#include "XwSingleton.h"

class XwGetTiredData : public XwSingleton<XwGetTiredData> {
public:
    static void SetTiredRemainTime(int remainTime);  // seconds, as the server has just told
    float GetLeft() const { return float(m_tiredRemainTime) - (Time::Real() - m_lastTime); }
    int m_tiredRemainTime = 0;

private:
    double m_lastTime = 0;  // real time of its arrival
};
