// The plus button beside the stamina, which buys more.
#pragma once
#include "Component.h"

class XwAddTiredBtn : public Component {
public:
    static void AddTiredClick();  // requests the offer; the reply opens the dialog

protected:
    void Created() override;

private:
    void OnOffer(const GetBuyFatigueInfoSC& offer);
    void BuyTiredReq();

    XW_TEMPLATE(XwAddTiredBtn, Component)
};
