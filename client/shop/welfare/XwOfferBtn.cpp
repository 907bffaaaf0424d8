#include "XwOfferBtn.h"

#include "Engine.h"
#include "Template.h"
#include "XwCityMainUICtrl.h"
#include "XwCountdown.h"

XW_COMPONENT(XwOfferBtn)

void XwOfferBtn::ShowButton(bool shown) {
    GetObject().SetActive(shown);
    if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->upDataCityBtnPos();
}
