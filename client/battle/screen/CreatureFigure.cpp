#include "CreatureFigure.h"

#include "BattleView.h"
#include "Engine.h"
#include "FightKind.h"
#include "Format.h"
#include "KitClips.h"
#include "Messenger.h"
#include "Template.h"
#include "XwAvatarMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleHudText.h"
#include "XwBullet.h"
#include "XwFloatingText.h"
#include "XwGOKillSelf.h"
#include "XwGetCharacterWindow.h"
#include "XwHealing.h"
#include "XwLockScreenWindow.h"
#include "XwMainCameraController.h"
#include "XwSoundMgr.h"
#include "XwUtils.h"
#include "species_tables.h"

XW_COMPONENT(CreatureFigure)

using Camera = XwMainCameraController::AnimationType;
using CampType = XwCharacterEntity::CampType;

static const FightKind& Kind() { return XwBattleDataMgr::GetKind(); }
static void PlaySound(const char* name) { XwSoundMgr::PlaySeByBigPackage(name, "base"); }

CreatureView* CreatureFigure::Make(XwCharacterEntity& who, const std::string& modelName) {
    if (!XwMainCameraController::self) return nullptr;
    auto& figure = who.GetObject().Add<CreatureFigure>();
    figure.m_who = who;
    figure.m_avatar = figure.MakeAvatar(modelName);
    const Ref<Object> head = ::Make("HUD/HUDText", who);
    head->SetLocalPosition({0, figure.IsOwn() ? 0.9f : 0.75f, 0});
    figure.CurHudText = head->Get<XwBattleHudText>();
    if (!figure.IsOwn()) figure.CurHudText->SetFontSize(30);
    return &figure;
}
[[maybe_unused]] static const auto s_figures = BattleView::current.makeFigure = &CreatureFigure::Make;

void CreatureFigure::Hide(bool hide) {
    for (const auto& part : {m_avatar, m_effectRoot, m_buffEffectRoot}) SetActive(part, !hide);
}

Vec3 CreatureFigure::GetFloatingTextPos() const { return GetObject().GetLocalPosition() + Vec3{0, 2.2f, -2}; }

void CreatureFigure::ShowHitMark(HitMark mark) {
    CurHudText->ShowCurText({char(mark)}, 0, XwBattleHudText::F_OTHER_FONT);
}
void CreatureFigure::ShowHpChange(int64_t change) {
    if (change >= 1) CurHudText->ShowCurText("+" + std::to_string(change), 0, XwBattleHudText::F_GREEN_FONT);
    else CurHudText->ShowCurText(std::to_string(change), 0, XwBattleHudText::F_RED_FONT);
}

// ---- Entering the field

void CreatureFigure::BeginEntrance() { XwLockScreenWindow::Create(10); }
void CreatureFigure::EndEntrance() { XwLockScreenWindow::Hide(); }

void CreatureFigure::ThrowBell(float flight) {
    const int place = m_who->m_playerEntity->m_posIndex;
    const auto ask = [](int animation, int where) {
        Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, animation, where);
    };
    if (IsOwn()) ask(Camera::E_PLAYER_THROW_BALL_START, XwBattleDataMgr::IsTeamPvp() ? place : 0);
    else if (Kind().throwsBell) ask(Camera::E_ENEMY_THROW_BALL_START, 0);
    else if (XwBattleDataMgr::IsTeamPvp() && (place == 1 || place == 2)) ask(Camera::E_PLAYER_THROW_BALL_START, place);
    if (IsOwn() || !m_who->m_mastersName.empty()) StartRoutine(&CreatureFigure::OpenBell, flight);
}
Routine CreatureFigure::OpenBell(float flight) {
    if (flight > 0) co_await Seconds(flight);
    PlaySound("vn_se_vorlball_throw");
}

