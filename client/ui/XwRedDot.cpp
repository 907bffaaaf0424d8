#include "XwRedDot.h"

XW_COMPONENT(XwRedDot)

void XwRedDot::Created() {
    constexpr float INTERVAL = 0.1f;  // seconds
    Check();
    Invoke(&XwRedDot::Check, INTERVAL, INTERVAL);  // not in Update(), which isn't called while the dot is hidden
}
void XwRedDot::Check() { GetObject().SetActive(XwSetRedPoint::IsOn(when.name)); }
