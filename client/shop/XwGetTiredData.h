// When the next point of stamina comes.
#pragma once
#include "Engine.h"

class XwGetTiredData {
public:
    static void SetTiredRemainTime(int remainTime);  // seconds, as the server has just told
    static float GetLeft() { return float(m_tiredRemainTime) - (Time::Real() - m_lastTime); }
    static inline int m_tiredRemainTime = 0;

private:
    static inline float m_lastTime = 0;  // real time of its arrival
};
