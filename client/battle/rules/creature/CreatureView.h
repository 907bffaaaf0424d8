// What the rules tell the figure of a creature, at the moment when it happens. This base class shows nothing, so that a
// fight can be computed without a screen. CreatureFigure shows the creature.
//
// The rules decide how long everything takes, because all players of a live fight must see the same. So a figure may
// not delay them, except in PresentCaught, which only happens in fights of one player.
#pragma once
#include "Component.h"
#include "battle_profile.h"
#include "wild_encounters.h"

class XwBullet;
class XwCharacterEntity;
struct XwHealing;

class CreatureView : public Component {
public:
    // ---- Entering and leaving the field
    virtual void Hide(bool /*hide*/) {}
    virtual void BeginEntrance() {}
    virtual void EndEntrance() {}
    virtual void ThrowBell(float /*flight*/) {}  // `flight` is in seconds
    virtual void ComeOut(bool /*fromBell*/) {}   // from a bell or from the grass
    virtual void DeadChangeColorAndScale() {}    // it is called back
    virtual void Faint() {}
    virtual void MarkDeparture() {}  // where the creature stood

    // ---- An attempt to catch it
    virtual void ShowCatching(bool /*succeeds*/, int /*bell*/) {}  // takes CATCHING_SECONDS
    // Ends when the player has seen the creature.
    virtual Routine PresentCaught(CatchPetSC /*caught*/) { co_return; }
    virtual void BreakFree() {}
    static constexpr float CATCHING_SECONDS = 3.5f;

    // ---- Being hit and healed
    enum class HitMark : char { NO_EFFECT = 'f', WEAK, NORMAL, STRONG, MISSED };  // BATTLE_MARK_f is the text of 'f'
    virtual void ShowHitMark(HitMark /*mark*/) {}
    virtual void ShowHpChange(int64_t /*change*/) {}
    virtual void HandleBeHitEffect(const XwBullet& /*bullet*/) {}
    virtual void PlayHitSound(float /*factor*/) {}  // `factor` is that of the elements
    virtual void ShowHealing(const XwHealing& /*healing*/) {}

    // ---- Effects of bullets and statuses. Return null without a screen.
    virtual Ref<Object> CreateEffect(const Ref<Object>& /*parent*/, const std::string& /*path*/) { return {}; }
    // `seconds` is 0 if the caller destroys the effect.
    virtual Ref<Object> ShowStatusEffect(const XwCharacterProfEffectInfo& /*effect*/, float /*seconds*/) { return {}; }
    virtual void ShowStageChange(bool /*up*/) {}

    // ---- Using a move
    virtual void MakeMoveEffects() {}  // called once the creature's moves are known
    virtual void ShowMoveEffects(bool /*whilePreparing*/) {}
    virtual void HideMoveEffects() {}
    virtual void HideOtherEffects() {}                            // of all moves except the current one, a second later
    virtual void TurnEffects(const XwCharacterEntity& /*to*/) {}  // until the move is over, instead of across the field
    virtual void PlayMoveSound(const rec::Maybe<XwCharacterProfSoundInfo>& /*sound*/) {}
    virtual void PlayClip(const std::string& /*clip*/) {}  // plays it once, then returns to the idle clip

    // ---- Another shape: a transformation, an illusion, or the substitute in front of the creature
    virtual void CreateNewAvatar(const std::string& /*modelName*/) {}
    virtual void RecoverAvatar() {}
    virtual void CreateSubstituteAvatar() {}
    virtual void HideSubstituteAvatar() {}
    virtual void ShowSubstituteAvatar() {}
    virtual void RecoverSubstituteAvatar() {}

    // ---- States that no move causes yet
    virtual void TurnToStone(bool /*isStone*/) {}
    virtual void Walk(bool /*walks*/) {}

    XW_TEMPLATE(CreatureView, Component)
};
