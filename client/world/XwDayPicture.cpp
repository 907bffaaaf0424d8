#include "XwDayPicture.h"

#include "Engine.h"
#include "KitQuad.h"
#include "XwServerTime.h"

XW_COMPONENT(XwDayPicture)

void XwDayPicture::Enabled() {
    constexpr int64_t DAY = 24 * 3600 * 1000;  // milliseconds
    const int64_t today = XwServerTime::GetServerDateTime().ToUnixMs() / DAY;
    if (const auto quad = Get<KitQuad>()) quad->Load(m_picture + "_" + std::to_string(today % m_count));
}
