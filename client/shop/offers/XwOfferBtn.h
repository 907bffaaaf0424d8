// Base class of buttons on the main screen for limited offers. They show a countdown below their picture.
#pragma once
#include "Component.h"

class XwCountdown;

class XwOfferBtn : public Component {
protected:
    void ShowButton(bool shown);  // also rearranges the other buttons

    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwOfferBtn, Component, m_time)
};
