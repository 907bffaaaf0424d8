// A label that counts down. In its text, {0} to {3} are days, hours, minutes and seconds, {4} is days rounded up:
//
//     <Text ref="."><XwCountdown ref="m_time" text="#SEVEN_LEAVE_TIME_TIP" over="#ACTIVITY_CLOSED"/></Text>
//     m_time->SetLeft(reply.remainTime);
//
// Without the text `over`, it stays at 0 at the end.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwCountdown : public Component {
public:
    void SetLeft(double seconds);
    int GetLeft() const;                          // seconds, never below 0; 0 before the first SetLeft
    static std::string ToClock(int64_t seconds);  // "01:02:05", for other labels
    bool IsOver() const { return GetLeft() < 1; }

    Callback<> onOver;

protected:
    void Enabled() override;

private:
    Routine Count();
    void Show();

    double m_end = 0;  // in Time::Real()
    bool m_isCounting = false;
    std::string text, over;
    std::string lastDay;  // replaces `text` during the last 24 hours; always padded
    bool padded = false;  // hours, minutes and seconds have two digits
    XW_TEMPLATE(XwCountdown, Component, text, over, lastDay, padded)
};
