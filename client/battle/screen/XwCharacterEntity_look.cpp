// Appearance and sounds of a creature. Its movements are animation clips, so nothing here influences the battle.
#include "Engine.h"
#include "Format.h"
#include "KitClips.h"
#include "Messenger.h"
#include "XwAvatarMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleHudText.h"
#include "XwBullet.h"
#include "XwGOKillSelf.h"
#include "XwMainCameraController.h"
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

void XwCharacterEntity::ShowHitMark(HitMark mark) {
    if (CurHudText) CurHudText->ShowCurText({char(mark)}, 0, XwBattleHudText::F_OTHER_FONT);
}
void XwCharacterEntity::ShowHpChange(int64_t change) {
    if (!CurHudText) return;
    if (change >= 1) CurHudText->ShowCurText("+" + std::to_string(change), 0, XwBattleHudText::F_GREEN_FONT);
    else CurHudText->ShowCurText(std::to_string(change), 0, XwBattleHudText::F_RED_FONT);
}

// ---- The avatars of a creature: its own, that of a transformation, and the substitute

static constexpr const char* SUBSTITUTE = "VNP_COMMON_PET";

// Creatures on the player's side are seen from behind, and smaller.
bool XwCharacterEntity::IsSeenFromBehind() const {
    return m_eCamp != CampType::E_ENEMY ||
           ((XwBattleDataMgr::IsTeamPvp() || XwBattleDataMgr::IsTeamPve()) && (m_standPos == 1 || m_standPos == 2));
}

void XwCharacterEntity::ShowAvatar(const Ref<Object>& avatar) {
    if (m_avatar != avatar) SetActive(m_avatar, false);
    m_avatar = avatar;
    Hide(false);
}

Ref<Object> XwCharacterEntity::MakeAvatar(const std::string& modelName) {
    const Ref<Object> avatar =
        XwAvatarMgr::CreateAvatarWithEffects(modelName + (IsSeenFromBehind() ? "_back" : "_front"), GetObject());
    if (!avatar) return {};
    avatar->SetLocalScale(IsSeenFromBehind() ? 0.85f : 1.2f);
    avatar->SetAngles(XwMainCameraController::TO_CAMERA);
    avatar->GetBelow<KitClips>(true)->SetMirrored(!IsSeenFromBehind());  // so that it faces its opponents
    return avatar;
}

void XwCharacterEntity::CreateNewAvatar(const std::string& modelName) {
    const Ref<Object> avatar = MakeAvatar(modelName);
    if (!avatar) return;
    if (!m_RealAvatar) m_RealAvatar = m_avatar;
    Ref<Object>& place = modelName == SUBSTITUTE ? m_SubstituteAvatar : m_TransformAvater;
    const Ref<Object> before = std::exchange(place, avatar);
    ShowAvatar(avatar);
    Destroy(before);
}

void XwCharacterEntity::CreateSubstituteAvatar() { CreateNewAvatar(SUBSTITUTE); }

void XwCharacterEntity::CreateNewAvatarForIllusion(const std::string& modelName) {
    m_isNewAvatarByIllusion = true;
    CreateNewAvatar(modelName);
}

void XwCharacterEntity::RecoverAvatarForIllusion() {
    if (m_isNewAvatarByIllusion) RecoverAvatar();
}

void XwCharacterEntity::RecoverAvatar() {
    m_isNewAvatarByIllusion = false;
    if (m_RealAvatar) ShowAvatar(m_RealAvatar);
    Destroy(std::exchange(m_SubstituteAvatar, {}));
    Destroy(std::exchange(m_TransformAvater, {}));
}

// The substitute is hidden while the creature acts.
void XwCharacterEntity::HideSubstituteAvatar() {
    if (m_avatar == m_SubstituteAvatar && m_RealAvatar)
        ShowAvatar(m_TransformAvater ? m_TransformAvater : m_RealAvatar);
}

void XwCharacterEntity::ShowSubstituteAvatar() {
    if (m_SubstituteAvatar) ShowAvatar(m_SubstituteAvatar);
}

void XwCharacterEntity::RecoverSubstituteAvatar() {
    HideSubstituteAvatar();
    Destroy(std::exchange(m_SubstituteAvatar, {}));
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

void XwCharacterEntity::SetAnimated(bool isAnimated) {
    if (const Ref<KitClips> clips = m_avatar ? m_avatar->GetBelow<KitClips>() : Ref<KitClips>())
        clips->SetSpeed(isAnimated ? 1 : 0);
}

// ---- Sounds

void XwCharacterEntity::PlayHitSound(float factor) {
    if (factor < 1) XwSoundMgr::PlaySeByBigPackage("vn_se_hit_weak", "base");
    if (factor > 1) XwSoundMgr::PlaySeByBigPackage("vn_se_hit_strong", "base");
}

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
