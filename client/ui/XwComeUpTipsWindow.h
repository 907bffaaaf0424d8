// Counts the seconds down to the stop of the server.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;

class XwComeUpTipsWindow : public Component {
public:
    // `callheart` each second, `callToLogin` at the end. A second call starts anew.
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
