// The button for the creature that waits for those who come back every day.
#pragma once
#include "XwOfferBtn.h"

class KitLabel;

class XwCityRewardBtn : public XwOfferBtn {
protected:
    void Created() override;

private:
    void Refresh();
    void OnClick();

    Ref<KitLabel> m_day;
    XW_TEMPLATE(XwCityRewardBtn, XwOfferBtn, m_day, OnClick)
};
