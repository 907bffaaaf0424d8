// The button for the next creature that the player gets for logging in: see XwGetHeroData.h.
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
