// A label that counts down, as its text has days, hours, minutes, seconds and, as {4}, days rounded up:
//
//     <Text ref="."><XwCountdown ref="m_time" text="#SEVEN_LEAVE_TIME_TIP" over="#ACTIVITY_CLOSED"/></Text>
//     m_time->SetLeft(reply.remainTime);
//
// Over without a text of its own, it stays at 0.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwCountdown : public Component {
public:
    void SetLeft(double seconds);
    int GetLeft() const;                          // seconds, never below 0; 0 before the first SetLeft
    static std::string ToClock(int64_t seconds);  // "01:02:05", for others
    bool IsOver() const { return GetLeft() < 1; }

    Callback<> onOver;

protected:
    void Enabled() override;

private:
    Routine Count();
    void Show();

    double m_end = 0;  // of Time::Real
    bool m_isCounting = false;
    std::string text, over;
    std::string lastDay;  // in place of the text once less than a day is left; padded
    bool padded = false;  // hours, minutes and seconds have two digits
    XW_TEMPLATE(XwCountdown, Component, text, over, lastDay, padded)
};
