/*
 * Fills in a bullet's data from its move and owner, then runs the bullet as a chain of timed
 * calls. CreateBullet places the object and calls Launch, which schedules Hit and, if there is a
 * way to go, Fly before it. Hit hands the bullet to the target and schedules End, which destroys
 * the object and reports back through the callback in the shared info.
 */
#include "XwBullet.h"

#include <cmath>

#include "BattleRules.h"
#include "Engine.h"
#include "XwFieldBufferMgr.h"
#include "XwMoveTowards.h"
#include "XwParabolaMove.h"
#include "XwSkillInfo_SkillId.h"

XW_COMPONENT(XwBullet)

using namespace BattleRules;
using Class = XwSkillInfo::ClassType;
using Field = XwFieldBufferMgr::XwFieldBufferType;

// ---- Info
void XwBullet::Info::SetInfo(const XwCharacterProfBulletInfo& entry, const SkillPtr& move, XwCharacterEntity& owner) {
    using Ability = XwCharacteristicMgr::Characteristic;
    // Replaces just the inherited part; the fields that Info itself adds keep their values until
    // they are set below.
    static_cast<XwCharacterProfBulletInfo&>(*this) = entry;
    m_owner = owner;
    m_bulletSkillInfo = move;
    m_isPhysical = move->m_classType == Class::E_PHYSICAL;
    m_elementType = move->m_elementType;
    m_skillId = move->m_id;
    if (move->m_id != XwSkillInfo::SkillId::TripleKick) m_skillPower = move->m_skillPower;  // varies by kick

    // The factors multiply: a physical move of an owner with Hustle under gravity gets 0.8 * 1.67
    // = 1.336 times the owner's rate. One-hit-kill moves get nothing from gravity.
    float rate = owner.GetHitRate();
    if (m_isPhysical && owner.GetCharacteristicId() == Ability::Hustle) rate *= 0.8f;
    if (XwFieldBufferMgr::Instance->IsExistBuffer(Field::XwFieldBuffer_Gravity) &&
        !move->HasMode(XwSkillInfo::MoveMode::E_ONE_HIT_KILL))
        rate *= 1.67f;
    m_hitRate = rate * move->m_hitRate;
}

int XwBullet::GetOwnerEntityCharacteristic() const {
    return m_info->m_owner ? m_info->m_owner->GetCharacteristicId() : XwCharacteristicMgr::Characteristic::MAX;
}

// ---- The flight
XwBullet& XwBulletManager::CreateBullet(Vec3 startPos, const XwBullet::InfoPtr& info) {
    Object& object =
        Object::Create("bullet", info->m_targetEntity ? info->m_targetEntity->GetObject().GetParent() : nullptr);
    // Local to the parent of the target, the same space as m_targetPos, with which Launch and Fly
    // compare it.
    object.SetLocalPosition(startPos);
    XwBullet& bullet = object.Add<XwBullet>();
    bullet.m_info = info;
    const auto show = [&](const std::string& path) {
        return info->m_targetEntity && !path.empty() ? info->m_targetEntity->m_view->CreateEffect(object, path)
                                                     : Ref<Object>();
    };
    bullet.m_beHitEffGo = show(info->m_hitEffPath);
    SetActive(bullet.m_beHitEffGo, false);
    bullet.m_bulletEffGo = show(info->m_prefabPath);
    // Must come last, since Launch reads the info, the position and the effect set above.
    bullet.Launch();
    return bullet;
}

Vec3 XwBulletManager::GetBulletOffset(const std::string& modelName,
                                      const rec::List<XwCharacterEffectPositionInfo>& offsets) {
    // The first entry with both the name and a position wins; without one the offset is zero.
    for (const auto& offset : offsets)
        if (offset.m_characterName == modelName && offset.m_position)
            return {offset.m_position->x, offset.m_position->y, offset.m_position->z};
    return {};
}

// The flight takes the same time from everywhere, so the order of hits never depends on where the creatures stand.
void XwBullet::Launch() {
    constexpr float MIN_DELAY_WITH_EFFECT = 1;
    const Info& info = *m_info;
    if (info.m_isGenAtTarget) {
        const bool shown = info.m_bulletSkillInfo && !info.m_bulletSkillInfo->m_effectInfoList.empty();
        // With effects a delay of 0.4 becomes 1, while 1.5 stays; m_generateTime plays no part in
        // this branch.
        return Invoke(&XwBullet::Hit,
                      shown ? std::max(MIN_DELAY_WITH_EFFECT, float(info.m_hitDelay)) : info.m_hitDelay);
    }
    const bool flies = !(GetObject().GetLocalPosition() == info.m_targetPos);
    if (flies) Invoke(&XwBullet::Fly, info.m_generateTime);
    SetActive(m_bulletEffGo, !flies);
    Invoke(&XwBullet::Hit, info.m_generateTime + (flies ? GetFlightTime() : 0));
}

void XwBullet::Fly() {
    SetActive(m_bulletEffGo, true);
    Object& object = GetObject();
    const Vec3 from = object.GetLocalPosition(), way = m_info->m_targetPos - from;
    // Radians to degrees: a way of (1, 1) turns the bullet by 45. Depth is ignored.
    if (m_info->m_isLookAtTarget) object.SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 57.29578f});
    if (m_info->m_isParabolaMove) {
        const auto world = [&](Vec3 place) { return object.GetParent() ? object.GetParent()->ToWorld(place) : place; };
        XwParabolaMove::Create(object, world(from), world(m_info->m_targetPos), 1 / GetFlightTime());
    } else {
        // The speed follows from the distance, so that the bullet arrives when Hit is due: 6 units
        // in 0.5 seconds need a speed of 12. Unlike the parabola, this takes a local target.
        XwMoveTowards::Create(object, way.Length() / GetFlightTime(), 0, m_info->m_targetPos);
    }
}

// Even if the hit throws, the bullet must end, since its move waits for that.
void XwBullet::Hit() {
    constexpr float EFFECT_STAYS = 0.8f;
    SetActive(m_bulletEffGo, false);
    Guard(*this, "Hit", [&] {
        if (m_info->m_targetEntity) m_info->m_targetEntity->BeHittedProc(*this);
    });
    // A positive delay from the info wins; otherwise the bullet lingers only if it has a hit
    // effect to show.
    Invoke(&XwBullet::End, m_info->m_prefabDelayDestroy > 0 ? m_info->m_prefabDelayDestroy
                           : m_info->m_hitEffPath.empty()   ? 0
                                                            : EFFECT_STAYS);
}

void XwBullet::End() {
    Destroy(GetObject());
    m_info->m_destroyCallBack(*this);
}
