// The event that rewards all purchases for a while, and its button on the main screen.
#pragma once
#include "XwOfferBtn.h"
#include "first_pay_cumulative_pay_daily_packs.h"

class XwFlickerBtn : public XwOfferBtn {
public:
    static void SetData(const AccPaGetEventSC& event);  // from the server
    static double GetLeft();                            // seconds; 0: there is no such event now
    static inline AccPaGetEventSC m_data;

protected:
    void Created() override;

private:
    void Refresh();
    void OnClick();

    static inline double m_end = 0;  // real time
    XW_TEMPLATE(XwFlickerBtn, XwOfferBtn, OnClick)
};
