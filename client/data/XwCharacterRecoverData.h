// How often the player has had creatures healed and has bought gold today.
#pragma once
#include "XwSingleton.h"

class XwCharacterRecoverData : public XwSingleton<XwCharacterRecoverData> {
public:
    int m_useRecoverTimes = 0, m_useBuyGoldTimes = 0;

    static void SetUseReciverTimes(const CardDataSC& data);
};
