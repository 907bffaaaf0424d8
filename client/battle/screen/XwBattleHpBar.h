// The HP panel of one creature on the field: name, level, elements, health, statuses, and a bell for each creature of
// its side. It always shows the creature that fights at its place: that of its camp, or in fights with more than two
// sides, the one at its position.
#pragma once
#include "XwBattlePlayerEntity.h"

class KitButton;
class KitGrid;
class KitLabel;
class KitProgress;
class KitRow;
class KitSprite;
class KitTweenPosition;
class XwBattleFaceChatPanel;

class XwBattleHpBar : public Component {
public:
    static constexpr int MAX_ABILITY_LV_NUM = 8;  // number of stats that have stages

protected:
    void Created() override;
    void OnClickDetail();
    void OnClickTarget();

private:
    bool IsMine(const XwCharacterEntity& who) const;

    void ShowHpBar(XwCharacterEntity& who, bool isShow);
    void SetHpText(int64_t hp);
    void UpdateHpBar(int64_t entityId);
    Routine RunHpBarSlider();
    void ChangeFirstElement(int slot, int element, XwCharacterEntity& who);
    void ShowElement(const Ref<KitSprite>& badge, int element);
    void OnOffLinePlayer(XwCharacterEntity& who);

    // One label per status
    struct DebuffItem {
        int m_buffType;
        Ref<Object> m_goItem, m_look;  // the label; the effect on the creature, if there is one
    };
    void UpdateDebuffText(XwCharacterEntity& who, int buffType);
    void ClearDebuffText(XwCharacterEntity& who, int buffType);
    void CheckAndUpdateDebuffText();
    void AddDebuffItem(int buffType);
    void RemoveDebuffItem(const std::function<bool(int buffType)>& matches);  // removes only the first match
    Routine CheckAndUpdateAbilityLv();

    // The bells of the creature's side
    struct BallItem {
        WavePoolPtr m_wavePool;
        Ref<KitSprite> m_ballSprite;
    };
    void InitBalls(XwBattlePlayerEntity& side, int position);
    void UpdateBallStatus();
    void CharacterDead(XwCharacterEntity& who);

    // Choosing a target in fights with more than two sides
    void OnSetSelectTargetVisible(const Ref<XwCharacterEntity>& chooser, bool visible);
    void OnSetSelectTargetVisibleByTeam(const Ref<XwCharacterEntity>& chooser, bool visible);
    void ShowAsTarget(const Ref<XwCharacterEntity>& chooser);

    void BattleChatShow(const PVPChatSC& chat);
    void UpdateExp(XwCharacterEntity& who, int oldLevel, float);
    Routine DoAddExpAnim(int oldLevel, int newLevel);

    int m_campType = XwCharacterEntity::CampType::E_PLAYER, m_posIndex = 1;
    int m_nameWidth = 204;           // longer names get a smaller font, so that they don't cover the level
    int m_nameFont = 0;              // that of the template
    Ref<XwCharacterEntity> m_owner;  // still set after the panel has slid out
    Ref<KitProgress> m_hpSlider, m_expSlider;
    Ref<KitLabel> m_hpLabel, m_nameLabel, m_lvLabel, m_rareLabel;
    Ref<KitSprite> m_rareSprite, m_sexSprite, m_elementType1Sprite, m_elementType2Sprite;
    Ref<KitRow> m_debuffGridCS;
    Ref<Object> m_debuffPattern, m_abilityItem;
    std::vector<DebuffItem> m_debuffItemList;  // oldest first
    int m_currAbilityShowIndex = 0;
    Ref<Object> m_ballGameObj, m_ballPattern;
    std::vector<BallItem> m_ballItemList;
    Ref<Object> m_SelectTargetObj;
    Ref<KitLabel> m_targetHint;
    Ref<XwBattleFaceChatPanel> m_chatFace;
    Ref<KitTweenPosition> m_tweenPosition;

    XW_TEMPLATE(XwBattleHpBar, Component, m_campType, m_posIndex, m_nameWidth, m_hpSlider, m_expSlider, m_hpLabel,
                m_nameLabel, m_lvLabel, m_rareLabel, m_rareSprite, m_sexSprite, m_elementType1Sprite,
                m_elementType2Sprite, m_debuffGridCS, m_debuffPattern, m_abilityItem, m_ballGameObj, m_ballPattern,
                m_SelectTargetObj, m_targetHint, m_chatFace, m_tweenPosition, OnClickDetail, OnClickTarget)
};
