#include "XwBullet.h"

#include "Engine.h"
#include "XwCharacterEntity.h"

XW_COMPONENT(XwBullet)

void XwBullet::Update() {
    if (m_hadHitted || (m_flight -= Time::Delta()) > 0) return;
    m_hadHitted = true;
    Hit();
}
void XwBullet::Destroyed() {
    if (m_info->m_destroyCallBack) m_info->m_destroyCallBack(*this);
}
void XwBullet::Hit() {
    if (m_info->m_targetEntity) m_info->m_targetEntity->BeHittedProc(*this);
    Destroy(GetObject());
}
