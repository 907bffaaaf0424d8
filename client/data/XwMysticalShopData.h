// How long the travelling shop stays.
#pragma once
#include "Engine.h"
#include "XwSingleton.h"

class XwMysticalShopData : public XwSingleton<XwMysticalShopData> {
public:
    static void GetMysticalRemainTime(int seconds) {  // as the server has just told
        Instance->m_mysticalRemainTime = seconds;
        Instance->m_lastMysticalTime = Time::Real();
    }
    static float GetLeft() {
        return float(Instance->m_mysticalRemainTime) - (Time::Real() - Instance->m_lastMysticalTime);
    }

private:
    int m_mysticalRemainTime = 0;
    double m_lastMysticalTime = 0;  // real time of its arrival
};
