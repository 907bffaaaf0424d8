#include "XwAwayInTalk.h"

#include "KitCamera.h"
#include "Messenger.h"

XW_COMPONENT(XwAwayInTalk)

void XwAwayInTalk::Created() {
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, Callback<bool>(this, [this](bool isTalk) {
                               GetObject().GetBelow<KitCamera>(true)->SetEnabled(!isTalk);
                           }));
}
