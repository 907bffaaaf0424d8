// The figure of a creature in battle: its pictures, sounds, effects, and the numbers above its head.
#pragma once
#include "CreatureView.h"
#include "XwCharacterEntity.h"
#include "XwEffectProperty.h"

class XwBattleHudText;

class CreatureFigure : public CreatureView {
public:
    // The figure of `who`. Null if the battle has no screen.
    static Ref<CreatureFigure> Of(const XwCharacterEntity& who) { return who.GetObject().Get<CreatureFigure>(); }
    static CreatureView* Make(XwCharacterEntity& who, const std::string& modelName);

    void Hide(bool hide) override;
    void BeginEntrance() override;
    void EndEntrance() override;
    void ThrowBell(float flight) override;
    void ComeOut(bool fromBell) override;
    void DeadChangeColorAndScale() override;
    void Faint() override;
    void MarkDeparture() override;

    void ShowCatching(bool succeeds, int bell) override;
    Routine PresentCaught(CatchPetSC caught) override;
    void BreakFree() override;

    void ShowHitMark(HitMark mark) override;
    void ShowHpChange(int64_t change) override;
    void HandleBeHitEffect(const XwBullet& bullet) override;
    void PlayHitSound(float factor) override;
    void ShowHealing(const XwHealing& healing) override;

    Ref<Object> CreateEffect(const Ref<Object>& parent, const std::string& path) override;
    Ref<Object> ShowStatusEffect(const XwCharacterProfEffectInfo& effect, float seconds) override;
    void ShowStageChange(bool up) override;

    void MakeMoveEffects() override;
    void ShowMoveEffects(bool whilePreparing) override;
    void HideMoveEffects() override;
    void HideOtherEffects() override;
    void TurnEffects(const XwCharacterEntity& to) override;
    void PlayMoveSound(const rec::Maybe<XwCharacterProfSoundInfo>& sound) override;
    void PlayClip(const std::string& clip) override;

    void CreateNewAvatar(const std::string& modelName) override;
    void RecoverAvatar() override;
    void CreateSubstituteAvatar() override;
    void HideSubstituteAvatar() override;
    void ShowSubstituteAvatar() override;
    void RecoverSubstituteAvatar() override;

    void TurnToStone(bool isStone) override;
    void Walk(bool walks) override;

    Ref<Object> m_avatar;          // the picture that is shown now
    Ref<Object> m_buffEffectRoot;  // null until MakeMoveEffects
    Ref<XwBattleHudText> CurHudText;

    // Unused: never called, but part of the game's design.
    void PlayPreAttackAnimation();
    void StopPlayPreAttackAnimation();
    Vec3 GetFloatingTextPos() const;

protected:
    void Disabled() override { CancelInvokes(); }

private:
    bool IsOwn() const { return m_who->m_eCamp == XwCharacterEntity::CampType::E_PLAYER; }
    bool IsSeenFromBehind() const;
    Ref<Object> MakeAvatar(const std::string& modelName);
    void ShowAvatar(const Ref<Object>& avatar);

    Routine OpenBell(float flight);
    void ShowBattleHp();
    Routine Disappear();
    Routine BeCatchedProc(bool succeeds);
    void AskCamera(int animation) const;
    void EndCatching();
    void OnCatchedWindowClosed() { m_isCatchedProcFinished = true; }

    void PlayIdleClip();
    void PlayAttackAnimation();
    void HideOtherEffectsNow();
    void SetAnimated(bool isAnimated);  // false: stops its animation
    void PlayCry();
    Routine DelayToPlaySound(XwCharacterProfSoundInfo sound);

    Ref<XwCharacterEntity> m_who;
    Ref<Object> m_RealAvatar, m_SubstituteAvatar, m_TransformAvater, m_effectRoot;
    XwEffectProperty::List m_activeSkillEffectList;
    int m_currCatchBallId = 0;
    bool m_isCatchedProcFinished = false;

    XW_TEMPLATE(CreatureFigure, CreatureView)
};
