// What the nap pavilions have given: draws left today, and a buff for some time.
#pragma once
#include <optional>

#include "XwSingleton.h"
#include "world_clock_weather.h"

class PetCenterBuffMgr : public XwSingleton<PetCenterBuffMgr> {
public:
    static void SetPetCenterInfo(const VorlCenterInfoSC& info);  // as the server tells it now
    const std::optional<VorlCenterInfoSC>& GetPetCenterInfo() const { return m_petCenterInfo; }
    bool HaveTimesGetBuff() const { return !m_petCenterInfo || m_petCenterInfo->receiveNum > 0; }
    bool HavePetCenterInfo() const { return GetBuffId() > 0 && GetBuffTime() > 0; }  // a buff is at work
    int GetBuffId() const;                                                           // 0 is none
    float GetBuffTime() const;                                                       // seconds left

private:
    std::optional<VorlCenterInfoSC> m_petCenterInfo;
    double m_getTime = 0;  // real time of its arrival
};
