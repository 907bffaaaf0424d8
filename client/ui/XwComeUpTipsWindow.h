// Countdown to the shutdown of the server.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;

class XwComeUpTipsWindow : public Component {
public:
    // Calls `callheart` every second and `callToLogin` at the end. Another call restarts the countdown.
    static void AddTipContent(int time, Callback<> callheart, Callback<> callToLogin);
    static void Hide();

protected:
    void Created() override;

private:
    Routine ComeUpTips(int seconds, Callback<> callheart, Callback<> callToLogin);

    static inline Ref<XwComeUpTipsWindow> m_self;
    Ref<KitLabel> m_comeUpText;
    XW_TEMPLATE(XwComeUpTipsWindow, Component, m_comeUpText)
};
