#include "XwGetTiredData.h"

#include "XwCityMainUICtrl.h"
#include "XwPlayer.h"
#include "XwUserDataMgr.h"

void XwGetTiredData::SetTiredRemainTime(int remainTime) {
    Instance->m_tiredRemainTime = remainTime;
    Instance->m_lastTime = Time::Real();
    if (XwCityMainUICtrl::m_self && remainTime > 0 && XwPlayer::Instance->m_tired < XwUserDataMgr::GetMaxTired())
        XwCityMainUICtrl::m_self->CountTiredTime();
}
