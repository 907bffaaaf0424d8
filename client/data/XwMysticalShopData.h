// How long the travelling shop will stay.
#pragma once
#include "Engine.h"
#include "XwSingleton.h"

class XwMysticalShopData : public XwSingleton<XwMysticalShopData> {
public:
    static void GetMysticalRemainTime(int seconds) {  // to be called when the server has sent the time
        Instance->m_mysticalRemainTime = seconds;
        Instance->m_lastMysticalTime = Time::Real();
    }
    static float GetLeft() {
        return float(Instance->m_mysticalRemainTime) - (Time::Real() - Instance->m_lastMysticalTime);
    }

private:
    int m_mysticalRemainTime = 0;
    double m_lastMysticalTime = 0;  // when it was sent, in Time::Real()
};
