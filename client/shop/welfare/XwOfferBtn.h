// A button among the activities of the main screen that is there for a while only, and shows a time below its picture.
#pragma once
#include "Component.h"

class XwCountdown;

class XwOfferBtn : public Component {
protected:
    void ShowButton(bool shown);  // the others close the gap

    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwOfferBtn, Component, m_time)
};