// Returns the delay of the HP panel in seconds. At the beginning of a battle it comes later than the creature, so that
// the two sides are shown one after the other.
static float HpBarDelay(const XwCharacterEntity& who, float first) {
    const bool isOpening = XwBattleDataMgr::now.m_staTurnCount < 2;
    if (isOpening && Kind().isPve && !Kind().hasFloors)
        return XwBattleDataMgr::GetFightingEnemyList(who.GetBattleIndex(), true).empty() ? first : 0.1f;
    if (!isOpening) return 0.1f;
    return who.m_eCamp == CampType::E_ENEMY ? 0.8f : 1;
}
void CreatureFigure::ShowBattleHp() { Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *m_who, true); }

void CreatureFigure::ComeOut(bool fromBell) {
    Hide(false);
    PlayClip("appear");
    Invoke(&CreatureFigure::ShowBattleHp, HpBarDelay(*m_who, fromBell ? 2.2f : 1.6f));
    if (fromBell && (IsOwn() || !m_who->m_mastersName.empty())) PlayCry();
    Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM,
                         !fromBell ? Camera::E_FIELD_APPEAR_END
                         : IsOwn() ? Camera::E_PLAYER_THROW_BALL_FIN
                                   : Camera::E_ENEMY_THROW_BALL_FIN,
                         0);
}

// ---- Leaving the field

void CreatureFigure::DeadChangeColorAndScale() {
    if (m_who->IsDead()) return;  // it has disappeared already
    SetActive(m_avatar, true);    // the caller has hidden it together with its effects, which stay hidden
    CancelInvoke(&CreatureFigure::PlayIdleClip);
    Play(m_avatar, "leave");
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *m_who, false);
}

void CreatureFigure::Faint() {
    if (IsOwn()) XwLockScreenWindow::Create(3);
    PlayClip("dead");
    CancelInvoke(&CreatureFigure::PlayIdleClip);
    StartRoutine(&CreatureFigure::Disappear);
}
void CreatureFigure::MarkDeparture() {
    const bool isOurs = IsSeenFromBehind();  // the player's or the teammate's
    const bool isSecond = isOurs ? !IsOwn() : XwBattleDataMgr::IsTeamPve() && m_who->GetBattleIndex() == 4;
    Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, isOurs ? Camera::E_PLAYER_PET_DEAD : Camera::E_ENEMY_PET_DEAD,
                         int(isSecond));
}
Routine CreatureFigure::Disappear() {
    co_await Seconds(0.5f);
    MarkDeparture();
    co_await Seconds(0.5f);
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *m_who, false);
    PlayCry();
    Hide(true);
}

// ---- An attempt to catch it

void CreatureFigure::AskCamera(int animation) const {
    Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, animation, m_currCatchBallId);
}

void CreatureFigure::ShowCatching(bool succeeds, int bell) {
    m_currCatchBallId = bell;
    StartRoutine(&CreatureFigure::BeCatchedProc, succeeds);
}
Routine CreatureFigure::BeCatchedProc(bool succeeds) {
    AskCamera(succeeds ? Camera::E_CATCH_VN_SUCC_START : Camera::E_CATCH_VN_FAIL_START);
    co_await Seconds(0.1f);
    PlaySound("vn_se_vorlball_catch_throw");
    co_await Seconds(0.5f);
    Play(m_avatar, "caught");
    co_await Seconds(0.3f);
    Hide(true);
    if (succeeds) Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *m_who, false);
    for (int shake = 0; shake < 3; ++shake) {
        PlaySound("vn_se_vorlball_shake");
        co_await Seconds(0.7f);
    }
    PlaySound(succeeds ? "vn_se_vorlball_catch_succ" : "vn_se_vorlball_catch_fail");
    co_await Seconds(0.5f);
    if (succeeds) XwLockScreenWindow::Hide();
}

Routine CreatureFigure::PresentCaught(CatchPetSC caught) {
    if (Kind().resultShowsCaught) {
        if (caught.cardInfo) Messenger::Broadcast(XwMacro::E_GET_CHARACTER_SUCC_IN_SHOW_WINDOW, *caught.cardInfo, true);
    } else if (caught.cardInfo) {
        m_isCatchedProcFinished = false;
        const Callback<> closed(this, &CreatureFigure::OnCatchedWindowClosed);
        XwGetCharacterWindow::Create(*caught.cardInfo, m_who->m_characterName, closed, closed, caught.isToMail);
        co_await Until([this] { return m_isCatchedProcFinished; });
    }
    Destroy(m_avatar, 4);
    AskCamera(Camera::E_CATCH_VN_SUCC_END);
    XwLockScreenWindow::Hide();
}

