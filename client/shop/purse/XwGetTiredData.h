// The time until the next point of stamina is restored.
#pragma once
#include "Engine.h"
#include "XwSingleton.h"

class XwGetTiredData : public XwSingleton<XwGetTiredData> {
public:
    static void SetTiredRemainTime(int remainTime) {  // in seconds; called when the server has sent it
        Instance->m_tiredRemainTime = remainTime;
        Instance->m_lastTime = Time::Real();
    }
    float GetLeft() const { return float(m_tiredRemainTime) - (Time::Real() - m_lastTime); }
    int m_tiredRemainTime = 0;

private:
    double m_lastTime = 0;  // real time of the last SetTiredRemainTime()
};
