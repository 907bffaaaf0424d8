#include "PetCenterBuffMgr.h"

#include <algorithm>

#include "Engine.h"

void PetCenterBuffMgr::SetPetCenterInfo(const VorlCenterInfoSC& info) {
    Instance->m_petCenterInfo = info;
    Instance->m_getTime = Time::Real();
}

int PetCenterBuffMgr::GetBuffId() const {
    return m_petCenterInfo && m_petCenterInfo->buff ? m_petCenterInfo->buff->buffId : 0;
}
float PetCenterBuffMgr::GetBuffTime() const {
    if (!m_petCenterInfo || !m_petCenterInfo->buff) return 0;
    return std::max(0.0, double(m_petCenterInfo->buff->buffTime) - (Time::Real() - m_getTime));
}
