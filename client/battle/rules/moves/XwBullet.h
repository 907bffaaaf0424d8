// A hit on its way to the target. Whether it hits and what it does is decided when it is fired. It arrives a fixed time
// later, in the order in which the bullets were fired. The visible projectile is only decoration.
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
        Ref<XwCharacterEntity> m_targetEntity, m_orgTargetEntity;  // actual target; target before any redirection
        SkillPtr m_bulletSkillInfo;                                // the copy of the move that fired it
        Vec3 m_targetPos;
        bool m_isHit = false, m_isMiss = false;
        bool m_isHitVitalpart = false;
        bool m_isFirstOne = false;  // fired by the first bullet entry of its move
        int64_t m_guid = 0;         // the same for all bullets of one use of a move
        float m_finalDamage = 0;
        std::string m_tipStr;  // key of the report line that the damage formula has chosen; may be empty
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
    int GetOwnerEntityCharacteristic() const;  // Characteristic::MAX if the owner no longer exists

    // Called after the hit: the effects that depend on the damage dealt, and the damage that the attacker takes.
    void BulletDamgeResult(float damage);
    void BulletDoThorns(float damage);

    InfoPtr m_info = std::make_shared<Info>();
    Ref<Object> m_bulletEffGo, m_beHitEffGo;  // effects of the flight and of the hit

    // Unused: never called, but part of the game's design.
    bool IsMeeleeAttack() const { return GetSkillInfo()->HasMode(XwSkillInfo::MoveMode::E_MEELEE_ATK); }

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
