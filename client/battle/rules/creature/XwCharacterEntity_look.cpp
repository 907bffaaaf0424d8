// Appearance and sounds of a creature. Its movements are animation clips, so nothing here influences the battle.
#include "Engine.h"
#include "Format.h"
#include "KitClips.h"
#include "Messenger.h"
#include "XwBattleHudText.h"
#include "XwBullet.h"
#include "XwCharacterEntity.h"
#include "XwGOKillSelf.h"
#include "XwSoundMgr.h"
#include "XwUtils.h"
#include "creature_species.h"

void XwCharacterEntity::Hide(bool hide) {
    for (const auto& part : {m_avatar, m_effectRoot, m_buffEffectRoot}) SetActive(part, !hide);
}

Vec3 XwCharacterEntity::GetFloatingTextPos() const { return GetObject().GetLocalPosition() + Vec3{0, 2.2f, -2}; }
Vec3 XwCharacterEntity::GetHitPoint() const {
    return GetObject().GetLocalPosition() + Vec3{0, m_height * 0.5f + 0.2f, 0};
}

void XwCharacterEntity::ShowHudText(const std::string& text, int fontType) {
    if (CurHudText) CurHudText->ShowCurText(text, 0, fontType);
}
void XwCharacterEntity::ShowHpChange(int64_t change) {
    if (change >= 1) ShowHudText("+" + std::to_string(change), XwBattleHudText::F_GREEN_FONT);
    else ShowHudText(std::to_string(change), XwBattleHudText::F_RED_FONT);
}

// ---- Movements

void XwCharacterEntity::PlayClip(const std::string& clip) {
    const Ref<KitClips> player = m_avatar ? m_avatar->GetBelow<KitClips>() : Ref<KitClips>();
    if (!player || !player->Has(clip)) return;
    player->Play(clip);
    CancelInvoke(&XwCharacterEntity::PlayIdleClip);
    Invoke(&XwCharacterEntity::PlayIdleClip, player->GetLength(clip));
}
void XwCharacterEntity::PlayIdleClip() { Play(m_avatar, "idle", true); }

void XwCharacterEntity::AppearChangeColorAndScale() { PlayClip("appear"); }
void XwCharacterEntity::DeadChangeColorAndScale() { Play(m_avatar, "leave"); }

void XwCharacterEntity::PlayPreAttackAnimation() { Invoke(&XwCharacterEntity::PlayAttackAnimation, 0.75f); }
void XwCharacterEntity::PlayAttackAnimation() { Play(m_avatar, "bob", true); }
void XwCharacterEntity::StopPlayPreAttackAnimation() {
    CancelInvoke(&XwCharacterEntity::PlayAttackAnimation);
    PlayIdleClip();
}

// ---- Sounds

void XwCharacterEntity::PlayCry() {
    XwSoundMgr::PlaySeByBigPackage(Format("{0:d3}", m_localCharacter->m_petVoice), "shout");
}

void XwCharacterEntity::PlayMoveSound(const rec::Maybe<XwCharacterProfSoundInfo>& sound) {
    if (sound) StartRoutine(&XwCharacterEntity::DelayToPlaySound, *sound);
}
Routine XwCharacterEntity::DelayToPlaySound(XwCharacterProfSoundInfo sound) {
    if (sound.m_delay > 0) co_await Seconds(sound.m_delay);
    XwSoundMgr::PlaySeByBigPackage(sound.m_path, "base");
}

// ---- Effects

// The effects of all moves are created at the beginning, at their final positions and hidden.
void XwCharacterEntity::MakeMoveEffects() {
    m_effectRoot = Object::Create("EffectsRoot", GetObject());
    m_buffEffectRoot = Object::Create("BuffEffectsRoot", GetObject());
    HideMoveEffects();
    for (const SkillPtr& move : m_activeSkillInfoList)
        for (const XwCharacterProfEffectInfo& row : move->m_effectInfoList) {
            if (row.m_path.empty()) continue;
            const Ref<Object> place = row.m_boneName.empty() ? m_effectRoot : GetObject().FindDeep(row.m_boneName);
            const Ref<Object> effect =
                XwEffectProperty::CreateEffect(row.m_noParent || !place ? Ref<Object>(GetObject()) : place, row.m_path);
            if (!effect) continue;
            Vec3 at = XwUtils::ParseVector3(row.m_position);
            if (const Vec3 own = XwBulletManager::GetBulletOffset(m_localCharacter->m_modelName, row.m_positionList);
                !(own == Vec3()))
                at = own;
            effect->SetLocalPosition({m_eCamp == CampType::E_PLAYER ? at.x : -at.x, at.y, at.z});
            effect->SetActive(false);
            m_activeSkillEffectList.push_back({.m_instance = effect,
                                               .m_effectName = row.m_path,
                                               .m_belongSkillId = row.m_belongSkillId,
                                               .m_isPreActions = row.m_isPreEffect,
                                               .m_defaultRotation = effect->GetLocalAngles()});
        }
}

void XwCharacterEntity::ShowMoveEffects(bool whilePreparing) {
    constexpr float GREAT_MOVE_SECONDS = 2;  // seconds for which a great move is announced
    if (!whilePreparing && m_currUseSkillInfo->m_skillType == XwSkillInfo::SkillType1::E_Z_SKILL)
        Messenger::Broadcast(XwMacro::CST_BATTLE_BIG_SKILL_SHOW, 0.0f, GREAT_MOVE_SECONDS);
    const auto show =
        m_eCamp == CampType::E_PLAYER ? &XwEffectProperty::ActiveEffListLeft : &XwEffectProperty::ActiveEffListRight;
    show(m_activeSkillEffectList, m_currUseSkillInfo->m_id, whilePreparing);
}
void XwCharacterEntity::HideMoveEffects() {
    if (m_currUseSkillInfo) XwEffectProperty::UnactiveEffList(m_activeSkillEffectList, m_currUseSkillInfo->m_id);
    if (m_effectRoot) m_effectRoot->SetLocalAngles({0, IsSeenFromBehind() ? 0.0f : 180.0f, 0});
}
void XwCharacterEntity::HideOtherEffects() {
    for (const XwEffectProperty& effect : m_activeSkillEffectList)
        if (!m_currUseSkillInfo || effect.m_belongSkillId != m_currUseSkillInfo->m_id)
            SetActive(effect.m_instance, false);
}
void XwCharacterEntity::TurnEffects(const XwCharacterEntity& to) {
    const bool isToTheRight = to.GetObject().GetPosition().x > GetObject().GetPosition().x;
    m_effectRoot->SetLocalAngles({0, isToTheRight ? 0.0f : 180.0f, 0});
}

void XwCharacterEntity::HandleBeHitEffect(const XwBullet& bullet) {
    const XwBullet::Info& hit = *bullet.GetInfo();
    PlayMoveSound(hit.m_hitSoundInfo);
    const Ref<Object> effect = Copy(bullet.m_beHitEffGo, m_effectRoot);
    if (!effect) return;
    effect->SetActive(true);
    if (hit.m_hitEffNeedFlip && m_eCamp == CampType::E_PLAYER) effect->SetLocalAngles({0, 180, 0});
    XwGOKillSelf::Create(effect, hit.m_hitEffDelayDestroy);
}
