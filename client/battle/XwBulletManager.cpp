#include "XwBullet.h"
#include "XwCharacterEntity.h"

static constexpr float FLIGHT = 1;  // seconds, from any distance

XwBullet& XwBulletManager::CreateBullet(Vec3 startPos, const XwBullet::InfoPtr& info) {
    Object& object = Object::Create("Bullet", info->m_owner->GetObject().GetParent());
    object.SetLocalPosition(startPos);
    auto& bullet = object.Add<XwBullet>();
    bullet.SetInfo(info);
    bullet.m_flight = info->m_generateTime + (info->m_isGenAtTarget ? info->m_hitDelay : FLIGHT);
    return bullet;
}
