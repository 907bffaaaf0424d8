#include "XwGetTiredData.h"

#include "XwCityMainUICtrl.h"

void XwGetTiredData::SetTiredRemainTime(int remainTime) {
    Instance->m_tiredRemainTime = remainTime;
    Instance->m_lastTime = Time::Real();
    if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->CountTiredTime();  // resets it at full stamina
}