void CreatureFigure::BreakFree() {
    Hide(false);
    PlayClip("freed");
    Invoke(&CreatureFigure::EndCatching, 1);
}
void CreatureFigure::EndCatching() {
    AskCamera(Camera::E_CATCH_VN_FAIL_END);
    XwLockScreenWindow::Hide();
}

// ---- The avatars of a creature: its own, that of a transformation, and the substitute

static constexpr const char* SUBSTITUTE = "VNP_COMMON_PET";

// Creatures on the player's side are seen from behind, and smaller.
bool CreatureFigure::IsSeenFromBehind() const {
    const int place = m_who->m_standPos;
    return m_who->m_eCamp != CampType::E_ENEMY ||
           ((XwBattleDataMgr::IsTeamPvp() || XwBattleDataMgr::IsTeamPve()) && (place == 1 || place == 2));
}

void CreatureFigure::ShowAvatar(const Ref<Object>& avatar) {
    if (m_avatar != avatar) SetActive(m_avatar, false);
    m_avatar = avatar;
    Hide(false);
}

Ref<Object> CreatureFigure::MakeAvatar(const std::string& modelName) {
    const Ref<Object> avatar =
        XwAvatarMgr::CreateAvatarWithEffects(modelName + (IsSeenFromBehind() ? "_back" : "_front"), GetObject());
    if (!avatar) return {};
    avatar->SetLocalScale(IsSeenFromBehind() ? 0.85f : 1.2f);
    avatar->SetAngles(XwMainCameraController::TO_CAMERA);
    avatar->GetBelow<KitClips>(true)->SetMirrored(!IsSeenFromBehind());  // so that it faces its opponents
    return avatar;
}

void CreatureFigure::CreateNewAvatar(const std::string& modelName) {
    const Ref<Object> avatar = MakeAvatar(modelName);
    if (!avatar) return;
    if (!m_RealAvatar) m_RealAvatar = m_avatar;
    Ref<Object>& place = modelName == SUBSTITUTE ? m_SubstituteAvatar : m_TransformAvater;
    const Ref<Object> before = std::exchange(place, avatar);
    ShowAvatar(avatar);
    Destroy(before);
}

void CreatureFigure::CreateSubstituteAvatar() { CreateNewAvatar(SUBSTITUTE); }

void CreatureFigure::RecoverAvatar() {
    if (m_RealAvatar) ShowAvatar(m_RealAvatar);
    Destroy(std::exchange(m_SubstituteAvatar, {}));
    Destroy(std::exchange(m_TransformAvater, {}));
}

// The substitute is hidden while the creature acts.
void CreatureFigure::HideSubstituteAvatar() {
    if (m_avatar == m_SubstituteAvatar && m_RealAvatar)
        ShowAvatar(m_TransformAvater ? m_TransformAvater : m_RealAvatar);
}

void CreatureFigure::ShowSubstituteAvatar() {
    if (m_SubstituteAvatar) ShowAvatar(m_SubstituteAvatar);
}

void CreatureFigure::RecoverSubstituteAvatar() {
    HideSubstituteAvatar();
    Destroy(std::exchange(m_SubstituteAvatar, {}));
}

// ---- Movements

void CreatureFigure::PlayClip(const std::string& clip) {
    const Ref<KitClips> player = m_avatar ? m_avatar->GetBelow<KitClips>() : Ref<KitClips>();
    if (!player || !player->Has(clip)) return;
    player->Play(clip);
    CancelInvoke(&CreatureFigure::PlayIdleClip);
    Invoke(&CreatureFigure::PlayIdleClip, player->GetLength(clip));
}
void CreatureFigure::PlayIdleClip() { Play(m_avatar, "idle", true); }

