// A hit under way. Whether it hits and what it does is settled when it is fired; it arrives a fixed time later, in the
// order of firing. What one sees only flies along.
#pragma once
#include <memory>

#include "BaseGameEntity.h"
#include "Callback.h"
#include "XwSkillInfo.h"
#include "battle_profile.h"

class XwBullet : public BaseGameEntity {
public:
    struct Info : XwCharacterProfBulletInfo {
        Ref<XwCharacterEntity> m_owner;
        Ref<XwCharacterEntity> m_targetEntity, m_orgTargetEntity;  // after a redirection, and as it was aimed
        SkillPtr m_bulletSkillInfo;                                // the copy of the move that fired it
        Vec3 m_targetPos;
        bool m_isHit = false, m_isMiss = false;
        bool m_isHitVitalpart = false;
        bool m_isFirstOne = false;  // of the first entry of its move
        int64_t m_guid = 0;         // the same for all of one use
        float m_finalDamage = 0;
        std::string m_tipStr;  // what the damage formula has to say
        Callback<XwBullet&> m_destroyCallBack;

        void SetInfo(const XwCharacterProfBulletInfo& entry, const SkillPtr& move, XwCharacterEntity& owner);
        void SetTargetEntity(const Ref<XwCharacterEntity>& target) { m_targetEntity = m_orgTargetEntity = target; }
        void ChangeTargetEntity(const Ref<XwCharacterEntity>& target) { m_targetEntity = target; }
    };
    using InfoPtr = std::shared_ptr<Info>;

    const InfoPtr& GetInfo() const { return m_info; }
    void SetInfo(const InfoPtr& info) { m_info = info; }
    const SkillPtr& GetSkillInfo() const { return m_info->m_bulletSkillInfo; }
    const Ref<XwCharacterEntity>& GetOwnerEntity() const { return m_info->m_owner; }
    int GetOwnerEntityCharacteristic() const;  // Characteristic::MAX when it is gone
    bool IsMeeleeAttack() const { return GetSkillInfo()->HasMode(XwSkillInfo::MoveMode::E_MEELEE_ATK); }

    // After the hit: what its move does by the damage dealt, and what it costs the attacker.
    void BulletDamgeResult(float damage);
    void BulletDoThorns(float damage);

    InfoPtr m_info = std::make_shared<Info>();
    Ref<Object> m_bulletEffGo, m_beHitEffGo;  // flight and hit, as they look

private:
    friend class XwBulletManager;
    void Launch();
    void Fly();
    float GetFlightTime() const { return m_info->m_speed > 0 ? 1 / m_info->m_speed : 1; }
    void Hit();
    void End();

    XW_TEMPLATE(XwBullet, BaseGameEntity)
};

class XwBulletManager {
public:
    static XwBullet& CreateBullet(Vec3 startPos, const XwBullet::InfoPtr& info);
    static Vec3 GetBulletOffset(const std::string& modelName, const rec::List<XwCharacterEffectPositionInfo>& offsets);
};
