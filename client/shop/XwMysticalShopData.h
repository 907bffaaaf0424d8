// How long the travelling shop stays.
#pragma once
#include "Engine.h"

class XwMysticalShopData {
public:
    static void GetMysticalRemainTime(int seconds) {  // as the server has just told
        m_mysticalRemainTime = seconds;
        m_lastMysticalTime = Time::Real();
    }
    static float GetLeft() { return float(m_mysticalRemainTime) - (Time::Real() - m_lastMysticalTime); }

private:
    static inline int m_mysticalRemainTime = 0;
    static inline float m_lastMysticalTime = 0;  // real time of its arrival
};
