// A limited event with rewards for purchases, and its button on the main screen.
#pragma once
#include "XwOfferBtn.h"
#include "XwSingleton.h"
#include "payment_rewards.h"

class XwFlickerData : public XwSingleton<XwFlickerData> {
public:
    void Set(const AccPaGetEventSC& event);  // from the server
    double GetLeft() const;                  // seconds; 0 if there is no such event now
    AccPaGetEventSC m_data;

private:
    double m_end = 0;  // real time
};

class XwFlickerBtn : public XwOfferBtn {
protected:
    void Created() override;

private:
    void Refresh();
    void OnClick();
    XW_TEMPLATE(XwFlickerBtn, XwOfferBtn, OnClick)
};
