#include "XwOfferBtn.h"

#include "Messenger.h"
#include "Template.h"
#include "XwCountdown.h"

XW_COMPONENT(XwOfferBtn)

void XwOfferBtn::ShowButton(bool shown) {
    GetObject().SetActive(shown);
    Messenger::Broadcast(XwMacro::CST_CITY_CHANGE_DYNAMIC_BTN_LIST);
}
