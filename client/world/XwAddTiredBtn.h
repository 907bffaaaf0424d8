// The plus beside the stamina: buys more.
#pragma once
#include "Component.h"

class XwAddTiredBtn : public Component {
public:
    static void AddTiredClick();  // asks for the offer, which opens the dialog

protected:
    void Created() override;

private:
    void OnOffer(const GetBuyFatigueInfoSC& offer);
    void BuyTiredReq();

    XW_TEMPLATE(XwAddTiredBtn, Component)
};
