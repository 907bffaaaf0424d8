#include "XwCountdown.h"

#include "Engine.h"
#include "KitLabel.h"
#include "Template.h"
#include "Texts.h"

XW_COMPONENT(XwCountdown)

void XwCountdown::SetLeft(double seconds) {
    m_end = Time::Real() + seconds;
    m_isCounting = seconds >= 1;
    Enabled();
}
int XwCountdown::GetLeft() const {
    constexpr double MAX_SECONDS = std::numeric_limits<int>::max();
    return m_end ? int(std::clamp(std::ceil(m_end - Time::Real() - 0.001), 0.0, MAX_SECONDS)) : 0;
}

void XwCountdown::Enabled() {
    Show();
    StopRoutine(&XwCountdown::Count);
    if (m_isCounting) StartRoutine(&XwCountdown::Count);
}

Routine XwCountdown::Count() {
    do {  // never ends immediately, since the listener may set it again
        co_await RealSeconds(0.25f);
        Show();
    } while (!IsOver());
    m_isCounting = false;
    onOver();
}

static std::string PadTwoDigits(int64_t number) { return Format("{0:D2}", number); }

std::string XwCountdown::ToClock(int64_t seconds) {
    return PadTwoDigits(seconds / 3600) + ":" + PadTwoDigits(seconds / 60 % 60) + ":" + PadTwoDigits(seconds % 60);
}

void XwCountdown::Show() {
    const int left = GetLeft(), hours = left / 3600 % 24, minutes = left / 60 % 60, seconds = left % 60;
    KitLabel& label = *Get<KitLabel>();
    if (!left && !over.empty()) return label.SetText(over);
    const bool isLastDay = !lastDay.empty() && left < 86400;
    const int begun = left / 86400 + (left % 86400 > 0);
    if (!padded && !isLastDay) return label.SetText(Format(text, left / 86400, hours, minutes, seconds, begun));
    label.SetText(Format(isLastDay ? lastDay : text, left / 86400, PadTwoDigits(hours), PadTwoDigits(minutes),
                         PadTwoDigits(seconds), begun));
}
