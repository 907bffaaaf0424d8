#include "XwCharacterRecoverData.h"

#include "creature.h"

void XwCharacterRecoverData::SetUseReciverTimes(const CardDataSC& data) {
    Instance->m_useRecoverTimes = data.resumeTimes;
    Instance->m_useBuyGoldTimes = data.boughtGoldTimes;
}