void CreatureFigure::PlayPreAttackAnimation() { Invoke(&CreatureFigure::PlayAttackAnimation, 0.75f); }
void CreatureFigure::PlayAttackAnimation() { Play(m_avatar, "bob", true); }
void CreatureFigure::StopPlayPreAttackAnimation() {
    CancelInvoke(&CreatureFigure::PlayAttackAnimation);
    PlayIdleClip();
}

void CreatureFigure::Walk(bool walks) {
    CancelInvoke(&CreatureFigure::PlayIdleClip);
    Play(m_avatar, walks ? "move" : "idle", true);
}

void CreatureFigure::TurnToStone(bool isStone) {
    XwFloatingText::CreateFloatingText(GetObject(), isStone ? "[ff0000]Stone[-]" : "[ff0000]recove my Stone[-]",
                                       m_who->GetHitPoint(), 2);
    SetAnimated(!isStone);
}
void CreatureFigure::SetAnimated(bool isAnimated) {
    if (const Ref<KitClips> clips = m_avatar ? m_avatar->GetBelow<KitClips>() : Ref<KitClips>())
        clips->SetSpeed(isAnimated ? 1 : 0);
}

// ---- Sounds

void CreatureFigure::PlayHitSound(float factor) {
    if (factor < 1) XwSoundMgr::PlaySeByBigPackage("vn_se_hit_weak", "base");
    if (factor > 1) XwSoundMgr::PlaySeByBigPackage("vn_se_hit_strong", "base");
}

void CreatureFigure::PlayCry() {
    XwSoundMgr::PlaySeByBigPackage(Format("{0:d3}", m_who->m_localCharacter->m_petVoice), "shout");
}

void CreatureFigure::PlayMoveSound(const rec::Maybe<XwCharacterProfSoundInfo>& sound) {
    if (sound) StartRoutine(&CreatureFigure::DelayToPlaySound, *sound);
}
Routine CreatureFigure::DelayToPlaySound(XwCharacterProfSoundInfo sound) {
    if (sound.m_delay > 0) co_await Seconds(sound.m_delay);
    XwSoundMgr::PlaySeByBigPackage(sound.m_path, "base");
}

// ---- Effects

Ref<Object> CreatureFigure::CreateEffect(const Ref<Object>& parent, const std::string& path) {
    return XwEffectProperty::CreateEffect(parent, path);
}

Ref<Object> CreatureFigure::ShowStatusEffect(const XwCharacterProfEffectInfo& effect, float seconds) {
    Ref<Object> root = m_buffEffectRoot;
    if (!effect.m_boneName.empty()) root = GetObject().FindDeep(effect.m_boneName);
    const Ref<Object> shown = XwEffectProperty::CreateEffect(root ? root : Ref<Object>(GetObject()), effect.m_path);
    if (!shown) return {};
    Vec3 place = XwUtils::ParseVector3(effect.m_anchorOffset);
    if (effect.m_anchor == 1) place.y += m_who->m_height;
    if (effect.m_anchor == 2) place.y += m_who->m_height / 2;
    shown->SetLocalPosition(place);
    if (seconds > 0) XwGOKillSelf::Create(shown, seconds);
    return shown;
}

void CreatureFigure::ShowStageChange(bool up) {
    if (!m_buffEffectRoot) return;  // the creature is still being set up
    ShowStatusEffect({.m_path = up ? "Effects/Common/Qf_Eff_General_Buff_IncreaseBuff"
                                   : "Effects/Common/Qf_Eff_General_Buff_DecreaseBuff"},
                     1.5f);
}

void CreatureFigure::ShowHealing(const XwHealing& healing) {
    const Ref<Object> effect = XwEffectProperty::CreateEffect(GetObject().GetParent(), healing.m_effectPath);
    if (!effect) return;
    effect->SetLocalPosition(GetObject().GetLocalPosition());
    XwGOKillSelf::Create(effect, healing.m_delayToDestroy);
}

