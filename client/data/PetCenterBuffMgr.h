// What the player has from the nap pavilions: the number of rewards left today, and a temporary buff.
#pragma once
#include <optional>

#include "XwSingleton.h"
#include "nap_pavilions.h"

class PetCenterBuffMgr : public XwSingleton<PetCenterBuffMgr> {
public:
    static void SetPetCenterInfo(const VorlCenterInfoSC& info);
    const std::optional<VorlCenterInfoSC>& GetPetCenterInfo() const { return m_petCenterInfo; }
    bool HaveTimesGetBuff() const { return !m_petCenterInfo || m_petCenterInfo->receiveNum > 0; }
    bool HavePetCenterInfo() const { return GetBuffId() > 0 && GetBuffTime() > 0; }  // whether a buff is active
    int GetBuffId() const;                                                           // 0 if there is none
    float GetBuffTime() const;                                                       // in seconds

private:
    std::optional<VorlCenterInfoSC> m_petCenterInfo;
    double m_getTime = 0;  // real time in seconds at which the info was received
};
