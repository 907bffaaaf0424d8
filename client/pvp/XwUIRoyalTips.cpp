#include "XwUIRoyalTips.h"

#include "Engine.h"
#include "Template.h"
#include "XwCountdown.h"

XW_COMPONENT(XwUIRoyalTips)

void XwUIRoyalTips::F_Create(int seconds) {
    Make("Battle/UIRotal_Tips")->Get<XwUIRoyalTips>()->m_Content->SetLeft(seconds);
}
void XwUIRoyalTips::CloseWindow() { Destroy(GetObject()); }