// The effects of all moves are created at the beginning, at their final positions and hidden.
void CreatureFigure::MakeMoveEffects() {
    m_effectRoot = Object::Create("EffectsRoot", GetObject());
    m_buffEffectRoot = Object::Create("BuffEffectsRoot", GetObject());
    HideMoveEffects();
    for (const SkillPtr& move : m_who->m_activeSkillInfoList)
        for (const XwCharacterProfEffectInfo& row : move->m_effectInfoList) {
            if (row.m_path.empty()) continue;
            const Ref<Object> place = row.m_boneName.empty() ? m_effectRoot : GetObject().FindDeep(row.m_boneName);
            const Ref<Object> effect =
                XwEffectProperty::CreateEffect(row.m_noParent || !place ? Ref<Object>(GetObject()) : place, row.m_path);
            if (!effect) continue;
            Vec3 at = XwUtils::ParseVector3(row.m_position);
            if (const Vec3 own =
                    XwBulletManager::GetBulletOffset(m_who->m_localCharacter->m_modelName, row.m_positionList);
                !(own == Vec3()))
                at = own;
            effect->SetLocalPosition({IsOwn() ? at.x : -at.x, at.y, at.z});
            effect->SetActive(false);
            m_activeSkillEffectList.push_back({.m_instance = effect,
                                               .m_effectName = row.m_path,
                                               .m_belongSkillId = row.m_belongSkillId,
                                               .m_isPreActions = row.m_isPreEffect,
                                               .m_defaultRotation = effect->GetLocalAngles()});
        }
}

void CreatureFigure::ShowMoveEffects(bool whilePreparing) {
    constexpr float GREAT_MOVE_SECONDS = 2;  // seconds for which a great move is announced
    if (!whilePreparing && m_who->m_currUseSkillInfo->m_skillType == XwSkillInfo::SkillType1::E_Z_SKILL)
        Messenger::Broadcast(XwMacro::CST_BATTLE_BIG_SKILL_SHOW, 0.0f, GREAT_MOVE_SECONDS);
    const auto show = IsOwn() ? &XwEffectProperty::ActiveEffListLeft : &XwEffectProperty::ActiveEffListRight;
    show(m_activeSkillEffectList, m_who->m_currUseSkillInfo->m_id, whilePreparing);
}
void CreatureFigure::HideMoveEffects() {
    if (m_who->m_currUseSkillInfo)
        XwEffectProperty::UnactiveEffList(m_activeSkillEffectList, m_who->m_currUseSkillInfo->m_id);
    if (m_effectRoot) m_effectRoot->SetLocalAngles({0, IsSeenFromBehind() ? 0.0f : 180.0f, 0});
}
void CreatureFigure::HideOtherEffects() {
    constexpr float HIDE_DELAY = 1;
    Invoke(&CreatureFigure::HideOtherEffectsNow, HIDE_DELAY);
}
void CreatureFigure::HideOtherEffectsNow() {
    for (const XwEffectProperty& effect : m_activeSkillEffectList)
        if (!m_who->m_currUseSkillInfo || effect.m_belongSkillId != m_who->m_currUseSkillInfo->m_id)
            SetActive(effect.m_instance, false);
}
void CreatureFigure::TurnEffects(const XwCharacterEntity& to) {
    const bool isToTheRight = to.GetObject().GetPosition().x > GetObject().GetPosition().x;
    m_effectRoot->SetLocalAngles({0, isToTheRight ? 0.0f : 180.0f, 0});
}

void CreatureFigure::HandleBeHitEffect(const XwBullet& bullet) {
    const XwBullet::Info& hit = *bullet.GetInfo();
    PlayMoveSound(hit.m_hitSoundInfo);
    const Ref<Object> effect = Copy(bullet.m_beHitEffGo, m_effectRoot);
    if (!effect) return;
    effect->SetActive(true);
    if (hit.m_hitEffNeedFlip && IsOwn()) effect->SetLocalAngles({0, 180, 0});
    XwGOKillSelf::Create(effect, hit.m_hitEffDelayDestroy);
}
