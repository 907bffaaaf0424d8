#include "XwLampRing.h"

#include "Engine.h"
#include "Template.h"
#include "XwLockScreenWindow.h"

XW_COMPONENT(XwLampRing)

void XwLampRing::Set(int place) {
    m_place = place;
    for (size_t i = 0; i < lamps.size(); ++i) SetActive(lamps[i], int(i) == place);
}

int XwLampRing::Next(int place) const {
    const int count = int(lamps.size());
    for (int i = 1; i <= count; ++i)
        if (const int next = (place + i) % count; !m_isClosed || !m_isClosed(next)) return next;
    return place;
}

void XwLampRing::Run(int target, Callback<> stopped) {
    m_stopped = std::move(stopped);
    int open = 0, way = 0;
    for (size_t i = 0; i < lamps.size(); ++i) open += !m_isClosed || !m_isClosed(int(i));
    for (int at = m_place; at != target && way <= int(lamps.size()); ++way) at = Next(at);
    if (way > int(lamps.size())) way = 0;  // the target is closed
    StopRoutine(&XwLampRing::Go);
    StartRoutine(&XwLampRing::Go, rounds * open + way);
}

Routine XwLampRing::Go(int steps) {
    constexpr float FOREVER = 999;
    XwLockScreenWindow::Create(FOREVER);
    float wait = 0.05f;
    for (int step = 1; step <= steps; ++step) {
        Set(Next(m_place));
        if (step > steps - slow) wait += brake;
        co_await RealSeconds(wait);
    }
    XwLockScreenWindow::Hide();
    const Callback<> stopped = std::exchange(m_stopped, {});
    stopped();
}

void XwLampRing::Disabled() {
    if (m_stopped) XwLockScreenWindow::Hide();
    m_stopped = {};
}
